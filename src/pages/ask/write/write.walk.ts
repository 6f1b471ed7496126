/*
 * Walks through the writing page in a browser against the sample site, from typing to the stored
 * post. Each walk opens a page as a sample member, acts on it mostly by role and label, and then
 * checks the page or the state behind the site. The state named 'community' is the book that the
 * site's handlers write to, so posts can be planted in it and read from it directly. Failures are
 * set with site.fail before the tap that meets them.
 */
import { samplePassword } from '~/local/site/people'
import { expect, type Page, test } from '~/local/walk/walk'
import { attacks, reachingOut } from '@/common/html/attacks'
import { makePostBook } from '../site/postBook'

/**
 * Exact, or a short name such as 安全 could match longer button names too.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const heading = (page: Page) => page.getByRole('textbox', { name: '一句话说清您的问题' })
const text = (page: Page) => page.locator('.ql-editor')
/** As a link does, and from the beginning. */
const openAnew = async (page: Page, path: string) => {
  // Changing the hash doesn't reload, so what the app holds in memory is still there.
  await page.evaluate((to) => (location.hash = `#${to}`), path)
  await heading(page).waitFor()
}
const picture = { name: '现场.png', mimeType: 'image/png', buffer: Buffer.from('picture') }

test('a text with pictures, emoji and a video survives Back, a reload and a refusal, and is published once', async ({
  open,
  site,
}) => {
  const book = site.state('community', makePostBook)
  const before = book.posts.length
  // Another of its kind waits below.
  const page = await open('/writeArticl/new/article', { as: 'linxia' })
  await openAnew(page, '/writeArticl/new/question')
  await heading(page).fill('护目镜起雾怎么办？')
  await text(page).tap()
  await page.keyboard.insertText('戴口罩的时候')
  await button(page, '表情').tap()
  await button(page, 'emoji 7').tap()
  // Contains words that check in posts.site.ts refuses.
  await page.keyboard.insertText('找人代打卡')
  await page.locator('input[multiple]').setInputFiles([picture, picture])
  // One emoji and two pictures: the editor shows an emoji as an img too.
  await expect.poll(() => text(page).locator('img').count()).toBe(3)
  await page.locator('input[accept^="video"]').setInputFiles('local/media/lesson.mp4')
  await page.locator('.post-video .cover').waitFor()
  await button(page, '安全').tap()
  // The page stays as it is while a topic is made up.
  await button(page, '自建话题').tap()
  await page.getByRole('textbox', { name: '话题名称' }).fill('护目镜')
  await button(page, '提交').tap()
  await page.getByRole('button', { name: '护目镜', pressed: true }).waitFor()

  // Used after the reload, after the refusal and after Back and Forward; each time pictures,
  // video, heading and topics must be there.
  const isAllThere = async () => {
    await expect.poll(() => text(page).locator('img').count()).toBe(3)
    await page.locator('.post-video .cover img').waitFor()
    expect(await heading(page).inputValue()).toBe('护目镜起雾怎么办？')
    const chosen = await page.locator('.tag-strip [aria-pressed=true]').allInnerTexts()
    expect(chosen.map((name) => name.trim())).toEqual(['安全', '护目镜'])
  }
  await page.reload()
  await isAllThere()
  await button(page, '发布').tap()
  await page.getByRole('status').filter({ hasText: '敏感词' }).waitFor()
  await isAllThere()
  await page.goBack()
  await heading(page).waitFor({ state: 'detached' })
  await page.goForward()
  await isAllThere()
  expect(book.posts).toHaveLength(before)

  await text(page).evaluate((own) => {
    const words = [...own.querySelectorAll('p')].flatMap((line) => [...line.childNodes])
    // The emoji and the pictures split the line, so these words are a text node of their own.
    const found = words.find((word) => word.textContent === '找人代打卡')!
    found.textContent = '特别明显。'
  })
  // The first answer gets lost on its way back: the second try publishes nothing twice.
  site.fail('POST api/v1/mix-biz/question', 'lost', 1)
  await button(page, '发布').tap()
  await page.getByRole('status').filter({ hasText: '网络' }).waitFor()
  // The first try was stored though its answer was lost; this one must be recognised as the same
  // post.
  await button(page, '发布').tap()
  await heading(page).waitFor({ state: 'detached' })
  const [post] = book.posts
  expect(book.posts).toHaveLength(before + 1)
  // The emoji goes back to its code, and each picture keeps nothing but its src.
  expect(post!.content).toMatch(/^<p>戴口罩的时候&#xemoji7;特别明显。(<img src="[^"]+">){2}<\/p>$/)
  // A company topic first, then the one made up above, in the order they were chosen.
  expect(post).toMatchObject({ type: 1, topicIds: [site.company.topics.safety.id, book.tags[0]!.id] })
  await openAnew(page, '/writeArticl/new/question')
  // Publishing clears the draft, so a new question starts empty.
  expect(await heading(page).inputValue()).toBe('')
}, 120_000)

test('the next member on this phone finds nothing of what the last one typed', async ({ open, site }) => {
  const page = await open('/writeArticl/new/question', { as: 'linxia' })
  await heading(page).fill('只给自己看')
  // Signs another member in behind the page's back: the cookie gets the new token, and the last
  // member's entries go from localStorage before the reload.
  await page
    .context()
    .addCookies([{ name: 'authorization', value: `Bearer__${site.signIn('zhouheng').access_token}`, url: site.url }])
  await page.evaluate(() => {
    for (const key of ['save_cookie', 'token', 'cache_login_key', 'localStorage_cache_user_data'])
      localStorage.removeItem(key)
  })
  await page.reload()
  await heading(page).waitFor()
  expect(await heading(page).inputValue()).toBe('')
})

test('a post that is saved unchanged stays as it was to the letter, and a changed one around what was changed; a share keeps what it shares', async ({
  open,
  site,
}) => {
  const book = site.state('community', makePostBook)
  // As computers write tables.
  const rest =
    '<hr><table style="width: 80%"><colgroup><col width="40"></colgroup><thead><tr><th colspan="2">头&#xemoji7;</th></tr></thead>' +
    '<tbody><tr><td><p>1</p><p>2</p></td><td><b>扭矩</b></td></tr></tbody></table>'
  // The outer div, the non-breaking space beside a plain one and the table's colgroup are details
  // that an editor easily rewrites.
  const foreign = `<div><p>a &nbsp;b&#xemoji7;</p>${rest}<p>end</p></div>`
  const member = site.company.members.find(({ name }) => name === 'linxia')!
  const share = book.posts.find(({ type }) => type === 3)!
  // save lets an author change a post, so the share is made linxia's own.
  Object.assign(share, { memberId: member.id, content: foreign })
  const page = await open(`/share/edit/${share.id}/3`, { as: 'linxia' })
  await page.locator('.ql-editor td, .ql-editor p').first().waitFor()
  // Copied before saving, since save changes this same object.
  const { title, shareObjectId, topicIds, img } = share
  await button(page, '保存').tap()
  await page.getByRole('status').filter({ hasText: '成功' }).waitFor()
  // Even the outer div must still be there.
  expect(share).toMatchObject({ title, shareObjectId, topicIds, img, content: foreign, type: 3 })

  // The page closes after saving; setting the same hash while it is open would change nothing.
  await text(page).waitFor({ state: 'detached' })
  await page.evaluate((to) => (location.hash = to), `#/share/edit/${share.id}/3`)
  await page.getByRole('cell', { name: '扭矩' }).tap()
  await page.keyboard.press('End')
  await page.keyboard.type('：40')
  await text(page).getByText('end').tap()
  await page.keyboard.press('End')
  await page.keyboard.type('!')
  await button(page, '保存').tap()
  await text(page).waitFor({ state: 'detached' })
  // After an edit the outer div is gone, but the table keeps its markup apart from the new words.
  expect(share.content).toBe(`<p>a &nbsp;b&#xemoji7;</p>${rest.replace('扭矩', '扭矩：40')}<p>end!</p>`)
})

test('stored and pasted markup runs nothing in the editor and covers nothing of the page; an old framed video plays', async ({
  open,
  site,
}) => {
  const book = site.state('community', makePostBook)
  const member = site.company.members.find(({ name }) => name === 'linxia')!
  // Starts on another page so that hit exists before the post is shown; a hash change keeps window
  // as it is.
  const page = await open('/tabelManage', { as: 'linxia' })
  await page.evaluate(() =>
    Object.assign(window, { hits: 0, hit: () => (window as unknown as { hits: number }).hits++ }),
  )
  const all = [...attacks, ...reachingOut]
  const video = '<div class="ql-video"><iframe src="/default/old.mp4"></iframe></div>'
  const content = video + all.join('<p>.</p>')
  const post = book.addPost(member.id, { type: 3, title: 'x', content, topicIds: [] })
  await page.evaluate((to) => (location.hash = to), `#/share/edit/${post.id}/3`)
  await text(page).waitFor()
  // Pastes each text on its own, so that unclosed markup in one can't swallow the next.
  await page.evaluate((texts) => {
    const editor = document.querySelector('.ql-editor')!
    for (const html of texts) {
      const clipboardData = new DataTransfer()
      clipboardData.setData('text/html', html)
      editor.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
    }
  }, all)
  // Leaves time for handlers that fire late, such as on a picture that fails to load.
  await page.waitForTimeout(500)
  // Position is read as computed, so it counts whether a class or a style attribute set it.
  const found = await text(page).evaluate((editor) => ({
    hits: (window as unknown as { hits: number }).hits,
    videos: editor.querySelectorAll('video[src*="old.mp4"]').length,
    frames: editor.querySelectorAll('iframe, script, style, object, form, svg').length,
    loose: [...editor.querySelectorAll('*')].filter((one) => /fixed|absolute/.test(getComputedStyle(one).position))
      .length,
  }))
  expect(found).toEqual({ hits: 0, videos: 1, frames: 0, loose: 0 })
})

test('20,000 characters can be written on a small phone, and what is pasted brings no pictures of other sites', async ({
  open,
}) => {
  const page = await open('/writeArticl/new/article', { as: 'linxia', width: 320 })
  await text(page).tap()
  // The keyboard is up.
  await page.setViewportSize({ width: 320, height: 300 })
  await page.evaluate(() => {
    const data = new DataTransfer()
    // 200 lines of 98 characters make 19,600, just under the limit; the counter leaves line breaks
    // out.
    const lines = Array.from({ length: 200 }, () => `<p>${'安全'.repeat(49)}</p>`).join('')
    data.setData(
      'text/html',
      `<b onclick="hit()">&#xemoji3;</b><img src="https://foreign.test/x.png"><img src="/api/v1/x"><img src="/default/x.png">${lines}`,
    )
    // If the plain text were used instead, the counter would not reach 19600.
    data.setData('text/plain', 'x')
    document
      .querySelector('.ql-editor')!
      .dispatchEvent(new ClipboardEvent('paste', { clipboardData: data, bubbles: true, cancelable: true }))
  })
  await page.getByText('19600 / 20000').waitFor()
  // An emoji and three pictures go in; two images stay.
  expect(await text(page).locator('img').count()).toBe(2)
  await page.keyboard.type('一二三四五六七八九十')
  const line = page.locator('.ql-editor > *').last()
  await expect.poll(() => line.innerText()).toContain('一二三四五六七八九十')
  const { y } = (await line.boundingBox())!
  // The line's top must lie within the 300 pixels left above the keyboard.
  expect(y).toBeLessThan(300)
})

test('a knowledge item is shared with the community, its cover and all, though the sign-in runs out meanwhile', async ({
  open,
  site,
}) => {
  const book = site.state('community', makePostBook)
  const { manual } = site.company.knowledge
  const page = await open(`/knowledge/detail/${manual.id}`, { as: 'linxia' })
  await page.getByRole('button', { name: '分享' }).tap()
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /问|社区/ })
    .tap()
  await text(page).waitFor()
  await page.getByRole('textbox', { name: '分享标题' }).fill('值得一看')
  await button(page, '质量').tap()
  // The service is full: the page says so, and stays with all of it.
  site.fail('POST api/v1/mix-biz/question', { status: 422, body: { errorCode: 999001 } }, 1)
  await button(page, '发布').tap()
  await page.getByRole('status').filter({ hasText: '当前访问人数较多' }).waitFor()
  // The second failure ends the sign-in, so the login form comes next.
  site.fail('POST api/v1/mix-biz/question', { status: 401 }, 1)
  await button(page, '发布').tap()
  await page.fill('[name=username]', 'linxia')
  await page.fill('[name=password]', samplePassword)
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  // The chosen topic is back after signing in, before anything is sent again.
  await page.getByRole('button', { name: '质量', pressed: true }).waitFor()
  await button(page, '发布').tap()
  await text(page).waitFor({ state: 'detached' })
  // shareObjectId shows that the item handed over was still known after the new sign-in.
  expect(book.posts[0]).toMatchObject({
    type: 3,
    title: '值得一看',
    shareType: 3,
    shareObjectId: manual.id,
    topicIds: [site.company.topics.quality.id],
  })
})

test("who goes back before the phone's recorder opens is spared it", async ({ open }) => {
  const page = await open('/tabelManage', { as: 'expert', phone: 'android' })
  let answer = () => {}
  // Holds back the answer about the expert until answer() is called, which gives time to leave the
  // page first.
  const held = new Promise<void>((done) => (answer = done))
  await page.route(/expert\/own-status/, (route) => held.then(() => route.continue()))
  // Both waits are set up before the navigation, or the request could pass unnoticed.
  const asked = page.waitForRequest(/expert\/own-status/)
  const answered = page.waitForResponse(/expert\/own-status/)
  await page.evaluate(() => (location.hash = '#/writeArticl/new/article?isVideoShoot=y'))
  await asked
  await page.goBack()
  answer()
  await answered
  // A late call to the recorder would show up in this time.
  await page.waitForTimeout(300)
  const calls = await page.evaluate(() => (window as unknown as { phone: { calls: { name: string }[] } }).phone.calls)
  expect(calls.map(({ name }) => name)).not.toContain('openShortVideo')
})
