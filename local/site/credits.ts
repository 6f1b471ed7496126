import { studiedCourses } from '@/pages/record/site/studied'
import { atHour } from './clock'
import type { Member } from './company'
import { finishedBefore, historyOf, isNewcomer } from './histories'
import { makeId } from './ids'
import { pointsEntries } from './points'
import { bilingual, say } from './texts'
import type { SiteCall } from './types'

type Asked = Pick<SiteCall, 'company' | 'member' | 'state'>

/** What points can be changed into, in the order of the kinds: their price, and how the keys begin that they are booked under. */
export const EXCHANGES = [
  { figure: 'credit', price: 20, begin: 'credits ', reason: ['兑换学分', 'Changed into credits'] },
  { figure: 'hour', price: 50, begin: 'hours ', reason: ['兑换学时', 'Changed into hours'] },
] as const

/** What a member got credits and class hours for. */
export interface Earning {
  id: string
  name: string
  type: string
  createTime: number
  credit: number
  hour: number
  /** "1" required, "2" elective, "0" others. */
  standard: string
  /** Of a course that was finished. */
  courseId?: string
}
type Words = readonly [zh: string, en: string]

const LESSONS: readonly Words[] = [
  ['一分钟看懂安全标识', 'Safety signs in a minute'],
  ['叉车通道的规矩', 'Rules of the forklift lane'],
  ['搬运重物先屈膝', 'Bend your knees first'],
  ['上锁前的三次确认', 'Three checks before the lock'],
  ['化学品标签怎么读', 'Reading chemical labels'],
  ['护耳器的正确佩戴', 'Wearing ear protection'],
  ['静电的小把戏', 'Tricks of static electricity'],
]
const MEETINGS: readonly { type: Words; name: Words; credit: number; hour: number; standard: string }[] = [
  { type: ['面授', 'Classroom'], name: ['5S 现场管理', '5S on the shop floor'], credit: 2, hour: 6, standard: '1' },
  { type: ['演练', 'Drill'], name: ['消防疏散演练', 'Fire drill'], credit: 1, hour: 2, standard: '1' },
  { type: ['讲座', 'Talk'], name: ['数字化工厂开放日', 'Digital factory open day'], credit: 1, hour: 3, standard: '2' },
  { type: ['外训', 'Outside'], name: ['红十字急救员培训', 'First aid course'], credit: 2, hour: 6, standard: '0' },
]
const WEEKS = 130
const SEASON = 13
/** Everybody leaves out a lesson now and then, some more often than others. */
const RHYTHMS = [4, 5, 3, 2]

/** What was earned outside courses before the site started: a short lesson most weeks, a meeting each season. */
const earlierEarnings = (member: Member, place: number): Earning[] =>
  Array.from({ length: WEEKS }, (_, week): Earning[] => {
    const id = makeId(`earned ${member.name}`, week)
    if (week % SEASON === (place + 3) % SEASON) {
      const { type, name, ...worth } = MEETINGS[(Math.floor(week / SEASON) + place) % MEETINGS.length]!
      return [bilingual({ ...worth, id, createTime: atHour(-week * 7 - 2, 17) }, { type, name })]
    }
    const rhythm = (week + place) % RHYTHMS[place % RHYTHMS.length]!
    if (!rhythm) return []
    return [
      bilingual(
        {
          id,
          createTime: atHour(-week * 7 - 1 - (place % 5), 8),
          credit: Number(rhythm === 1),
          hour: 0.5,
          standard: '1',
        },
        { type: ['微课', 'Short lesson'], name: LESSONS[(week + place) % LESSONS.length]! },
      ),
    ]
  }).flat()

/** All of it, newest first: credits and hours, wherever they are told, are sums of these. */
export function earningsOf(call: Asked, memberId: string): Earning[] {
  const member = call.company.members.find(({ id }) => id === memberId) ?? call.member
  const ofCourse = (courseId: string, name: string, createTime: number): Earning => ({
    id: `${memberId}-${courseId}`,
    name,
    type: say('课程', 'Course'),
    createTime,
    credit: 1,
    hour: 0.5,
    standard: '2',
    courseId,
  })
  const FINISHED = 2
  const before = isNewcomer(member) ? [] : finishedBefore(call.company)
  const place = call.company.members.indexOf(member)
  return [
    ...historyOf(call, 'earnings', memberId, earlierEarnings),
    ...before.map(({ id, name }, n) => ofCourse(id, name, atHour(-3 - place * 2 - n * 47, 20))),
    ...studiedCourses({ ...call, member })
      .filter(({ courseId, finishStatus }) => finishStatus === FINISHED && !before.some(({ id }) => id === courseId))
      .map(({ courseId, name, lastAccessTime }) => ofCourse(courseId, name, lastAccessTime)),
    ...EXCHANGES.flatMap(({ figure, price, begin }) =>
      pointsEntries(call, memberId)
        .filter(({ key }) => key.startsWith(begin))
        .map(({ id, score, reason, createTime }) => ({
          id,
          name: say(...reason),
          type: say('兑换', 'Exchange'),
          createTime,
          credit: 0,
          hour: 0,
          [figure]: -score / price,
          standard: '0',
        })),
    ),
  ].sort((a, b) => b.createTime - a.createTime)
}
export const earned = (call: Asked, memberId: string, figure: 'credit' | 'hour', since = 0): number =>
  earningsOf(call, memberId).reduce((sum, one) => sum + (one.createTime >= since ? one[figure] : 0), 0)
