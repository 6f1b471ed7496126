/*
 * Walks through exams, marking and practice in a browser against a local site. The pages are
 * driven as a member would, while site.fail breaks chosen requests, site.emit sends messages to a
 * member and site.state gives the service's own book of attempts. So a test can compare what the
 * screen says with what was really stored. Steps that depend on a request or a message wait or
 * poll for their result, and a failure has to be set up before the step that should meet it.
 */
import type {} from '~/local/phone/phone'
import { samplePassword } from '~/local/site/people'
import { makeId } from '~/local/site/types'
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { makeExamBook } from './site/examBook'

/**
 * Returns only when the first question is drawn, so callers can answer at once.
 */
const start = async (page: Page) => {
  await page.getByRole('button', { name: '开始考试' }).tap()
  await page.locator('#eExamBody article').first().waitFor()
}
/**
 * The last match is taken, so with several dialogs open the tap goes to the one that stands last
 * in the page. The exact name keeps longer labels out.
 */
const confirm = (page: Page, name = '确定') =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).last().tap()
/**
 * Covers single and multiple choice alike. The name matches as a part of the label, and the first
 * hit in page order wins, so a short name picks from the earliest question that has it.
 */
const pick = (page: Page, name: string) =>
  page.getByRole('radio', { name }).or(page.getByRole('checkbox', { name })).first().tap()
const count = (page: Page) => page.locator('.sheet').first().innerText()

test('an exam with every kind of question: answered, cut off, taken up again, handed in once', async ({
  open,
  site,
}) => {
  const address = `/activity/basic/exam/${site.company.exams.safety.id}`
  const page = await open(address, { as: 'member' })
  // The assistant helps before and after an exam.
  const assistant = page.locator('.ai-icon-enter')
  await expect.poll(() => assistant.count()).toBe(1)
  await start(page)
  await expect.poll(() => assistant.count()).toBe(0)
  await pick(page, '上锁的人本人')
  for (const name of ['安全帽', '防砸鞋', '护目镜']) await pick(page, name)
  await pick(page, '正确')
  // The entries are tapped one after another, and the order of the taps is the answer; sorting
  // this list would change it.
  for (const name of ['告知受影响的同事', '停机', '断开能源', '上锁并挂牌'])
    await page.getByRole('button', { name }).first().tap()
  await page.getByLabel('第 1 空').fill('2 号')
  await page.getByLabel('第 2 空').fill('班组长')
  await page.getByLabel('您的答案').first().fill('冲压机夹手，双手按钮和光幕防护。')
  await page.getByLabel('您的答案').last().fill('先挂牌，再检修。')
  // Seven questions: one single choice, one multiple choice with three options, one true or false,
  // one order, one with two blanks and two written ones. The two blanks count once.
  expect(await count(page)).toContain('7/11')

  // Back closes the answer sheet, not the exam.
  await page.getByRole('button', { name: '答题卡' }).tap()
  // The sheet must be open before going back, or Back would act on the exam itself.
  await page.getByRole('dialog').waitFor()
  await page.goBack()
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)

  // The phone ends the app; the answers are there again, also after another exam was looked at.
  await page.reload()
  await page.locator('#eExamBody article').first().waitFor()
  expect(await count(page)).toContain('7/11')
  expect(await page.getByLabel('第 2 空').inputValue()).toBe('班组长')

  // It doesn't leave the phone: the member tries again. Then only the answer gets lost, and it counts.
  site.fail('POST api/v1/exam/exam-record/submit', { status: 503 }, 1)
  await page.getByRole('button', { name: '交卷' }).first().tap()
  await confirm(page, '交卷')
  // The find gives the first hand-in of the log, so this waits until the refused one is through
  // before the next failure is set up.
  await expect.poll(() => site.log.find(({ path }) => path.endsWith('exam-record/submit'))?.status).toBe(503)
  // The status element may stand there empty, so only one with visible text counts as a notice.
  await page.getByRole('status').filter({ hasText: /\S/ }).waitFor()
  site.fail('POST api/v1/exam/exam-record/submit', 'lost', 1)
  await page.getByRole('button', { name: '交卷' }).first().tap()
  await confirm(page, '交卷')
  // The service has taken the paper though its answer never arrived, and the member must still be
  // told of success.
  await page.getByText('交卷成功').waitFor()
  await confirm(page)
  await page.getByRole('button', { name: '查看答卷' }).tap()
  await expect.poll(() => page.getByLabel('您的答案').first().inputValue()).toContain('双手按钮')
  await page.getByText('AI', { exact: true }).waitFor()
  expect(await assistant.count()).toBe(1)
  const [attempt] = site.state('exams', makeExamBook).attempts
  // The same seven that the answer sheet counted, so neither the reload nor the repeated hand-in
  // lost one.
  expect(attempt!.answers.size).toBe(7)
  expect(site.state('exams', makeExamBook).attempts).toHaveLength(1)
})

test('photos belong to a written answer, also when the member has left the app too often', async ({ open, site }) => {
  const { id } = site.company.exams.safety
  const page = await open(`/activity/basic/exam/${id}`, { as: 'tomweber', phone: 'android' })
  await start(page)
  await page.getByText('可以离开 3 次').waitFor()
  await confirm(page)
  // Lays three pictures ready in the simulated phone's album; adding pictures on the page then
  // takes them all, which gives 3/9.
  await page.evaluate(() => window.phone.pick(...['a', 'b', 'c'].map((name) => ({ name, type: 'image/png' }))))
  await page.getByText('添加图片').first().tap()
  await page.getByText('添加图片 3/9').waitFor()
  await page
    .getByRole('listitem')
    .filter({ has: page.getByLabel('图片 2') })
    .getByLabel('删除')
    .tap()
  await page.getByText('添加图片 2/9').waitFor()
  // Returns within a second are one.
  const leave = async () => {
    await page.evaluate(() => window.phone.background())
    // Just over a second, so that each leaving is counted by itself and not joined with the one
    // before.
    await page.waitForTimeout(1100)
    await page.evaluate(() => window.phone.foreground())
  }
  // Out of the phone's album, this is no leaving.
  await leave()
  // Three leavings are allowed. The first two are answered with 2 and 1 left, and the one after
  // this loop uses up the last.
  for (const rest of [2, 1]) {
    await leave()
    await page.getByText(`还可以离开 ${rest} 次`).waitFor()
    await confirm(page)
  }
  await leave()
  await page.getByText('离开次数已用完').waitFor()
  const [attempt] = site
    .state('exams', makeExamBook)
    .attempts.filter(
      ({ examId, memberId }) =>
        examId === id && memberId === site.company.members.find(({ name }) => name === 'tomweber')!.id,
    )
  // Nobody has pressed the hand-in button here: using up the leavings has handed the paper in.
  expect(attempt!.submitTime).toBeTruthy()
  // One answer without any typed text, holding the two pictures that remained after one of the
  // three was deleted.
  expect([...attempt!.answers.values()].map(({ answerImageList }) => answerImageList?.length)).toEqual([2])
})

/** The company ends the exam; a phone that isn't listening yet hears it the next time. */
async function endTime(page: Page, site: Site, attempt: { endTime: number; memberId: string }): Promise<void> {
  // The service's own end is moved before the message goes out, so both agree that time is up.
  attempt.endTime = Date.now()
  const payload = { timeExpand: `-30#${Date.now()}` }
  await expect
    .poll(
      () => {
        // Sent again at each poll, so the page may hear it more than once and has to bear that.
        site.emit('/regular-exam', 'message', { type: 1001, payload }, attempt.memberId)
        // This notice tells that the paper will follow once the network is back, so callers must
        // have made the exam requests fail beforehand.
        return page.getByText('网络恢复后自动交卷').count()
      },
      { interval: 1000, timeout: 20_000 },
    )
    .toBe(1)
}

test('time runs out while the service is full: the member is told, and the paper follows with the answers given in time', async ({
  open,
  site,
}) => {
  const page = await open(`/activity/basic/exam/${site.company.exams.safety.id}`, { as: 'xuqing' })
  await start(page)
  await pick(page, '上锁的人本人')
  // Without a count the failure lasts until the returned function is called.
  const makeRoom = site.fail('api/v1/exam/', { status: 422, body: { errorCode: 999001 } })
  // Taken before the hand-in, while submitTime is still unset. No member is compared, so this
  // relies on no other open attempt standing earlier in the book.
  const attempt = site.state('exams', makeExamBook).attempts.find(({ submitTime }) => !submitTime)!
  await endTime(page, site, attempt)
  expect(attempt.submitTime).toBeUndefined()
  // The second failure is in place before the first is lifted; otherwise the paper could slip
  // through between them.
  const mend = site.fail('api/v1/exam/', { status: 503 })
  makeRoom()
  // Also when the phone ends the app meanwhile; and no second attempt begins by that.
  await page.reload()
  await page.getByText('网络恢复后自动交卷').waitFor()
  mend()
  await page.getByText('系统已自动交卷').waitFor()
  expect(
    site.state('exams', makeExamBook).attempts.filter(({ memberId }) => memberId === attempt.memberId),
  ).toHaveLength(1)
  // Only the choice made before the end is stored, and it has survived the reload.
  expect([...attempt.answers.values()].map(({ answer }) => answer)).toEqual(['1'])
})

test('a paper that was taken after its page was left: Forward begins no other attempt', async ({ open, site }) => {
  const page = await open(`/activity/basic/exam/${site.company.exams.safety.id}`, { as: 'tangyi' })
  await start(page)
  await pick(page, '上锁的人本人')
  const mend = site.fail('api/v1/exam/', { status: 503 })
  const book = site.state('exams', makeExamBook)
  const attempt = book.attempts.find(({ submitTime }) => !submitTime)!
  await endTime(page, site, attempt)
  await page.goBack()
  // The paper has to be off the screen before the service recovers, so that the hand-in happens
  // without its page.
  await page.getByText('网络恢复后自动交卷').waitFor({ state: 'detached' })
  mend()
  // Before the phone has heard of it, Forward leads to its record.
  await page.getByRole('status').filter({ hasText: '系统已自动交卷' }).waitFor()
  await page.goForward()
  // Any of these buttons shows that Forward ended on the exam's own page and not on an open paper.
  await page.getByRole('button', { name: /开始考试|重新考试|再考一次/ }).waitFor()
  expect(book.attempts.filter(({ memberId }) => memberId === attempt.memberId)).toHaveLength(1)
})

test('an attempt that ended while its exam stood open is none to go on with, and no other begins', async ({
  open,
  site,
}) => {
  const page = await open(`/activity/basic/exam/${site.company.exams.safety.id}`, { as: 'qiaoan' })
  await start(page)
  await page.goBack()
  await page.getByRole('button', { name: '离开' }).tap()
  const goOn = page.getByRole('button', { name: '继续考试' })
  await goOn.waitFor()
  // The book's live array and not a copy, so its length further down would show an attempt begun
  // meanwhile.
  const { attempts } = site.state('exams', makeExamBook)
  // The phone itself has handed it in, and keeps nothing of it.
  attempts.find(({ submitTime }) => !submitTime)!.submitTime = Date.now()
  // With the local answers gone, the page can't tell by itself that there is nothing left to go on
  // with.
  await page.evaluate(() => localStorage.removeItem('answer_records'))
  const before = attempts.length
  // The page still offers to go on, from what it knew before. enterPaper passes isChosen as false
  // in this case, so the ended attempt isn't replaced by a new one.
  await goOn.tap()
  await page.getByRole('button', { name: '再考一次' }).waitFor()
  expect(attempts).toHaveLength(before)
})

test("a stranger's link to a paper begins no attempt; one that is open goes on", async ({ open, site }) => {
  const { id } = site.company.exams.safety
  const member = site.company.members.find(({ name }) => name === 'zhouheng')!
  const book = site.state('exams', makeExamBook)
  const page = await open(`/activity/exam/answer-paper/${id}`, { as: 'zhouheng' })
  // The address names the paper, yet the member lands where an exam is started by choice.
  await page.getByRole('button', { name: '开始考试' }).waitFor()
  expect(book.attempts.filter(({ memberId }) => memberId === member.id)).toEqual([])
  // Opens an attempt in the service's book directly; the same address must now lead to its
  // questions.
  book.begin(id, member)
  const other = await open(`/activity/exam/answer-paper/${id}`, { as: 'zhouheng' })
  await other.locator('#eExamBody article').first().waitFor()
})

test('a password guards a paper; two hundred questions turn at once', async ({ open, site }) => {
  const page = await open(`/activity/basic/exam/${site.company.exams.quality.id}`, { as: 'member' })
  await page.getByRole('button', { name: '开始考试' }).tap()
  await page.getByPlaceholder('请输入考试密码').fill('1111')
  await confirm(page)
  // The refusal leaves the password window open, so the next try can be typed into the same field.
  await page.getByRole('status').filter({ hasText: '密码' }).waitFor()
  await page.getByPlaceholder('请输入考试密码').fill('2024')
  await confirm(page)
  await page.getByRole('button', { name: '左右滑动' }).tap()
  await page.getByText('找出主要问题时用哪种图').waitFor()
  // A video stops with its question.
  const next = page.getByRole('button', { name: '下一题' })
  await next.tap()
  await page.getByRole('button', { name: '播放视频' }).tap()
  // The video element has to stay in the page after the turn, or there would be nothing left to
  // ask whether it is paused.
  const isPaused = () => page.locator('video').evaluate((video: HTMLVideoElement) => video.paused)
  await expect.poll(isPaused).toBe(false)
  await next.tap()
  await expect.poll(isPaused).toBe(true)

  const long = await open(`/activity/apply-info/${site.company.exams.yearly.id}/0/0`, { as: 'tangyi' })
  await long.getByRole('button', { name: '报名' }).tap()
  await long.getByText('报名成功').waitFor()
  // The form was sent as it came up, so this value was filled in from the service and not chosen
  // by hand.
  expect(site.log.find(({ path }) => path.endsWith('exam/sign-up'))!.body).toMatchObject({ sex: 1 })
  // Changing the hash moves within the running app without a reload; void keeps the assigned value
  // from being returned.
  await long.evaluate((id) => void (location.hash = `/activity/basic/exam/${id}`), site.company.exams.yearly.id)
  await start(long)
  await long.getByRole('button', { name: '左右滑动' }).tap()
  await long.getByRole('button', { name: '答题卡' }).tap()
  await long.getByRole('button', { name: '200', exact: true }).tap()
  await long.getByText('第 200 题').waitFor()
  // Going back from the last question checks that its neighbour is drawn too after a jump across
  // the whole paper.
  await long.getByRole('button', { name: '上一题' }).tap()
  await long.getByText('第 199 题').waitFor()
})

/** Whether the button takes taps in the moment in which it comes. */
const takesTap = (page: Page, name: string) =>
  page.evaluate(
    (text) =>
      new Promise<boolean>((done) => {
        const look = () => {
          const button = [...document.querySelectorAll('button')].find(({ innerText }) => innerText === text)
          // Not there yet: the next change of the page looks again.
          if (!button) return
          const { x, y, width, height } = button.getBoundingClientRect()
          // True only if the button itself is the topmost element at its centre; a layer over it
          // makes this false. Only the first call settles the promise, so later changes don't
          // alter the answer.
          done(document.elementFromPoint(x + width / 2, y + height / 2) === button)
        }
        // The observer runs right after a change, before a tap could be tried from outside. Text
        // changes are watched as well, since a button may get a new label in place.
        new MutationObserver(look).observe(document, { subtree: true, childList: true, characterData: true })
      }),
    name,
  )

test('a second tap on "sign up", or on a row that leads to an exam, begins no attempt', async ({ open, site }) => {
  const { yearly, safety } = site.company.exams
  const page = await open(`/activity/basic/exam/${yearly.id}`, { as: 'luxiaobei' })
  await page.getByRole('button', { name: '报名' }).tap()
  await page.getByText('邮箱').waitFor()
  // Started without await before the tap, because the watch must already run when the next page
  // brings its button.
  const canStart = takesTap(page, '开始考试')
  await page.getByRole('button', { name: '报名' }).tap()
  expect(await canStart).toBe(false)

  // While a paper waits for its marker, another attempt stands beside its record.
  const book = site.state('exams', makeExamBook)
  const member = site.company.members.find(({ name }) => name === 'luxiaobei')!
  const question = book.papers[safety.id]!.questions.find(({ type }) => type === 5)!
  // Begun and handed in through the book alone, so the page meets a finished attempt that still
  // waits for its marker.
  book.handIn(book.begin(safety.id, member).id, member.id, [{ questionId: question.id, answer: '注意脚下。' }])
  const canRetake = takesTap(page, '再考一次')
  await page.evaluate((id) => void (location.hash = `/activity/basic/exam/${id}`), safety.id)
  expect(await canRetake).toBe(false)
  // The button refuses taps only at first; tap waits until it can receive one, so a deliberate tap
  // still begins the attempt.
  await page.getByRole('button', { name: '再考一次' }).tap()
  await page.locator('#eExamBody article').first().waitFor()
})

test('a marker scores what waits; a service that is full costs nothing', async ({ open, site }) => {
  const { id } = site.company.exams.safety
  const book = site.state('exams', makeExamBook)
  const member = site.company.members.find(({ name }) => name === 'madong')!
  const { id: attempt } = book.begin(id, member)
  const question = book.papers[id]!.questions.find(({ type }) => type === 5)!
  book.handIn(attempt, member.id, [{ questionId: question.id, answer: '注意脚下。' }])
  const page = await open(`/activity/exam-markpaper/${attempt}`, { as: 'lecturer' })
  await expect.poll(() => page.getByLabel('您的答案').first().inputValue()).toBe('注意脚下。')
  // Every score field gets a value, however many written questions the paper has.
  for (const field of await page.getByLabel('评分').all()) await field.fill('1.5')
  site.fail('POST api/v1/exam/mark/submit', { status: 422, body: { errorCode: 999001 } }, 1)
  const submit = async () => {
    await page.getByRole('button', { name: '提交评分' }).tap()
    await confirm(page, '提交')
  }
  await submit()
  // What the marker typed must still be there after the refusal, so that submitting again is
  // enough.
  await expect.poll(() => page.getByLabel('评分').first().inputValue()).toBe('1.5')
  await submit()
  // Points are stored as hundredths: 1.5 becomes 150.
  await expect.poll(() => book.attempts.find((one) => one.id === attempt)!.answers.get(question.id)!.score).toBe(150)

  const learner = await open('/message', { as: 'madong' })
  await learner.getByText('试卷已批改').first().waitFor()
})

test('practising: figures hold through a lost save and a reload', async ({ open, site }) => {
  const page = await open('/question-bank/index', { as: 'member' })
  await page.getByText('练习目录').tap()
  await page.getByText('安全题库每日一练').tap()
  await page.getByText('现场管理').first().waitFor()
  await page
    .getByRole('button', { name: /练习|开始/ })
    .last()
    .tap()
  await page.getByText('1/13').waitFor()
  const answer = async () => {
    // Always the last option, which the check in the book of wrong questions relies on further
    // down.
    await page.getByRole('radio').or(page.getByRole('checkbox')).last().tap()
    // A second tap leaves the answer on the screen.
    await page.getByRole('button', { name: '提交' }).dblclick()
  }
  site.fail('POST api/v1/exam/practice/save', { status: 500 }, 1)
  await answer()
  await page.getByText('第 1 题').first().waitFor()
  // The lost save must not move the count on: it is still the first of 13, and the same question
  // is answered again.
  await page.getByText('1/13').waitFor()
  await answer()
  await page.getByRole('button', { name: '下一题' }).tap()
  await page.getByText('2/13').waitFor()
  await page.reload()
  await page.getByText('2/13').waitFor()

  // The book of wrong questions tells what the member chose from what would have been right.
  await page.evaluate(() => void (location.hash = '/question-bank/wrong-question'))
  await page.getByText('我的答案').waitFor()
  const option = page.getByRole('radio').or(page.getByRole('checkbox'))
  // The last option is the one chosen above, and the right one is marked but not checked, so the
  // two are told apart.
  expect(await option.last().getAttribute('aria-checked')).toBe('true')
  expect(await option.filter({ hasText: '正确答案' }).first().getAttribute('aria-checked')).toBe('false')
})

test('a practice paper left half-way goes on, is judged, and its wrong answers wait in a book', async ({ open }) => {
  const paper = `/exam/practice/write/list/${makeId('practice', 1)}/1`
  const page = await open('/question-bank/index', { as: 'tangyi' })
  const go = (path: string) => page.evaluate((to) => void (location.hash = to), path)
  await go(paper)
  await pick(page, '每班')
  await page.getByRole('button', { name: '下一题' }).tap()
  await pick(page, '每班')
  await page.getByRole('button', { name: '下一题' }).tap()
  // Two questions are answered, so the third is where the paper has to go on after it was left.
  await page.getByText('3/10').waitFor()
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByText('练习目录').waitFor()

  await go(paper)
  await page.getByText('3/10').waitFor()
  await page.getByRole('button', { name: '答题卡' }).tap()
  // Jumps over the questions between, which stay unanswered; handing in then tells 2 of 10.
  await page.getByRole('dialog').getByRole('button', { name: '10', exact: true }).tap()
  await page.getByRole('button', { name: '交卷' }).tap()
  await confirm(page, '提交')
  await page.getByText('2/10 题已作答').waitFor()

  await go('/exam/practice/wrong')
  await page.getByText('质量题库每日一练').tap()
  await page.getByText('千分尺').waitFor()
  // Two questions were answered with the same option and eight left empty, yet the book holds just
  // one.
  await page.getByText('1/1').waitFor()
})

test('a practice paper goes on where the sign-in ran out', async ({ open, site }) => {
  const page = await open(`/exam/practice/write/list/${makeId('practice', 0)}/1`, { as: 'linxia' })
  await page.getByRole('radio').first().tap()
  await page.getByRole('button', { name: '下一题' }).tap()
  await page.getByText('2/10').waitFor()
  const token = await page.evaluate(() => String(localStorage.save_cookie).replace('authorization=', ''))
  // Ends the session at the service while the page still keeps its token, so the page learns of it
  // only from a later request.
  await page.request.post(`${site.url}/oauth/api/v1/logout`, { headers: { Authorization: token } })
  await page.getByRole('button', { name: '返回' }).tap()
  await page.fill('[name=username]', 'linxia')
  await page.fill('[name=password]', samplePassword)
  // Nothing of the practice lies over the sign-in page.
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  // Signing in leads back to the practice paper, at the question where it was left.
  await page.getByText('2/10').waitFor()
})

test('opened on another device, the paper leaves the screen though a notice stands on it', async ({ open, site }) => {
  const page = await open(`/activity/basic/exam/${site.company.exams.safety.id}`, { as: 'fanglei', phone: 'android' })
  await start(page)
  // The notice must be on the screen first, since this is about closing the paper underneath it.
  await page.getByRole('dialog').waitFor()
  const { id } = site.company.members.find(({ name }) => name === 'fanglei')!
  // The paper may not listen yet.
  await expect
    .poll(async () => {
      site.emit('/regular-exam', 'message', { type: 1022 }, id)
      // This button belongs to the exam's own page, so finding it means that the paper has been
      // left while its attempt is still open.
      return page.getByRole('button', { name: '继续考试' }).count()
    })
    .toBe(1)
  // The notice has to go along with the paper, or it would lie over the page that follows.
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
})
