/*
 * Plays through writing and publishing in a browser: articles, drafts, videos and the running of a
 * community. Each test opens pages as named members, taps what they would tap, and then checks
 * both the screen and the site's own state, fetched with site.state. That state is live, so tests
 * also plant data in it. site.fail breaks a request on purpose; with 'lost' the service does its
 * work but the answer never arrives, and the function it returns ends the failure. Steps within a
 * test build on one another, so their order matters.
 */
import { expect, type Page, test } from '~/local/walk/walk'
import { storeOf } from '~/local/site/store'
import { makeCommunityBook } from './site/communityBook'
import { makeKnowledgeBook } from './site/knowledgeBook'

/**
 * Takes the last match because a page or dialog opened later can stand beside an older one with
 * the same button, and Playwright refuses to act on two matches. With a RegExp as name, exact has
 * no effect.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last()
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true })
/**
 * A toast left over from an earlier step satisfies this too, so a test that expects the same text
 * twice has to wait until the first is gone.
 */
const toast = (page: Page, text: string) => page.getByRole('status').filter({ hasText: text }).last().waitFor()
/**
 * Changing only the hash keeps the running app and its memory, unlike page.reload, and adds a step
 * to the history that goBack can return to.
 */
const go = (page: Page, path: string) => page.evaluate((to) => void (location.hash = `#${to}`), path)
const FEED = '/knowledge-operation'

test('an article survives a killed app, a waiting draft and a lost answer; it is published once and read as written', async ({
  open,
  site,
}) => {
  const book = site.state('knowledge operation', makeKnowledgeBook)
  const author = site.company.members.find(({ name }) => name === 'fanglei')!
  const [account] = book.accountsOf(author.id)
  // Drafts are kept per member and account, under both ids with a space between them.
  const key = `${author.id} ${account!.id}`
  // Begun on another phone.
  const { safety, quality } = site.company.topics
  // A draft's fields are all strings, with the topics as JSON inside one of them.
  book.drafts.set(key, {
    id: '77',
    title: '昨天写的',
    introduction: '',
    content: '<p>第一步。</p>',
    free: '0',
    topics: JSON.stringify([{ topicId: quality.id }]),
  })
  const before = book.articles.length
  const page = await open('/add-article?articleType=0', { as: 'fanglei' })
  await button(page, '继续编辑').tap()
  expect(await field(page, '标题').inputValue()).toBe('昨天写的')
  const text = page.locator('.ql-editor')
  await text.getByText('第一步。').waitFor()

  await field(page, '标题').fill('夹具三步换型')
  await text.tap()
  // The tap leaves the caret wherever it landed; the new words have to go behind the draft's text.
  await page.keyboard.press('Control+End')
  // The last words are there to be caught: the first try to publish must fail on them with the
  // toast about sensitive words.
  await page.keyboard.insertText('第二步。找人代打卡')
  await button(page, '安全').tap()
  await page.locator('.c-form-item').filter({ hasText: '发布到知识圈' }).getByRole('button').tap()
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /安全改善圈/ })
    .tap()
  // What was ticked is still there after a look at another page.
  await button(page, '创建知识圈').tap()
  await field(page, '名称').waitFor()
  await page.goBack()
  await button(page, '确定').tap()
  // Looks for title, text, both topics and the community. getByText accepts part of a text, so the
  // words that follow the second step don't matter.
  const isAllThere = async () => {
    await text.getByText('第一步。第二步。').waitFor()
    expect(await field(page, '标题').inputValue()).toBe('夹具三步换型')
    for (const topic of ['质量', '安全']) await page.getByRole('button', { name: topic, pressed: true }).waitFor()
    await button(page, '移除安全改善圈').waitFor()
  }
  await isAllThere()
  // A reload clears the page's memory, so what is found afterwards must have been stored outside
  // it.
  await page.reload()
  await isAllThere()
  // Another article, opened by a link meanwhile, gets nothing of it.
  await go(page, '/add-article?articleType=1')
  await page.getByText('选择视频').waitFor()
  expect(await field(page, '标题').inputValue()).toBe('')
  await go(page, '/add-article?articleType=0')
  await isAllThere()

  await button(page, '发布').tap()
  await toast(page, '敏感词')
  // Takes the offending words out of the editor's DOM directly, which spares moving a caret; the
  // editor has to notice the change by itself.
  await text.evaluate((own) => {
    const line = own.querySelector('p')!
    line.textContent = line.textContent.replace('找人代打卡', '')
  })
  // Fails one request only. The article is in the book by then, but the author sees a network
  // error and will send it again.
  site.fail('POST api/v1/knowledge-operation/question', 'lost', 1)
  await button(page, '发布').tap()
  await toast(page, '网络')
  // The phone ends the app, and the author writes on before the next try.
  const { coverId } = book.articles[0]!
  await page.reload()
  await text.getByText('第一步。第二步。').waitFor()
  await field(page, '标题').fill('夹具四步换型')
  await button(page, '发布').tap()
  await toast(page, '发布成功')
  // One more and not two: the second try has corrected the article from the first.
  expect(book.articles).toHaveLength(before + 1)
  // New articles stand at the front. This is the book's own object, so the checks further down see
  // later edits through it.
  const [article] = book.articles
  expect(article).toMatchObject({
    title: '夹具四步换型',
    type: 0,
    content: '<p>第一步。第二步。</p>',
    shareId: account!.id,
  })
  // The topic from the draft comes first, the one tapped afterwards second.
  expect([article!.communityIds.length, article!.topicIds]).toEqual([1, [quality.id, safety.id]])
  expect(article!.coverPath).toMatch(/\.png$/)
  // It shows the new title.
  expect(article!.coverId).not.toBe(coverId)
  // Polled, since the draft may be removed a moment after the toast appears.
  await expect.poll(() => book.drafts.has(key)).toBe(false)

  await go(page, '/sharer-center')
  await page.getByRole('button', { name: '编辑', exact: true }).first().tap()
  await expect.poll(() => field(page, '标题').inputValue()).toBe('夹具四步换型')
  await field(page, '标题').fill('夹具两步换型')
  // It stays with its account, though the author has another one by now.
  book.accounts.find(({ memberIds }) => !memberIds.includes(author.id))!.memberIds.push(author.id)
  await page.reload()
  await expect.poll(() => field(page, '标题').inputValue()).toBe('夹具两步换型')
  await button(page, '保存').tap()
  await toast(page, '已保存')
  // Saving must not move the article to the account the author has joined in the meantime.
  expect(article!.shareId).toBe(account!.id)
  const reader = await open(`/artical-detail/${article!.id}`, { as: 'linxia' })
  await reader.getByRole('heading', { name: '夹具两步换型' }).last().waitFor()
  await reader.getByText('第一步。第二步。').waitFor()
  // This reader doesn't belong to the account, so the link to the editor has to end in a refusal.
  await go(reader, `/add-article?articleType=0&id=${article!.id}`)
  await reader.getByText('您没有权限').waitFor()
}, 90_000)

test('an article goes into a column of its account; what others pay for is given away only if its author says so', async ({
  open,
  site,
}) => {
  const book = site.state('knowledge operation', makeKnowledgeBook)
  const [account] = book.accounts
  const { name, desc } = account!
  const page = await open('/add-article?articleType=0', { as: 'hemingyuan' })
  const row = (title: string) => page.getByRole('group', { name: title, exact: true })
  // Waits until the row itself shows the option, so the next step doesn't run while the dialog is
  // still closing.
  const choose = async (title: string, option: string) => {
    await row(title).getByRole('button').tap()
    await page.getByRole('dialog').getByRole('button', { name: option }).tap()
    await row(title).getByRole('button', { name: option }).waitFor()
  }
  await field(page, '标题').fill('扭矩五问')
  await page.locator('.ql-editor').fill('第一问。')
  await choose('分享者', '总装改善小组')
  await choose('专栏', '从班组长到车间主任')
  // Each account has columns of its own.
  await choose('分享者', name)
  // Changing the sharer must take out the column chosen before, as it belongs to the other
  // account.
  await row('专栏').getByRole('button', { name: '不放入专栏' }).waitFor()
  await choose('专栏', '质量专家的工具箱')
  await button(page, '发布').tap()
  await toast(page, '发布成功')
  const [article] = book.articles
  // Nobody has touched the switch for free reading, so an article in a paid column starts out as
  // not free.
  expect(article).toMatchObject({ shareId: account!.id, columnId: book.columns[0]!.id, isFree: false })
  const reader = await open(`/artical-detail/${article!.id}`, { as: 'linxia' })
  // The column's price of 990, shown as coins.
  await button(reader, '9.9 星币 订阅').waitFor()

  await go(page, '/sharer-center')
  await page.getByRole('button', { name: '编辑', exact: true }).first().tap()
  await row('未订阅也能看全文').getByRole('switch').tap()
  await button(page, '保存').tap()
  await toast(page, '已保存')
  // The reader's page was loaded while the article still had to be paid for.
  await reader.reload()
  await reader.getByText('第一问。').waitFor()

  await button(page, '编辑资料').tap()
  // Another account bears this name, so saving has to be refused.
  await field(page, '名称').fill('总装改善小组')
  await button(page, '保存').tap()
  await toast(page, '名称已被使用')
  await field(page, '名称').fill(`${name}工`)
  await button(page, '保存').tap()
  await page.getByText(`${name}工`).first().waitFor()
  // The description was not edited and must come through the saving unchanged.
  expect(account).toMatchObject({ name: `${name}工`, desc })
}, 90_000)

test('leaving keeps what was written: on the server, or on the phone where there is no line', async ({
  open,
  site,
}) => {
  const book = site.state('knowledge operation', makeKnowledgeBook)
  const author = site.company.members.find(({ name }) => name === 'annareed')!
  // A function, because the entry is created, replaced and deleted during the test; each call
  // reads the book afresh.
  const draft = () => book.drafts.get(`${author.id} ${book.accountsOf(author.id)[0]!.id}`)
  const page = await open(FEED, { as: 'annareed' })
  // The second of two taps chooses nothing in the sheet that the first one has opened.
  const { x, y } = (await button(page, '发布').boundingBox())!
  // Raw touches at a fixed point: the second hits whatever lies there by then. Tapping through a
  // locator would seek out the button again and prove nothing.
  await page.touchscreen.tap(x + 20, y + 20)
  await page.waitForTimeout(90)
  await page.touchscreen.tap(x + 20, y + 20)
  await button(page, '发布文章').tap()
  await field(page, '标题').fill('写到一半')
  await page.goBack()
  await button(page, '取消').tap()
  expect(await field(page, '标题').inputValue()).toBe('写到一半')
  // Given no count, this fails each attempt to save until mend is called.
  const mend = site.fail('POST api/v1/knowledge-operation/question/draft', { status: 503 })
  await page.goBack()
  await button(page, '离开').tap()
  // The page must be gone before the service is mended, or a late save could still reach it.
  await field(page, '标题').waitFor({ state: 'detached' })
  mend()
  await go(page, '/add-article?articleType=0')
  // The service refused the draft, so this text can only come from the phone.
  expect(await field(page, '标题').inputValue()).toBe('写到一半')
  // Listening starts before the page is left; a quick answer would otherwise be missed.
  const kept = page.waitForResponse(/question\/draft$/)
  await page.goBack()
  await button(page, '离开').tap()
  await field(page, '标题').waitFor({ state: 'detached' })
  await (await kept).finished()
  expect(draft()).toMatchObject({ title: '写到一半' })
  await go(page, '/add-article?articleType=0')
  await button(page, '删除草稿').tap()
  await expect.poll(draft).toBeUndefined()
  expect(await field(page, '标题').inputValue()).toBe('')

  // Published, it doesn't stand on an earlier step of the history as if it had to be published.
  const before = book.articles.length
  await field(page, '标题').fill('换油三问')
  await page.locator('.ql-editor').fill('先看油色。')
  // Leaves by a link and without a dialog, which puts a second editor step into the history once
  // the test returns.
  await go(page, '/rank')
  await field(page, '标题').waitFor({ state: 'detached' })
  await go(page, '/add-article?articleType=0')
  await expect.poll(() => field(page, '标题').inputValue()).toBe('换油三问')
  await button(page, '发布').tap()
  await toast(page, '发布成功')
  expect(book.articles).toHaveLength(before + 1)
  await field(page, '标题').waitFor({ state: 'detached' })
  // Back leads to the editor step from before the visit to the ranking. It has to be empty, or the
  // published article could be sent again.
  await page.goBack()
  await expect.poll(() => field(page, '标题').inputValue()).toBe('')
}, 90_000)

test('an article whose author goes back while it or its cover is on its way is out once, also if its draft is changed and sent again', async ({
  open,
  site,
}) => {
  const book = site.state('knowledge operation', makeKnowledgeBook)
  const page = await open(FEED, { as: 'fanglei' })
  // The first round holds back the upload of the cover, the second the article itself, so the
  // author leaves at both stages.
  for (const [held, title] of [
    [/file-cloud\/upload$/, '点检三问'],
    [/knowledge-operation\/question$/, '换型三问'],
  ] as const) {
    const before = book.articles.length
    await go(page, '/add-article?articleType=0')
    await field(page, '标题').fill(title)
    await page.locator('.ql-editor').fill('先看油位。')
    let answer = () => {}
    // The executor runs at once, so answer is the real release function before the route can need
    // it.
    const ready = new Promise<void>((done) => (answer = done))
    // The request leaves the page but is stalled until answer is called. The first round's route
    // stays in place during the second, where its promise is already settled and lets uploads
    // through.
    await page.route(held, (route) => ready.then(() => route.continue()))
    const sent = page.waitForRequest(held)
    await button(page, '发布').tap()
    await sent
    await page.goBack()
    await field(page, '标题').waitFor({ state: 'detached' })
    // Back in the editor while the request is still under way, the author finds the text as a
    // draft.
    await go(page, '/add-article?articleType=0')
    expect(await field(page, '标题').inputValue()).toBe(title)
    answer()
    await toast(page, '发布成功')
    await field(page, '标题').fill(`${title}（改）`)
    await button(page, '发布').tap()
    await field(page, '标题').waitFor({ state: 'detached' })
    expect(page.url()).toMatch(new RegExp(`${FEED}$`))
    // Cuts the older articles off the end: with 30 before and 31 now, just the new one is left,
    // and a second copy would show up here. It needs at least one article to begin with, as a
    // slice to -0 is empty.
    expect(book.articles.slice(0, -before).map((article) => article.title)).toEqual([`${title}（改）`])
    // The next toast is another one.
    await page.getByRole('status').filter({ hasText: '发布成功' }).first().waitFor({ state: 'detached' })
  }
}, 60_000)

test('a long video is sent in pieces, again after the line broke, and also while the page is closed', async ({
  open,
  site,
}) => {
  const book = site.state('knowledge operation', makeKnowledgeBook)
  const upload = 'api/v1/tools-center/file-cloud/upload'
  // Counts requests and not stored pieces, so the broken tries are included.
  const pieces = () => site.log.filter(({ path }) => path.endsWith(upload)).length
  const page = await open(FEED, { as: 'fanglei' })
  await go(page, '/add-article?articleType=1')
  await page.getByText('选择视频').waitFor()
  // Breaks each upload request until breaks is called, so retries made by the page itself fail as
  // well.
  const breaks = site.fail(`POST ${upload}`, 'lost')
  await page.evaluate(async (address) => {
    const bytes = await (await fetch(address)).arrayBuffer()
    // Fills a small real video up to 45 MB, enough to be sent in several pieces.
    const rest = new Uint8Array(45 * 1024 * 1024 - bytes.byteLength)
    // A box that players pass over.
    new DataView(rest.buffer).setUint32(0, rest.length)
    // An MP4 box starts with its length in four bytes, then its type. "free" marks padding, so the
    // file still plays and frames can be taken from it.
    rest.set(new TextEncoder().encode('free'), 4)
    const files = new DataTransfer()
    files.items.add(new File([bytes, rest], '换型.mp4', { type: 'video/mp4' }))
    const input = document.querySelector<HTMLInputElement>('input[accept^="video"]')!
    // Setting files from a script fires no event, so the change has to be dispatched by hand.
    input.files = files.files
    input.dispatchEvent(new Event('change', { bubbles: true }))
  }, `/files/${site.company.files.video.path}`)
  await page.getByText('上传中断了').waitFor()
  breaks()
  await button(page, '再次上传').tap()
  await field(page, '标题').fill('换型录像')
  await page.goBack()
  await button(page, '离开').tap()
  await field(page, '标题').waitFor({ state: 'detached' })
  // The editor is closed by now, so the upload must go on without it.
  await expect
    .poll(() => [...storeOf(site).records.values()].some(({ filename }) => filename === '换型.mp4'))
    .toBe(true)
  expect(pieces()).toBeGreaterThan(3)
  await go(page, '/add-article?articleType=1')
  expect(await field(page, '标题').inputValue()).toBe('换型录像')
  await button(page, '更换封面').tap()
  await button(page, '画面 3').tap()
  await button(page, '完成').tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await button(page, '发布').tap()
  await field(page, '标题').waitFor({ state: 'detached' })
  const [article] = book.articles
  expect(article).toMatchObject({ title: '换型录像', type: 1 })
  // The full 47,185,920 bytes show that no piece was lost or stored twice.
  expect(storeOf(site).records.get(article!.attachmentId)).toMatchObject({ size: 45 * 1024 * 1024 })
  expect(article!.coverPath).toMatch(/png$/)
}, 90_000)

test('a video that the phone uploads by itself gets an article of its own, whatever waits there', async ({
  open,
  site,
}) => {
  const book = site.state('knowledge operation', makeKnowledgeBook)
  const page = await open(FEED, { as: 'sunyue', phone: 'android' })
  await go(page, '/add-article?articleType=1')
  // Leaves a draft without a video behind, which the recorded video must not be mixed up with.
  await field(page, '标题').fill('还没录的视频')
  await page.goBack()
  await button(page, '离开').tap()
  await field(page, '标题').waitFor({ state: 'detached' })
  await button(page, '发布').tap()
  await button(page, '发布视频').tap()
  await page.locator('input[type=file]').last().setInputFiles('local/media/lesson.mp4')
  await button(page, 'OK').tap()
  await page.getByRole('dialog').getByText('还没录的视频').waitFor()
  await button(page, '删除草稿').tap()
  expect(await field(page, '标题').inputValue()).toBe('')
  await field(page, '标题').fill('点检录像')
  const covers = () => [...storeOf(site).records.values()].filter(({ filename }) => filename === 'cover.jpg')
  // Covers may be stored already, so what counts is one more than before.
  const before = covers().length
  await button(page, '更换封面').tap()
  await expect.poll(() => covers().length).toBe(before + 1)
  // Only now has the article heard of it.
  await page.locator(`video[poster*="${covers().at(-1)!.path}"]`).waitFor()
  await button(page, '发布').tap()
  await toast(page, '发布成功')
  // The jpg is the cover.jpg awaited above; in the long video's test the cover is a png.
  expect(book.articles[0]).toMatchObject({
    title: '点检录像',
    type: 1,
    coverPath: expect.stringMatching(/jpg$/),
  })
}, 60_000)

test('a leader founds a community, lets people in, posts and receives; whoever may not is refused by the service', async ({
  open,
  site,
}) => {
  const { communities } = site.state('knowledge communities', makeCommunityBook)
  const page = await open('/knowledge-community-square', { as: 'fanglei' })
  await button(page, '创建知识圈').tap()
  await field(page, '名称').fill('夹具社')
  site.fail('POST api/v1/knowledge-operation/knowledge-circle/employee', 'lost', 1)
  await button(page, '创建知识圈').tap()
  await toast(page, '网络')
  // It stands already, and is only renamed.
  await field(page, '名称').fill('夹具研究社')
  await button(page, '创建知识圈').tap()
  await page.getByRole('heading', { name: '夹具研究社' }).last().waitFor()
  // One name and not two: the second try renamed the community that the lost one had founded.
  expect(communities.filter(({ name }) => name.startsWith('夹具')).map(({ name }) => name)).toEqual(['夹具研究社'])
  const [own] = communities
  // Set directly in the book, so that joining waits for approval.
  own!.isClosed = true

  const guest = await open(`/knowledge-community-home/${own!.id}`, { as: 'annareed' })
  await button(guest, '加入').tap()
  await button(guest, '待审核').waitFor()
  const { access_token: token } = site.signIn('annareed')
  // Sends requests with the guest's token and without the page, so a refusal must come from the
  // service and not from a hidden button.
  const refused = async (method: string, path: string, body = {}) => {
    const { status } = await fetch(`${site.url}/api/v1/knowledge-operation/${path}`, {
      method,
      headers: { Authorization: `Bearer__${token}`, 'content-type': 'application/x-www-form-urlencoded' },
      body: new URLSearchParams({
        knowledgeId: own!.id,
        title: 'x',
        noticeContent: 'x',
        assignmentContent: 'x',
        ...body,
      }),
    })
    return status
  }
  // One body carries the fields for all three paths, so none is refused merely for a missing title
  // or text.
  const roads = ['knowledge-circle/note', 'circle/assignment', 'circle/member/audit']
  expect(await Promise.all(roads.map((path) => refused('POST', path)))).toEqual([403, 403, 403])
  await go(guest, `/notice-manage?knowledgeId=${own!.id}`)
  await guest.getByText(/权限/).first().waitFor()

  // Starts from the community's home each time, so it doesn't matter where the step before ended.
  const manage = async (entry: string) => {
    await go(page, `/knowledge-community-home/${own!.id}`)
    await button(page, '管理知识圈').tap()
    await button(page, entry).tap()
  }
  await manage('成员管理')
  await button(page, '申请').tap()
  await button(page, '通过').tap()
  await toast(page, '已通过')
  await page.goBack()
  await button(page, '设为管理员').tap()
  await toast(page, '设置成功')
  // The founder has 2, the newly made manager 1.
  expect(own!.members.map(({ memberType }) => memberType)).toEqual([2, 1])

  await manage('公告管理')
  await button(page, '发布公告').tap()
  await field(page, '标题').fill('周五碰投')
  await page.getByRole('radio', { name: '重要' }).tap()
  await page.locator('.ql-editor').fill('带上图纸。')
  // Again the notice is stored and only its answer lost.
  site.fail('POST api/v1/knowledge-operation/knowledge-circle/note', 'lost', 1)
  await button(page, '确定').tap()
  await toast(page, '网络')
  // It is posted already, and only corrected.
  await field(page, '标题').fill('周五碰头')
  await button(page, '确定').tap()
  await toast(page, '发布成功')
  await page.getByText('带上图纸。').waitFor()
  await manage('任务管理')
  await button(page, '新建任务').tap()
  await field(page, '标题').fill('交一篇换型心得')
  await page.locator('.ql-editor').fill('不限长短。')
  await button(page, '确定').tap()
  await toast(page, '已保存')
  // Saving has made a draft; the guest can see the task only after this.
  await button(page, '发布').tap()
  await toast(page, '任务已发布')

  await go(guest, `/knowledge-community-home/${own!.id}`)
  await guest.getByText('任务', { exact: true }).tap()
  // Enrolling has to come first, as the service refuses works from others.
  await button(guest, '报名').tap()
  await button(guest, '提交作品').tap()
  await guest.getByRole('checkbox').first().tap()
  await button(guest, '确定').tap()
  await toast(guest, '操作成功')
  await button(guest, '1 件作品').waitFor()
  expect(own!.tasks[0]!.works).toHaveLength(1)
  // The list must match in length too, so a second notice from the repeated posting would fail
  // here.
  expect(own!.notices).toMatchObject([{ title: '周五碰头', noticeType: 1 }])
}, 90_000)
