import { screenshot, test } from '~/local/walk/walk'
import { makeCoachBook } from './coach/site/coachBook'
import { makePracticeBook } from './practice/site/practiceBook'

test.for([
  ['zh_cn', 375],
  ['en', 320],
] as const)('look %s %i', { timeout: 300_000 }, async ([lang, width], { open, site }) => {
  const { tasks, attempts } = site.state('practice', makePracticeBook)
  const coach = site.state('coachBook', makeCoachBook)
  const own = attempts[attempts.length - 1]!
  const { name: as } = site.company.members.find((member) => member.id === own.memberId)!
  const paths: Record<string, string> = {
    home: '/aigc',
    skillsExperts: '/aigc?view=6',
    creation: '/aigc?view=5',
    search: '/aigc?view=11',
    tutor: '/aigc?view=2',
    exam: '/aigc?view=4',
    practice: '/ai/practice',
    plist: '/aigc/practice/list?type=1',
    precord: '/aigc/practice/record',
    ptask: `/aigc/task/detail/${tasks[2]!.id}`,
    prank: `/aigc/task/rank/${tasks[0]!.id}`,
    panalyze: `/aigc/analyze/${own.id}`,
    pqanalyze: `/aigc/question/analyze/${own.answers[0]!.id}?answerIndex=0`,
    preview: `/aigc/review/voice/${own.id}?taskId=${own.task.id}`,
    coach: '/ai/coach',
    cdetail: `/ai/coach/detail/${coach.projects[0]!.id}`,
  }
  const page = await open('/aigc', { as, phone: 'android', lang, width })
  for (const [name, path] of Object.entries(paths)) {
    await page.evaluate((to) => void (location.hash = to), path)
    await page.waitForTimeout(1800)
    await screenshot(page, `look-${lang}-${name}`)
  }
})
