/*
 * Walks the knowledge pages in a browser, against a local site and, where a test names one, a
 * simulated phone. The tests tap and type as a member would, then compare what the page shows with
 * what the site's state holds. They share that state, so it is set back before each test. Answers
 * are made to fail or get lost on purpose, to see that a second try works and does nothing twice.
 */
import type {} from '~/local/phone/phone'
import { makePointsBook } from '~/local/site/points'
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { makeLibrary } from './site/library'

/** The machine may be busy. */
const SOON = { timeout: 40_000 }
/**
 * For a whole test, which strings together many waits of up to SOON each.
 */
const LONG = { timeout: 240_000 }

const libraryOf = (site: Site) => site.state('knowledge', makeLibrary)
/**
 * The text matches in part: a name contained in another item's name finds both rows.
 */
const row = (page: Page, name: string) => page.locator('.knowledge', { hasText: name })
/**
 * Doesn't wait for the page to change, so callers wait for something on the page they return to.
 */
const back = (page: Page) => page.evaluate(() => history.back())
/**
 * Opens the sheet and leaves it to the action whether it closes; a caller that wants a second
 * button of the same sheet can tap it directly.
 */
const act = async (page: Page, action: string) => {
  await page.locator('.social-sharing button').first().tap()
  await page.locator(`[data-action=${action}]`).tap()
}
/** A real picture: one that can't be drawn is taken away again as soon as the browser has seen it. */
const pick = (page: Page, name: string) =>
  page.evaluate(async (own) => {
    // Nothing is drawn on it, yet it encodes to a valid picture; toBlob makes a PNG by default,
    // which fits the type given below.
    const canvas = Object.assign(document.createElement('canvas'), { width: 40, height: 30 })
    const content = (await new Promise<Blob | null>((done) => canvas.toBlob(done)))!
    window.phone.pick({ name: own, type: 'image/png', content })
  }, name)

/** Each test starts with the library as the company has it. */
test.beforeEach(({ site }) => {
  // Overwritten in place, so that the object handed out by site.state stays the same one. A field
  // that makeLibrary doesn't set would live on into the next test.
  Object.assign(libraryOf(site), makeLibrary(site.company))
  site.state('points', makePointsBook).entries.length = 0
  site.state('collected', () => [] as unknown[]).length = 0
})

const PHONES = [undefined, 'android', 'ios', 'harmony'] as const
test.for(PHONES)(
  'every kind of item opens in its place (%s), and the next one after it',
  LONG,
  async (phone, { open }) => {
    const page = await open('/knowledge', { as: 'member', phone })
    const frame = page.frameLocator('iframe')
    // What must be visible once the item is open. Locators search only when used, so they can all
    // be made before any item is opened.
    const kinds = {
      装配作业指导书: page.getByText('1 / 6'),
      扭矩扳手校准示范: page.locator('video'),
      安全早会录音: page.locator('.audio-disc.playing'),
      '星河手册（电子书）': frame.getByText('星河的由来').first(),
      车间平面图: page.locator('.watermark-wp img'),
      班组长手记: page.getByText('1 / 6'),
      每日点检表: frame.getByText('急停按钮'),
      上锁挂牌培训课件: page.getByText('1 / 3'),
      交接班须知: page.getByText('1 / 3'),
      工装夹具模型: page.getByText('这份文件不能在手机上查看'),
      上锁挂牌互动练习: frame.frameLocator('iframe').getByText('通知受影响的同事'),
      三维装配仿真: page.getByText('暂不支持在手机上查看'),
    }
    for (const [name, content] of Object.entries(kinds)) {
      await expect
        .poll(async () => {
          // The list grows as it is scrolled; the last row is brought into view again and again
          // until the wanted one has been loaded.
          await page.locator('.knowledge').last().scrollIntoViewIfNeeded()
          return row(page, name).count()
        }, SOON)
        .toBe(1)
      await row(page, name).tap()
      await content.waitFor(SOON)
      // Some items only bring up a message and open no page. Going back then would leave the list
      // itself.
      if (page.url().endsWith('/knowledge')) continue
      await back(page)
      await page.locator('.filters').waitFor()
    }
  },
)

test('an item is kept, rated and shared; it is paid once, and read without a network', LONG, async ({ open, site }) => {
  // The first item of type 3, a paged document, and the first of type 0, a video.
  const [item, other] = [3, 0].map((type) => libraryOf(site).entries.find((entry) => entry.type === type)!)
  const page = await open(`/knowledge/detail/${item!.id}`, { as: 'member', phone: 'android' })
  await page.getByText('1 / 6').waitFor(SOON)

  await act(page, 'collect')
  await expect.poll(() => page.locator('[data-action=collect]').getAttribute('aria-pressed')).toBe('true')
  // The sheet is still open after collecting, so this needs no act().
  await page.locator('[data-channel=weixin]').tap()
  await expect
    .poll(() => page.evaluate(() => window.phone.state.shared.map(({ message }) => JSON.stringify(message)).join()))
    .toContain(`knowledgeDetail?id=${item!.id}&type=3`)

  await act(page, 'score')
  const dialog = page.getByRole('dialog', { name: '评分' })
  await dialog.getByRole('slider').press('ArrowRight')
  await dialog.getByRole('slider').press('ArrowRight')
  site.fail('POST api/v1/course-study/knowledge/score', 'lost', 1)
  // The server has taken it: the stars stand, and are not given twice.
  await dialog.getByRole('button', { name: '提交' }).tap()
  await dialog.getByRole('img').waitFor(SOON)
  expect(await dialog.locator('strong').innerText()).toBe('4.0')
  await dialog.getByRole('button', { name: '确定' }).tap()
  const lost = page.getByRole('status').filter({ hasText: '网络' })
  // The notice about the lost rating has to be gone first, or the wait for the same notice after
  // the download would be met by the old one.
  await expect.poll(() => lost.count(), SOON).toBe(0)

  // The points are gone, the answer is lost: the next try pays nothing, and asks nothing.
  site.fail('POST api/v1/course-study/knowledge/down', 'lost', 1)
  await act(page, 'download')
  await page.getByRole('dialog', { name: '确定下载吗' }).getByRole('button', { name: '下载' }).tap()
  await lost.waitFor(SOON)
  await act(page, 'download')
  await page.getByText('已加入下载列表').waitFor(SOON)
  const paid = site.state('points', makePointsBook).entries.map(({ key, score }) => [key, score])
  // Two tries, one entry: 5 points are taken, not 10.
  expect(paid).toEqual([[`knowledge ${item!.id}`, -5]])

  // From now on the phone's own reader opens it, and leads back.
  const reader = page.getByRole('button', { name: 'close' })
  // Changing the hash moves within the running app; nothing is loaded afresh.
  await page.evaluate(() => void (location.hash = '#/knowledge'))
  await row(page, item!.name).tap()
  await reader.tap(SOON)
  await page.locator('.filters').waitFor(SOON)

  await page.evaluate((id) => void (location.hash = `#/knowledge/detail/${id}`), other!.id)
  await page.locator('video').waitFor(SOON)
  await act(page, 'score')
  // The rating given to the first item must not show on this one.
  await expect.poll(() => dialog.locator('strong').innerText(), SOON).toBe('0.0')

  await page.evaluate(() => void (location.hash = '#/profile/download'))
  await page.locator('.file .body').waitFor(SOON)
  // Cut off only once the download list stands, so that from here the file can come from the phone
  // alone.
  await page.evaluate(() => void window.phone.network('none'))
  await page.locator('.file .body').tap()
  await reader.waitFor(SOON)
})

test(
  'a member adds a file, changes it and takes it back; a given-up edit touches nothing',
  LONG,
  async ({ open, site }) => {
    const page = await open('/knowledge', { as: 'member', phone: 'android' })
    const field = (name: string) => page.getByRole('group', { name, exact: true }).getByRole('button')
    const upload = async (name: string) => {
      // The file is laid ready before the tap that asks for one.
      await pick(page, name)
      await page.locator('.floating').tap()
      await page.locator('input').first().waitFor(SOON)
    }
    // Items are found by the file's name without its ending: 夹具.png becomes 夹具.
    const find = (name: string) => libraryOf(site).entries.find((entry) => entry.name === name)
    await page.locator('.knowledge').first().waitFor(SOON)

    await upload('夹具.png')
    await field('所属分类').tap()
    await page.getByRole('button', { name: '安全的下级分类' }).tap()
    await page.getByRole('radio', { name: '案例' }).tap()
    await page.getByText('保存').tap()
    await field('标签').tap()
    await page.locator('.tags').getByText('质量').tap()
    await page.getByText('保存').tap()
    await field('描述').tap()
    await page.locator('.ql-editor').fill('扭矩 a<b 时\n请停机')
    // Left by Back instead of the finish button: the text must still be there when the field is
    // opened again.
    await back(page)
    await field('描述').tap()
    await page.locator('.ql-editor').getByText('请停机').waitFor(SOON)
    await page.getByText('完成').tap()
    await pick(page, 'cover.png')
    await page.locator('.cover button, .cover .van-uploader__upload').first().tap()
    await page.locator('.cover img').waitFor(SOON)
    // The answer gets lost: sent again, it is there once.
    site.fail('POST api/v1/course-study/knowledge', 'lost', 1)
    const submit = page.getByRole('button', { name: '提交' })
    await submit.tap()
    // Looks at the site, as the page can't know: the item must have arrived before it is sent a
    // second time.
    await expect.poll(() => Boolean(find('夹具')), SOON).toBe(true)
    await submit.tap()
    await row(page, '夹具').waitFor(SOON)
    expect(libraryOf(site).entries.filter(({ name }) => name === '夹具')).toHaveLength(1)
    const { quality } = site.company.topics
    // The sign < and the line break arrive as typed, with no markup and no extra break at the end.
    expect(find('夹具')).toMatchObject({ description: '扭矩 a<b 时\n请停机', topicIds: [quality.id], type: 10 })
    expect(find('夹具')!.cover).toBeTruthy()

    // Begun, and left by Back: the next upload is a new item.
    await row(page, '夹具').tap()
    await act(page, 'edit')
    await page.locator('input').first().fill('改了一半')
    // The system may have ended the app meanwhile.
    await page.reload()
    // Comes from the record kept on the phone, as the reload has emptied the page's memory.
    await expect.poll(() => page.locator('input').first().inputValue(), SOON).toBe('改了一半')
    await back(page)
    await page.getByRole('dialog').getByRole('button', { name: '离开' }).tap()
    await page.locator('.watermark-wp').waitFor(SOON)
    await back(page)
    await upload('另一份.png')
    await submit.tap()
    await row(page, '另一份').waitFor(SOON)
    // The half-made edit changed neither item: the first is still found under its old name with
    // its description, and the new one starts with an empty description.
    expect([find('夹具')?.description, find('另一份')?.description]).toEqual(['扭矩 a<b 时\n请停机', ''])

    await row(page, '夹具').tap()
    await act(page, 'edit')
    await page.locator('input').first().fill('夹具说明')
    await submit.tap()
    await page.getByRole('heading', { name: '夹具说明' }).first().waitFor(SOON)
    await act(page, 'delete')
    await page.getByRole('dialog', { name: '确定删除吗' }).getByRole('button', { name: '删除' }).tap()
    await row(page, '另一份').waitFor(SOON)
    // By partial match this covers the old name and the new one, 夹具说明, alike.
    await expect.poll(() => row(page, '夹具').count(), SOON).toBe(0)

    // With this set, an upload is answered with a notice that it awaits approval.
    libraryOf(site).isReviewed = true
    await upload('待审核.png')
    await submit.tap()
    await page.getByText('审核通过后').waitFor(SOON)
  },
)

test(
  '5,000 items in four levels of categories: filtered, scrolled, and as they were left',
  LONG,
  async ({ open, site }) => {
    const library = libraryOf(site)
    library.fill(5000)
    // Fails just once, so the panel has to offer the reload button that is tapped below.
    site.fail('GET api/v1/course-study/knowledge-category/front/children', { status: 503 }, 1)
    const page = await open('/knowledge', { as: 'member' })
    const panel = page.locator('.panel')
    const rows = page.locator('.knowledge')
    await rows.first().waitFor(SOON)
    await page.locator('.tabs button').first().tap()
    await panel.getByRole('button', { name: '质量' }).tap()
    await panel.getByRole('button', { name: '重新加载' }).tap()
    await panel.getByRole('button', { name: '培训资料' }).tap()
    await panel.getByRole('button', { name: '显示全部 7 个' }).tap()
    await panel.getByRole('button', { name: '物流' }).tap()
    // A tap goes to the middle of an element by default; this one goes to a fixed point on the
    // shade instead.
    await page.locator('.shade').tap({ position: { x: 100, y: 600 } })
    await page.getByText('常见问题').tap()
    const way = (id: string) => library.categories.find((category) => category.id === id)!
    // Works out the expected items independently of the page, climbing from each item's category
    // through three parents. The path reads from the lowest level up, and each category must lie
    // four levels deep, or the climb throws.
    const wanted = library.entries.filter(({ categoryId }) => {
      const { name, parentId } = way(categoryId)
      const third = way(parentId!)
      const second = way(third.parentId!)
      return [name, third.name, second.name, way(second.parentId!).name].join() === '常见问题,物流,培训资料,质量'
    })
    // Guards against a test that passes on an empty or very short list.
    expect(wanted.length).toBeGreaterThan(10)
    await expect
      .poll(async () => {
        await rows.last().scrollIntoViewIfNeeded()
        return row(page, wanted[wanted.length - 1]!.name).count()
      }, SOON)
      .toBe(1)

    // The last round of the poll may have added rows, so the row is brought into view again before
    // its place is measured.
    await rows.last().scrollIntoViewIfNeeded()
    const place = (await rows.last().boundingBox())!.y
    await rows.last().tap()
    await page.frameLocator('iframe').getByText('星河的由来').first().waitFor(SOON)
    await back(page)
    // Back must restore the scroll position to within 5 pixels. While the row isn't there, -999
    // stands in: for a place of 300 that makes a distance of 1299, and the poll goes on.
    await expect
      .poll(async () => Math.abs(((await rows.last().boundingBox())?.y ?? -999) - place), SOON)
      .toBeLessThan(5)
    expect(await page.locator('.tabs button').first().innerText()).toContain('物流')
  },
)

test('the map opens on the own content, and leads to a course and back', LONG, async ({ open, site }) => {
  site.fail('GET api/v1/course-study/knowledge-map/mine', { status: 503 }, 1)
  const page = await open('/knowledge-map', { as: 'member' })
  await page.getByRole('button', { name: '重新加载' }).tap()
  await page.locator('canvas').waitFor(SOON)
  const { name } = site.company.courses.safety
  await page.locator('.details').getByText(name).tap()
  await page.waitForURL(/study\/course/, SOON)
  await page.goBack()
  await page.locator('.details').getByText(name).waitFor(SOON)
  // Coming back must show one map, not a second one beside the first.
  expect(await page.locator('canvas').count()).toBe(1)
})
