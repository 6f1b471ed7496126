/*
 * Walks through practice in a browser as members meet it: whole dialogues spoken or typed, the
 * analysis and its picture, failures on the way, and attempts that the clock or the service ends.
 * The tests take the book of tasks and attempts from the site's state, change it directly where a
 * scene needs it, and read it again to see what was stored; the attempt begun last stands first in
 * it. Buttons are found by their Chinese names, so a changed text breaks a walk.
 */
import { readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Phone } from '~/local/phone/phone'
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { makeSpeechService } from '../site/speechService'
import { makePracticeBook } from './site/practiceBook'

/**
 * The whole name has to match, or a button that merely contains the words would be found too.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()

test('a dialogue from its first question to the analysis, written along by both speech services', async ({
  open,
  site,
}) => {
  const speech = site.state('speech', makeSpeechService).settings
  const { tasks, attempts } = site.state('practice', makePracticeBook)
  // The last words stand there twice because the second question is spoken twice: over a line that
  // breaks, then once more.
  speech.heard.push('先说风险。', '一共六步。', '一共六步。')
  const page = await open('/ai/practice', { as: 'linxia', phone: 'android' })
  await page.getByText(tasks[0]!.name).waitFor()
  await screenshot(page, 'practice-home')
  await page.getByText(tasks[0]!.name).tap()
  await page.getByText('时间限制').waitFor()
  await screenshot(page, 'practice-task')
  await tap(page, '开始练习')
  await page.getByText(tasks[0]!.questions[0]!.content).waitFor()
  await tap(page, '开始回答')
  // A second has to be on the timer first, so that there is something to send.
  await page.getByRole('timer').getByText('00:01').waitFor()
  await screenshot(page, 'practice-recording')
  await tap(page, '发送')
  await page.getByText('先说风险。').waitFor()
  // Storing the answer, a linking line where the task has one, and fetching the question all lie
  // in between, hence the longer wait.
  await page.getByText(tasks[0]!.questions[1]!.content).waitFor({ timeout: 20_000 })
  // The line breaks after "send": what was understood is there to be finished.
  speech.breaks = true
  await tap(page, '开始回答')
  await page.getByRole('timer').getByText('00:01').waitFor()
  await tap(page, '发送')
  await page.getByText('已保留您说的内容').waitFor()
  // Three of the five characters came through before the break.
  expect(await page.getByLabel('写下您的回答').inputValue()).toBe('一共六')
  await screenshot(page, 'practice-broken')
  // Closing hands nothing in, so the same question can be answered anew.
  await tap(page, '关闭')
  speech.breaks = false
  // From here the other speech service writes along.
  speech.type = 1
  await tap(page, '开始回答')
  await page.getByRole('timer').getByText('00:01').waitFor()
  await tap(page, '发送')
  await page.getByText('一共六步。').waitFor()
  await screenshot(page, 'practice-dialogue')
  // A second tap there doesn't leave what the first one has opened.
  const { x, y } = (await page.getByRole('button', { name: '查看结果', disabled: false }).boundingBox())!
  await tap(page, '查看结果')
  await page.getByRole('button', { name: '再练一次' }).waitFor()
  // A tap on the bare place, measured beforehand, because the analysis may already lie there.
  await page.touchscreen.tap(x + 20, y + 20)
  await page.getByText('总体评价').waitFor({ timeout: 20_000 })
  await screenshot(page, 'practice-analysis')
  // The broken answer has left no trace: one answer for each question.
  expect(attempts[0]!.answers.map(({ answer }) => answer)).toEqual(['先说风险。', '一共六步。'])
})

test('the analysis is kept as a picture, in the colours of the page', async ({ open, site }) => {
  // The last attempt in the book is opened as the member it belongs to.
  const { id, memberId } = site.state('practice', makePracticeBook).attempts.slice(-1)[0]!
  const { name: as } = site.company.members.find((member) => member.id === memberId)!
  const page = await open(`/aigc/analyze/${id}`, { as })
  await tap(page, '分享')
  const saved = page.waitForEvent('download')
  await tap(page, '保存图片')
  // The process number keeps runs side by side from overwriting each other's picture.
  const path = join(tmpdir(), `analysis-${process.pid}.png`)
  await (await saved).saveAs(path)
  const picture = await readFile(path)
  await rm(path)
  // The radar would come out black without its styles.
  const dark = await page.evaluate(async (bytes) => {
    // Bytes can't be handed to the page as they are, so they travel as base64 and the browser
    // itself decodes them.
    const bitmap = await createImageBitmap(await (await fetch(`data:image/png;base64,${bytes}`)).blob())
    const pen = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!
    pen.drawImage(bitmap, 0, 0)
    const { data } = pen.getImageData(0, 0, bitmap.width, bitmap.height)
    let count = 0
    // Four bytes make a pixel, and the fourth, its opacity, is left out. Nearly black is a sum
    // below 60: 20, 20 and 19 count, three times 20 doesn't. A fully transparent pixel reads as
    // zeros and counts as well.
    for (let at = 0; at < data.length; at += 4) if (data[at]! + data[at + 1]! + data[at + 2]! < 60) count++
    return count / (data.length / 4)
  }, picture.toString('base64'))
  expect(dark).toBeLessThan(0.02)
})

test('a refused microphone, a bad line and an app that ends: each answer counts once, and it goes on', async ({
  open,
  site,
}) => {
  const { tasks, attempts } = site.state('practice', makePracticeBook)
  const task = tasks[2]!
  const before = attempts.length
  // The last attempt, too, goes on after it was broken off.
  task.attempts = 1
  // A link to the dialogue itself uses up no attempt.
  const page = await open(`/aigc/practice/voice/${task.id}`, { as: 'linxia', phone: 'android' })
  // Without a tap on the task's own button the dialogue leads back to the task, where the one
  // attempt is still left.
  await page.getByText('剩余次数：1次').waitFor()
  await tap(page, '开始考试')
  // With the microphone refused, the answer is typed instead.
  const begin = async (text: string) => {
    await page.evaluate(() => void ((window as unknown as { phone: Phone }).phone.state.microphone = 1))
    await tap(page, '开始回答')
    await page.getByText('无法使用麦克风').waitFor()
    await page.getByLabel('写下您的回答').fill(text)
  }
  // Not sent, and the phone ends the app: it is sent when the member comes back.
  site.fail('POST api/v1/ai/sparring/task/answer/record', { status: 500 }, 1)
  await begin('路上辛苦了。')
  await tap(page, '发送')
  await page.getByText('回答没有发送成功').waitFor()
  await screenshot(page, 'practice-not-sent')
  // The kept run names the first question as unsent. Once that question is fetched again, its
  // answer goes out without a tap, and the second question follows.
  await page.reload()
  await page.getByText(task.questions[1]!.content).waitFor()
  // Stored, but the answer got lost: the second try counts no second time.
  site.fail('POST api/v1/ai/sparring/task/answer/record', 'lost', 1)
  // Closing the attempt fails once too, which is what the retry further down is for.
  site.fail('PUT api/v1/ai/sparring/task/record', { status: 500 }, 1)
  await begin('早十分钟出门。')
  await tap(page, '发送')
  // Confirming the message sends the same answer again.
  await tap(page, '确定')
  await page.getByText('练习还没有提交成功').waitFor()
  // Both answers are stored by now, so this only repeats the closing of the attempt.
  await tap(page, '重试')
  await page.getByRole('button', { name: '查看结果', disabled: false }).waitFor()
  // What is over doesn't begin anew with the page.
  await page.reload()
  await page.getByText('剩余次数：0次').waitFor()
  // Changing only the hash moves within the loaded app instead of loading it anew.
  await page.evaluate((to) => void (location.hash = to), `/aigc/analyze/${attempts[0]!.id}?taskId=${task.id}`)
  await page.getByText('总体评价').waitFor({ timeout: 20_000 })
  // Two reloads and three failures later it is still one attempt, with each answer in it once.
  expect(attempts.length).toBe(before + 1)
  expect(attempts[0]!.answers.map(({ answer }) => answer)).toEqual(['路上辛苦了。', '早十分钟出门。'])
  await tap(page, '再练一次')
  await page.getByText('剩余次数：0次').waitFor()
})

test('an attempt that the clock or the service ends leads back to its task', async ({ open, site }) => {
  const book = site.state('practice', makePracticeBook)
  const task = book.tasks[2]!
  const speech = site.state('speech', makeSpeechService).settings
  // Said in time, but the line broke: it counts when the time is up, and the next question follows.
  Object.assign(speech, { heard: ['路上辛苦了。'], breaks: true })
  // Eight seconds leave room to speak for one, lose the line and then let the time run out.
  Object.assign(task, { limitTime: 8, attempts: 3 })
  const timed = await open(`/aigc/task/detail/${task.id}`, { as: 'xuqing', phone: 'android' })
  await tap(timed, '开始考试')
  await tap(timed, '开始回答')
  await timed.getByRole('timer').getByText('00:01').waitFor()
  await tap(timed, '发送')
  await timed.getByText('已保留您说的内容').waitFor()
  // The clock hands in the words that were kept, and because there were some, the attempt isn't
  // ended.
  await timed.getByText(task.questions[1]!.content).waitFor({ timeout: 20_000 })
  expect(book.attempts[0]!.answers.map(({ answer }) => answer)).toEqual(['路上辛'])
  speech.breaks = false
  await timed.close()
  // This time nothing is said before the time is up, so the whole attempt ends.
  task.limitTime = 3
  const page = await open(`/aigc/task/detail/${task.id}`, { as: 'madong', phone: 'android' })
  await tap(page, '开始考试')
  await page.getByText('本题的作答时间已到').waitFor()
  await tap(page, '确定')
  // Three were allowed, and this member has begun one; the other member's attempt doesn't count
  // here.
  await page.getByText('剩余次数：2次').waitFor()
  // Zero means no clock, so that only the service can end the next attempt.
  task.limitTime = 0
  await tap(page, '开始考试')
  await page.getByText(task.questions[0]!.content).waitFor()
  // The page learns of this only when it sends its answer.
  book.ended.add(book.attempts[0]!.id)
  await tap(page, '开始回答')
  await page.getByRole('timer').getByText('00:01').waitFor()
  await tap(page, '发送')
  await page.getByText('本次练习已结束').waitFor()
  // Back closes the word, and leads there as well.
  await page.goBack()
  await page.getByText('剩余次数：1次').waitFor()
})

test('before a digital person; the dialogue brings up a further question, and can be seen again', async ({
  open,
  site,
}) => {
  const { tasks } = site.state('practice', makePracticeBook)
  const task = tasks[1]!
  const page = await open(`/aigc/task/detail/${task.id}`, { as: 'linxia', phone: 'ios' })
  await tap(page, '开始练习')
  // The second question isn't in the task's list: it is asked for 2.5 seconds after the answer,
  // and again ten seconds later if need be, which twenty seconds cover.
  for (const question of [task.questions[0]!, task.further!]) {
    await page.getByText(question.content).waitFor({ timeout: 20_000 })
    // The second tap falls where the answer is handed in a moment later.
    await page.getByRole('button', { name: '开始回答' }).dblclick({ delay: 90 })
    // A running timer shows that the second tap has sent nothing.
    await page.getByRole('timer').getByText('00:01').waitFor()
    await screenshot(page, 'practice-digital')
    await tap(page, '发送')
  }
  await tap(page, '查看结果')
  await page.getByText('总体评价').waitFor({ timeout: 20_000 })
  await tap(page, '对话回顾')
  await page.getByText(task.further!.content).waitFor()
  await page.getByRole('button', { name: task.further!.content }).tap()
  await page.getByText('查看解析').first().tap()
  await page.getByText('点评').waitFor()
  await screenshot(page, 'practice-review')
  await tap(page, '查看分析')
  await page.getByText('总体评价').waitFor()
})
