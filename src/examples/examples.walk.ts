/*
 * Walks through the examples page once per kind of phone and checks both the toasts and what the
 * simulated phone has kept. All steps share one page and one phone, so their order counts: the PDF
 * is tried before its file exists, and each pick is prepared before the control that uses it is
 * tapped.
 */
import type {} from '~/local/phone/phone'
import { expect, screenshot, test, type Page } from '~/local/walk/walk'

const toast = (page: Page) => page.getByRole('status').innerText()
const close = (page: Page) => page.getByRole('button', { name: 'close' }).tap()

test.for(['android', 'ios', 'harmony'] as const)(
  'each example calls the phone and shows its answer (%s)',
  async (phone, { open }) => {
    const page = await open('/examples', { phone, as: 'member' })
    const tap = (name: string) => page.getByRole('button', { name, exact: true }).tap()
    // Polls because the toast changes while a run goes on, and looks for a part of the text
    // because answers are appended to it.
    const answers = (text: string) => expect.poll(() => toast(page), { message: text }).toContain(text)

    await tap('读取应用目录')
    await answers('获取系统目录/文件的操作实例:{')

    await tap('打开 PDF')
    await answers('PDF失败')
    // The paths must match those in the samples, or the documents stay missing and the next taps
    // fail as the first did.
    await page.evaluate(async () => {
      for (const name of ['pdf_test.pdf', 'epub_test.epub', 'video_test.mp4'])
        await window.phone.files.write(`storage/emulated/0/DCIM/Camera/${name}`, 'content')
    })
    for (const name of ['打开 PDF', '打开电子书']) {
      await tap(name)
      await close(page)
      await answers('显示水印成功')
    }
    expect(await page.evaluate(() => window.phone.state.watermark)).toBe('examples')

    await tap('设置水印')
    await answers('设置成功')
    expect(await page.evaluate(() => localStorage.getItem('COURSE_WATERMAKING'))).toContain('horseRaceLamp')

    await page.evaluate(() => window.phone.pick({ name: 'plan.png', type: 'image/png' }))
    await tap('选择图片、文件和视频')
    await answers('plan.png')
    await screenshot(page, `examples-${phone}`)
    await page.evaluate(() => window.phone.pick({ name: 'talk.mp4', type: 'video/mp4' }))
    await tap('拍摄短视频')
    // Its cover comes after it.
    await answers('talk.jpg')
    await tap('选择视频封面')
    await answers('cover.jpg')

    // The cover is chosen anew in each of the two rounds, before the question appears.
    await tap('删除短视频')
    await page.getByRole('button', { name: '取消' }).tap()
    await answers('原生弹窗点取消')
    await tap('删除短视频')
    await page.getByRole('button', { name: '确定' }).tap()
    await answers('删除成功')

    await tap('保存图片到相册')
    await answers('成功')
    // "成功" is also part of the toast before, so it is the album that proves the picture was saved.
    await expect.poll(() => page.evaluate(() => window.phone.state.album.length)).toBe(1)

    await tap('意见反馈 1900000000000000001')
    await page.getByText('请留下您的称呼').waitFor()
  },
)
