import { visitsOf } from '@/pages/home/site/visits'
import { aboutOf, makeLiveBook } from '@/pages/live/site/liveBook'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { fromNow, makeId, type Member, refuse, say, type SiteCall } from '~/local/site/types'

const DAY = 86_400_000
const HOUR = 3_600_000
const MINUTE = 60_000
const [FACE, LIVE, IN_CLASS] = [1, 2, 3]

/** Something that a lecturer teaches or has taught. Money and satisfaction in hundredths. */
export interface Lesson {
  id: string
  businessName: string
  businessType: number
  classId?: string
  className?: string
  classroomAddress?: string
  startTime: number
  endTime: number
  minutes: number
  joinNumber: number
  cost: number
  satisfaction: number
}

export const isThisYear = (time: number): boolean => new Date(time).getFullYear() === new Date().getFullYear()

/** Whoever has lost the role is refused. */
export function teaches<T extends Pick<SiteCall, 'member'>>(call: T): T {
  if (!call.member.roles.includes('lecturer'))
    refuse(30160, say('只有讲师可以查看授课记录', 'Only lecturers can see what they taught'))
  return call
}
/** Whom a request is about. The page designer and blocks that stand alone show the first lecturer to everybody else. */
export const lecturerOf = ({ company, member, query }: SiteCall): Member =>
  company.members.find(
    ({ id, lecturerId }) =>
      id === query.memberId || (lecturerId && lecturerId === (query.lecturerId ?? query.lectureId)),
  ) ?? (member.lecturerId ? member : company.members.find(({ lecturerId }) => lecturerId)!)

const LESSONS = 26
const EVERY = 23
const LENGTHS = [90, 120, 45, 180]

/** Lessons in the classroom every three weeks, back into last year and on into next month; and the live classes of this app. */
export function lessonsOf(call: SiteCall, lecturer: Member): Lesson[] {
  const { company, state } = call
  const [courses, classes] = [Object.values(company.courses), Object.values(company.classes)]
  const place = company.members.filter(({ lecturerId }) => lecturerId).findIndex(({ id }) => id === lecturer.id)
  if (place < 0) return []
  const inClasses = Array.from({ length: LESSONS }, (_, n): Lesson => {
    const isInClass = n % 3 > 0
    const minutes = LENGTHS[(n + place) % LENGTHS.length]!
    // The first is just being held, and one is to come.
    const startTime = Math.round(Date.now() / HOUR) * HOUR - (n === 1 ? -27 * HOUR : n * EVERY * DAY + HOUR / 2)
    const owner = classes[(n + place) % classes.length]!
    return {
      id: makeId(`lesson ${lecturer.name}`, n),
      businessName: courses[(n * 3 + place) % courses.length]!.name,
      businessType: isInClass ? IN_CLASS : FACE,
      classId: owner.id,
      className: owner.name,
      classroomAddress: say('培训楼 302', 'Training building, room 302'),
      startTime,
      endTime: startTime + minutes * MINUTE,
      minutes,
      joinNumber: 18 + ((n * 7) % 15),
      cost: minutes * 100,
      satisfaction: 9_100 + ((n * 137 + place * 50) % 800),
    }
  })
  const rooms = state('live rooms', makeLiveBook)
  const lives = Object.values(company.liveClasses).flatMap(({ id }, n): Lesson[] => {
    const room = rooms.get(id)
    if (!room || n % 2 === place % 2) return []
    return [
      {
        id,
        businessName: aboutOf(company, room).name,
        businessType: LIVE,
        startTime: room.startTime,
        endTime: room.startTime + room.minutes * MINUTE,
        minutes: room.minutes,
        joinNumber: (room.visitors ?? 0) + new Set(room.here.values()).size,
        cost: 0,
        satisfaction: 0,
      },
    ]
  })
  return [...lives, ...inClasses].sort((a, b) => b.startTime - a.startTime)
}

/** Which lessons stand behind a figure, by its type; online courses are another list. */
const BEHIND: Record<number, (lesson: Lesson) => boolean> = {
  1: () => true,
  2: () => true,
  3: ({ cost }) => cost > 0,
  4: ({ satisfaction }) => satisfaction > 0,
  5: ({ businessType }) => businessType !== LIVE,
  6: ({ businessType }) => businessType === LIVE,
}
export const taught = (call: SiteCall, type: number, isYear: boolean): Lesson[] =>
  lessonsOf(call, lecturerOf(call))
    .filter(({ startTime }) => startTime < Date.now() && (!isYear || isThisYear(startTime)))
    .filter(BEHIND[type] ?? (() => false))

interface Collected {
  businessId: string
  memberId: string
}
/** The online courses, with what members did there before this app and in it. */
export function onlineCourses({ company, state }: SiteCall) {
  const study = state('study', makeStudyBook)
  const collected = state('collected', () => [] as Collected[])
  const ratings = state('ratings', () => ({}) as Record<string, Record<string, number>>)
  return Object.values(company.courses).map(({ id, name, cover }, n) => {
    const sections = new Set(
      study.courses
        .find((course) => course.id === id)
        ?.courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections.map((section) => section.id)),
    )
    const learners = new Set(study.logs.flatMap((log) => (sections.has(log.sectionId) ? log.memberId : [])))
    const own = Object.values(ratings[id] ?? {})
    const [rated, average] = [12 + n, 90 - n * 4]
    return {
      id,
      name,
      coverPath: cover,
      // Ratings of this app go up to 10, the average up to 100.
      avgScore: Math.round((rated * average + own.reduce((sum, score) => sum + score * 10, 0)) / (rated + own.length)),
      scoreMemberCount: rated + own.length,
      visits: visitsOf(n),
      studyCount: 210 - n * 13 + learners.size,
      collectionCount: 48 - n * 4 + collected.filter(({ businessId }) => businessId === id).length,
      shelveTime: fromNow(-(12 + n * 70) * DAY),
    }
  })
}

const sum = (lessons: Lesson[], field: 'minutes' | 'cost' | 'satisfaction') =>
  lessons.reduce((total, lesson) => total + lesson[field], 0)
/** The figures of the panel; each is counted from the list that it opens. */
export function lecturerSummary(call: SiteCall) {
  const of = (isYear: boolean) => {
    const list = (type: number) => taught(call, type, isYear)
    const rated = list(4)
    return [
      sum(list(1), 'minutes'),
      list(2).length,
      sum(list(3), 'cost'),
      rated.length && Math.round(sum(rated, 'satisfaction') / rated.length),
      list(5).length,
      list(6).length,
      onlineCourses(call).filter(({ shelveTime }) => !isYear || isThisYear(shelveTime)).length,
    ]
  }
  const NAMES = ['teachingTime', 'teachingNum', 'teachingCost', 'satisfaction', 'teachingFace', 'gensee', 'course']
  return Object.fromEntries(
    [of(false), of(true)].flatMap((figures, isYear) =>
      figures.map((figure, n) => [`${NAMES[n]}${isYear ? 'YearTotal' : 'Total'}`, figure]),
    ),
  )
}

/** What lecturers have written about themselves in this app. */
export const makeIntroductions = () => new Map<string, { plain: string; rich: string }>()
export function introductionOf({ state }: SiteCall, memberId: string): { plain: string; rich: string } {
  const rich = say(
    '<p>从事现场管理十二年，<strong>精益生产</strong>内训师。</p>',
    '<p>Twelve years on the shop floor, teaches <strong>lean production</strong>.</p>',
  )
  return (
    state('lecturer introductions', makeIntroductions).get(memberId) ?? { plain: rich.replace(/<[^>]+>/g, ''), rich }
  )
}
