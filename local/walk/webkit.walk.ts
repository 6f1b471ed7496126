/*
 * Drives the app in WebKit through one browser session, which signs in once and is shared by all
 * walks of the file. Each walk begins with `go`, which loads its page anew, so none depends on
 * where the one before ended. What a walk did is then checked on the page or in the state of the
 * local site. Where no WebKit is found the walks are skipped.
 */
import { findWebKit } from '~/tools/commands/machine.mjs'
import { LEAVES } from '~/packages/low-code/site/leaves'
import { LEAVE } from '~/packages/low-code/site/leaveIds'
import { makeRecords } from '~/packages/low-code/site/recordBook'
import { makePostBook } from '@/pages/ask/site/postBook'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { samplePassword } from '../site/people'
import { expect, test as base } from './walk'
import { startWebKit } from './webkit'

const test = base
  .extend('webkit', { scope: 'file' }, async ({ site }, { onCleanup }) => {
    // The cleanup is registered before the sign-in, so the processes end even when one of the next
    // steps fails.
    const webkit = await startWebKit(site)
    onCleanup(webkit.end)
    await webkit.go('/login')
    await webkit.type('[name=username]', 'linxia')
    await webkit.type('[name=password]', samplePassword)
    await webkit.tap('.agreement label')
    await webkit.tap('[type=submit]')
    // Waits for the home, since a walk that went elsewhere at once could cut off the sign-in.
    await webkit.see('.home-section', '课程')
    return webkit
  })
  .skipIf(!findWebKit())

test('WebKit: a course plays its video and shows its document', async ({ webkit, site }) => {
  await webkit.go(`/study/course/detail/${site.company.courses.safety.id}`)
  await webkit.tap('.prism-big-play-btn')
  // Debian's may stall a moment later, on an empty page too.
  await expect.poll(() => webkit.run(() => document.querySelector('video')?.currentTime)).toBeGreaterThan(0)
  await webkit.tap('button', '上锁挂牌检查表')
  await webkit.see('.page-view', '1 / 6')
  // Something is drawn on its first page.
  await expect
    .poll(() =>
      webkit.run(() => {
        const paper = document.querySelector('canvas')
        // While there is no canvas the list is empty, for which `some` gives false, and the poll
        // goes on.
        const { data } = paper?.getContext('2d')?.getImageData(0, 0, paper.width, paper.height) ?? { data: [] }
        return data.some((part, at) => at % 4 === 0 && part < 100)
      }),
    )
    .toBe(true)
})

test('WebKit: an exam is answered and handed in', async ({ webkit, site }) => {
  await webkit.go(`/activity/basic/exam/${site.company.exams.safety.id}`)
  await webkit.tap('button', '开始考试')
  await webkit.tap('[role=radio]', '上锁的人本人')
  await webkit.tap('button', '交卷')
  // The button on the page and the one that confirms bear the same word; the selector makes sure
  // that the dialog's is tapped.
  await webkit.tap('[role=dialog] button', '交卷')
  await webkit.see('[role=dialog]', '交卷成功')
  // Read from the site's own state, so it shows what arrived there and not just what the page
  // says.
  expect(site.state('exams', makeExamBook).attempts[0]!.answers.size).toBe(1)
})

test('WebKit: a question is written and published', async ({ webkit, site }) => {
  await webkit.go('/writeArticl/new/question')
  await webkit.type('textarea', '护目镜起雾怎么办？')
  await webkit.type('.ql-editor', '戴口罩的时候')
  await webkit.tap('button', '安全')
  await webkit.tap('button', '发布')
  await expect.poll(() => site.state('community', makePostBook).posts[0]!.content).toBe('<p>戴口罩的时候</p>')
})

test('WebKit: a low-code form is filled in and stored', async ({ webkit, site }) => {
  await webkit.go(`/paasrend/${LEAVE.form}`)
  await webkit.tap('label', '病假')
  // Each dialog is confirmed as it opens, without choosing a day.
  for (const name of ['开始日期', '结束日期']) {
    await webkit.tap(`[aria-label="${name}"] button`)
    await webkit.tap('[role=dialog] button', '确定')
  }
  await webkit.type('[aria-label="请假事由"] textarea', '复查膝盖')
  await webkit.tap('button', '提交')
  // The new record is looked for at the end of the list; as long as there is none, `?.` gives
  // undefined and the poll goes on.
  await expect.poll(() => site.state('lowCodeRecords', makeRecords).of(LEAVES).at(-1)?.reason).toBe('复查膝盖')
})
