/*
 * Walks through the fields that upload files, pictures and signatures or choose a place, from the
 * member's tap to what the site has stored. makePapers puts a page with all of them into the
 * site's state and gives its path, so it has to run before the page is opened. The tests then
 * break or slow down requests, submit, and look into the record book and the file store. The
 * uploads and the submitted form are separate requests, joined by the file ids in the record.
 */
import { expect, type Page, screenshot, type Site, test } from '~/local/walk/walk'
import { makeId } from '~/local/site/types'
import { storeOf } from '~/local/site/store'
import { mapKeys } from './parts/position-selector/site/map.site'
import { page as makePage } from './site/build'
import { bound, container, stepButton } from './site/form'
import { makePages } from './site/lowCode.site'
import { makeRecords } from './site/recordBook'

const PAGE = makeId('lowCodeUploads', 0)
const several = { definedSaaSData: [{ code: 'detail' }, { code: 'ids' }] }

/** All kinds of upload fields on one page; gives the way to it. */
function makePapers(site: Site): string {
  const fields = [
    bound('uploadfile', 'file0001', 'files', '文件', { attr: { fileNum: 20, ...several } }),
    bound('uploadimg', 'phot0001', 'photo', '照片', { attr: { type: 0, openCropper: true, ext: ['png', 'jpg'] } }),
    bound('uploadfile', 'sign0001', 'signature', '签名', { attr: { fileNum: 1, signSwitch: true, ...several } }),
    bound('position-selector', 'posi0001', 'place', '地点'),
  ]
  const form = container('form-component', 'form0001', [fields], {
    dataObjectCode: 'papers',
    enableBuildinTableDataAction: true,
    functionList: [stepButton('save')],
  })
  // The page takes formId from its address, which lets a test open a stored record again.
  const more = { params: ['formId'], permissionsInfo: { papers: [2] } }
  site.state('lowCodePages', makePages)[PAGE] = makePage(PAGE, '资料', [form], more)
  return `/paasrend/${PAGE}`
}
const group = (page: Page, name: string) => page.getByRole('group', { name, exact: true })
const tapButton = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
const recordsOf = (site: Site) => site.state('lowCodeRecords', makeRecords).of('demo/papers')
/**
 * Changes the settings of the page already loaded. It must be called after opening, and a full
 * reload would undo it.
 */
const useMap = (page: Page, site: Site) =>
  page.evaluate((mapService) => void Object.assign(window.mrlEdition!, { mapService }), {
    api: `${site.url}/map`,
    pictures: `${site.url}/map/pictures/{z}/{x}/{y}`,
    ...mapKeys,
  })

test('a file of 100 MB travels in parts, shows how far it is, and goes on after the line broke', async ({
  open,
  site,
}) => {
  const page = await open(makePapers(site), { as: 'linxia' })
  const files = group(page, '文件')
  // Each part of a file is a request of its own, so this counts parts, failed ones included.
  const sent = () => site.log.filter(({ path }) => path.endsWith('tools-center/file-cloud/upload')).length
  const input = files.locator('input[type=file]')
  // A file input is often hidden, so it is enough that it exists.
  await input.waitFor({ state: 'attached' })
  site.fail('POST api/v1/tools-center/file-cloud/upload', 'lost', 1)
  // The file is made inside the browser, which spares sending 100 MB there from the test. An input
  // takes its files as a list from DataTransfer, and setting them fires no event, so change is
  // sent by hand.
  await input.evaluate((element: HTMLInputElement) => {
    const choice = new DataTransfer()
    choice.items.add(new File([new Uint8Array(100 * 1024 ** 2)], '培训录像.mp4', { type: 'video/mp4' }))
    element.files = choice.files
    element.dispatchEvent(new Event('change'))
  })
  await files.getByText('上传失败').waitFor()
  // A form with a failed upload must not be sent; the message names the reason.
  await tapButton(page, '提交')
  await files.getByText('有文件尚未上传').waitFor()
  await screenshot(page, 'upload-failed')
  // Slows each part down, or the progress might be over before it could be read.
  site.delay(300)
  await files.getByRole('button', { name: '重新上传' }).tap()
  // A missing bar value counts as 0, so the poll goes on until more than a fifth has been sent.
  await expect
    .poll(async () => Number(await files.getByRole('progressbar').getAttribute('aria-valuenow')), { timeout: 20_000 })
    .toBeGreaterThan(20)
  await screenshot(page, 'upload-progress')
  await files.getByRole('button', { name: '培训录像.mp4', exact: true }).waitFor()
  site.delay(0)
  // The first part once more, then each once.
  expect(sent()).toBe(6)
  await tapButton(page, '提交')
  await expect.poll(() => recordsOf(site).length).toBe(1)
  const { id } = recordsOf(site)[0]!
  // The record holds the file's id, which may be followed by "_" and more; the store knows it by
  // the part before that.
  const stored = storeOf({ state: site.state } as never).records.get(String(recordsOf(site)[0]!.files).split('_')[0]!)
  // The full size shows that the parts were put together again without a gap.
  expect([stored?.filename, stored?.size]).toEqual(['培训录像.mp4', 100 * 1024 ** 2])

  const again = await open(`/paasrend/${PAGE}?formId=${id}`, { as: 'linxia' })
  await group(again, '文件').getByRole('button', { name: '培训录像.mp4', exact: true }).waitFor()
}, 120_000)

test('an upload goes on while another step of the form stands; lost files and pictures stay in the record', async ({
  open,
  site,
}) => {
  const me = site.company.members.find(({ name }) => name === 'linxia')!
  const { pdf, picture } = site.company.files
  // Each list has one file that exists and one that doesn't. The returned object is the stored
  // one, so the checks at the end see what submitting writes into it.
  const leave = site.state('lowCodeRecords', makeRecords).create('demo/leave', me.id, {
    ...{ kind: '1', from: '2026-12-24', to: '2026-12-25', days: 2, reason: '搬家', deputy: '1', phone: '13800138000' },
    ...{ files: `${pdf.id},gone`, sitePictures: `${picture.id}_1,gone` },
  })
  const page = await open(`/paasrend/${makeId('lowCodeLeave', 0)}?formId=${leave.id}`, { as: 'linxia' })
  await tapButton(page, '下一步')
  const files = group(page, '交接文件')
  await files.getByText('已不可见').waitFor()
  // The first upload is lost, which brings up 重新上传. recover lifts the failure before that button
  // is used.
  const recover = site.fail('POST api/v1/tools-center/file-cloud/upload', 'lost', 1)
  await files
    .locator('input[type=file]')
    .setInputFiles({ name: '清单.txt', mimeType: 'text/plain', buffer: Buffer.from('1') })
  await files.getByRole('button', { name: '重新上传' }).waitFor()
  recover()
  // Keeps the upload under way for 1.5 seconds, while the member goes back a step and its field
  // leaves the page.
  site.delay(1500)
  await files.getByRole('button', { name: '重新上传' }).tap()
  await tapButton(page, '上一步')
  await files.waitFor({ state: 'detached' })
  await tapButton(page, '下一步')
  // The finished file stands with its size of one byte, though its field was taken away and drawn
  // anew in between.
  await files.getByRole('button', { name: '清单.txt 1b' }).waitFor()
  site.delay(0)
  await tapButton(page, '提交')
  // From two entries to three: the new file is added after the existing and the lost one, neither
  // of which may drop out.
  await expect.poll(() => String(leave.files).split(',').length).toBe(3)
  expect(String(leave.files)).toMatch(`${pdf.id},gone,`)
  // The pictures weren't touched, so the text stays as it was, with the ending "_1" and the lost
  // entry.
  expect(leave.sitePictures).toBe(`${picture.id}_1,gone`)
}, 60_000)

/** A picture of 400 × 200. */
const drawing = async (page: Page) =>
  page.evaluate(async () => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 400, height: 200 })
    const context = canvas.getContext('2d')!
    context.fillStyle = 'teal'
    context.fillRect(0, 0, 400, 200)
    // toBlob answers through a callback, so a promise is wrapped around it to wait for the
    // picture.
    const blob = await new Promise<Blob>((done) => canvas.toBlob((made) => done(made!)))
    // A blob can't leave the page, but a plain list of numbers can.
    return [...new Uint8Array(await blob.arrayBuffer())]
  })

// The same walk in a plain browser and in three kinds of phone app; undefined stands for the
// browser.
for (const phone of [undefined, 'android', 'ios', 'harmony'] as const)
  test(`a picture is cut and a signature written: ${phone ?? 'browser'}`, async ({ open, site }) => {
    const count = recordsOf(site).length
    const page = await open(makePapers(site), { as: 'linxia', phone })
    const photo = group(page, '照片')
    await photo.getByText('添加图片').waitFor()
    const bytes = await drawing(page)
    // In a phone app the file comes from the app and not from an input. It has to be laid ready
    // before the tap that asks for it.
    if (phone) {
      await page.evaluate((content) => {
        const { phone: own } = window as unknown as { phone: { pick(file: object): void } }
        own.pick({ name: 'a.png', type: 'image/png', content: new Uint8Array(content) })
      }, bytes)
      await photo.getByText('添加图片').tap()
    } else
      await photo
        .locator('input[type=file]')
        .setInputFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from(bytes) })
    const cutter = page.getByRole('dialog', { name: '裁剪图片' })
    // The button is enabled once the picture can be cut, so the frame isn't touched before that.
    await expect.poll(() => cutter.getByRole('button', { name: '确定' }).isEnabled()).toBe(true)
    // The frame moves, but never off the picture.
    const frame = cutter.locator('cropper-selection')
    await frame.hover()
    const before = (await frame.boundingBox())!
    await page.mouse.down()
    // Drags from the middle of the frame to the left, in the end by 300 pixels, which is further
    // than the picture goes.
    for (const step of [20, 40, 300]) await page.mouse.move(before.x + before.width / 2 - step, before.y + 90)
    await page.mouse.up()
    // The frame has to stop at x 0 with its old width. A changed width would mean that it was
    // squeezed against the edge instead of held there.
    await expect
      .poll(async () => {
        const after = (await frame.boundingBox())!
        return [Math.round(after.x), Math.round(after.width - before.width)]
      })
      .toEqual([0, 0])
    await screenshot(page, `crop-${phone}`)
    await cutter.getByRole('button', { name: '确定' }).tap()
    await photo.getByText('更换图片').waitFor()

    await group(page, '签名').getByRole('button', { name: '手写签名' }).tap()
    const pad = page.getByRole('dialog', { name: '手写签名' })
    // An empty pad can't be confirmed, so no blank signature gets into the record.
    expect(await pad.getByRole('button', { name: '确定' }).isEnabled()).toBe(false)
    await pad.getByText('请在此处书写').waitFor()
    // Hovering waits until the dialog has stopped moving; the position read next would be wrong
    // during its animation.
    await pad.locator('canvas').hover()
    const { x, y } = (await pad.locator('canvas').boundingBox())!
    await page.mouse.move(x + 80, y + 100)
    await page.mouse.down()
    // Five steps for each stroke give the pad points along the way, as a real finger would.
    await page.mouse.move(x + 160, y + 180, { steps: 5 })
    await page.mouse.move(x + 240, y + 90, { steps: 5 })
    await page.mouse.up()
    await screenshot(page, `sign-${phone}`)
    await pad.getByRole('button', { name: '确定' }).tap()
    await group(page, '签名').getByRole('button', { name: '签名.png', exact: true }).waitFor()
    await screenshot(page, `papers-${phone}`)

    await tapButton(page, '提交')
    await expect.poll(() => recordsOf(site).length).toBe(count + 1)
    const record = recordsOf(site).at(-1)!
    const store = storeOf({ state: site.state } as never)
    // Both fields hold a file id with a possible ending after "_", which is cut off to look it up.
    const [cut, signature] = [record.photo, record.signature].map((id) => store.records.get(String(id).split('_')[0]!)!)
    expect([cut!.filename, signature!.filename]).toEqual(['a.jpg', '签名.png'])
    // The browser decodes the stored file itself, and decode makes sure the measures are known
    // before they are read.
    const size = await page.evaluate(async (address) => {
      const picture = Object.assign(new Image(), { src: address })
      await picture.decode()
      return [picture.naturalWidth, picture.naturalHeight]
    }, `${site.url}/files/${cut!.path}`)
    // The square frame takes the full height of the picture of 400 × 200, so 200 × 200 is left at
    // full resolution.
    expect(size).toEqual([200, 200])
  }, 60_000)

test('every kind of file opens, or says why not; what books and sheets hold stays away from the sign-in', async ({
  open,
  site,
}) => {
  const { video, sound, pdf, word, book, picture } = site.company.files
  const store = storeOf({ state: site.state } as never)
  const zip = store.add('图纸.zip', Buffer.from('PK'))
  // If this ran in a frame of the page, it would leave a mark on the window around it; the last
  // check looks for that mark.
  const web = store.add('说明.html', Buffer.from('<script>parent.stolen = 1</script>'), 'text/html')
  const files = [video, sound, pdf, word, book, picture, zip, web]
  const me = site.company.members.find(({ name }) => name === 'linxia')!
  const { id } = site
    .state('lowCodeRecords', makeRecords)
    .create('demo/papers', me.id, { files: files.map((file) => file.id).join() })
  const page = await open(`${makePapers(site)}?formId=${id}`, { as: 'linxia' })
  // The buttons also show more than the name, such as the size, so the name has to match just the
  // beginning.
  const tap = (file: { filename: string }) =>
    group(page, '文件')
      .getByRole('button', { name: new RegExp(`^${file.filename}`) })
      .first()
      .tap()
  await group(page, '文件').getByText('图纸.zip').waitFor()
  await screenshot(page, 'kinds')

  // What must appear for each kind once its viewer has drawn it. The keys are also the names of
  // the company's sample files.
  const seen = { video: 'video', sound: 'audio, .audio, [class*=audio]', pdf: 'canvas', word: 'canvas', book: 'iframe' }
  for (const [kind, selector] of Object.entries(seen)) {
    await tap(site.company.files[kind as 'pdf'])
    const viewer = page.locator('.paas-file-preview')
    // Attached is enough, since an audio element may have nothing to see.
    await viewer.locator(selector).first().waitFor({ state: 'attached' })
    // The book is shown in a frame whose sandbox must not allow scripts, so nothing in the book
    // can run.
    if (kind === 'book') expect(await viewer.locator('iframe').first().getAttribute('sandbox')).not.toContain('scripts')
    await screenshot(page, `kind-${kind}`)
    await viewer.getByRole('button', { name: '关闭' }).last().tap()
    await viewer.waitFor({ state: 'detached' })
  }
  // Pictures open in a gallery of their own and are closed by going back, unlike the viewer above.
  await tap(picture)
  await page.locator('.pswp__img, .pswp img, [role=dialog] img').first().waitFor()
  await screenshot(page, 'kind-picture')
  await page.goBack()
  // These two kinds aren't shown: a dialog comes up instead, and its last button closes it.
  for (const file of [zip, web]) {
    await tap(file)
    await page.getByRole('dialog').getByRole('button').last().tap()
  }
  expect(await page.evaluate(() => 'stolen' in window)).toBe(false)
}, 60_000)

test('without a position no place is made up; with one the place is found, and others by their names', async ({
  open,
  site,
}) => {
  const way = makePapers(site)
  const count = recordsOf(site).length
  // The map service fails until recover is called, so the first half runs without any position.
  const recover = site.fail('GET map/ws', { status: 500 })
  const page = await open(way, { as: 'linxia' })
  const place = group(page, '地点')
  await place.getByRole('button', { name: '当前位置' }).waitFor()
  // The button seen just before proves that the page is loaded and its settings can be changed.
  await useMap(page, site)
  await place.getByRole('button', { name: '当前位置' }).tap()
  await page.getByText('无法获取您的当前位置').waitFor()
  await place.getByText('选择位置').tap()
  const map = page.getByRole('dialog', { name: '选择位置' })
  await map.getByText('无法获取您的当前位置').waitFor()
  await screenshot(page, 'map-nowhere')
  // Confirming without a position closes the map and leaves the field empty, with 选择位置 still
  // offered.
  await map.getByRole('button', { name: '确认' }).tap()
  await map.waitFor({ state: 'detached' })
  await place.getByText('选择位置').waitFor()

  recover()
  await place.getByText('选择位置').tap()
  // With the service back, the map opens at the position found.
  await map.getByText('星河科技总部').waitFor()
  await screenshot(page, 'map')
  await map.getByRole('button', { name: '搜索位置' }).tap()
  await page.getByRole('searchbox').fill('一厂')
  await page.getByRole('button', { name: /^星河一厂/ }).tap()
  await map.getByText('工业大道 6 号').waitFor()
  await map.getByRole('button', { name: '确认' }).tap()
  await place.getByText('星河一厂').waitFor()
  await screenshot(page, 'place')
  await tapButton(page, '提交')
  await expect.poll(() => recordsOf(site).length).toBe(count + 1)
  // The place chosen by name counts, not the position the map opened with.
  expect(recordsOf(site).at(-1)!.place).toMatchObject({ latitude: 31.2352, text: '星河一厂' })

  // Sent while it is still looked for.
  await place.waitFor({ state: 'detached' })
  // Changing the hash keeps the document, and with it the map settings made earlier.
  await page.evaluate((to) => void (location.hash = to), way)
  // The position takes 300 ms to come, so the form is submitted before it is known. The record
  // must still hold it, which means that submitting waits for the answer.
  site.delay(300)
  await place.getByRole('button', { name: '当前位置' }).tap()
  await tapButton(page, '提交')
  await expect.poll(() => recordsOf(site).length).toBe(count + 2)
  expect(recordsOf(site).at(-1)!.place).toMatchObject({ text: '星河科技总部' })
}, 60_000)
