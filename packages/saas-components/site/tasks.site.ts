import { makeId, open, page, say, type GuestCall, type SiteAnswers } from '~/local/site/types'

const HOUR = 3_600_000
const POSTS = [
  ['<p>夜班交接时，量具要不要重新点检？</p>', '<p>Do gauges need another check when the night shift takes over?</p>'],
  ['<div>周五的安全演练改到 3 号集合点。</div>', '<div>Friday’s drill meets at point 3 instead.</div>'],
  ['<p>谁有新版的换型视频？</p>', '<p>Does anybody have the new changeover video?</p>'],
  ['<p>食堂三楼开了轻食窗口，推荐。</p>', '<p>The canteen has a salad bar on the third floor. Try it.</p>'],
] satisfies [string, string][]
const posts = ({ company }: GuestCall) =>
  POSTS.map((text, n) => {
    const { fullName, headPortraitPath } = company.members[n]!
    return {
      id: makeId('post', n),
      content: say(...text),
      commentImage: n === 2 ? [{}] : [],
      topStatus: Number(n === 0),
      essenceStatus: Number(n === 1),
      avatarId: headPortraitPath,
      memberName: fullName,
      createTime: Date.now() - (n * 5 + 1) * HOUR,
      praiseCount: 24 - n * 5,
      commentCount: 9 - n * 2,
    }
  })

export default {
  'GET api/v1/aggregation/task/get-home-page-task-record': ({ company, query }) =>
    [
      { ...company.courses.safety, businessType: 101, status: 1 },
      { ...company.exams.safety, businessType: 201, status: 2 },
      { ...company.subjects.newcomer, businessType: 102, status: 1 },
      { ...company.surveys.needs, businessType: 300, status: 1 },
    ]
      .slice(0, Number(query.size) || 4)
      .map(({ id, name, businessType, status }) => ({ id, businessId: id, name, businessType, status })),
  'GET api/v1/system/comment/home-front': open((call) => page(posts(call), call.query)),
  'GET api/v1/system/forbidden': open(() => ({ value: '{"open":0,"modules":[]}' })),
} satisfies SiteAnswers
