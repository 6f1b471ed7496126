/*
 * Holds the company's learning packages and works out how far a member is in each. makePackageBook
 * fills the list from SAMPLES, and packagesOf hands out that one list, which other code changes in
 * place. Progress isn't stored per member: ownPackage derives it on each call from the state of
 * the single items, and both receivedPackages and packageTasks build on it, so lists and tasks
 * agree. To ask for somebody else, a caller replaces member in the call.
 */
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import { picturePath } from '~/local/site/pictures'
import { stateOf } from '~/local/site/progress'
import { fromNow, bilingual, type Company, makeId, type Member, type SiteCall } from '~/local/site/types'
import type { LearningPackage, MemberLearningPackage, PackageFile, PackageItem } from '../packages/packages.api'
import type { GivenTask } from './team'

const HOUR = 3_600_000
const DAY = 24 * HOUR
/**
 * The status of a package itself; drafts and unpublished ones reach nobody but their owner.
 */
export const [DRAFT, UNPUBLISHED, PUBLISHED, CANCELLED] = [1, 2, 3, 4] as const
const [BY_SUPERVISOR, BY_SYSTEM] = [1, 5]
/**
 * Two different scales: WITHDRAWN is a pushStatus, which members see in place of CANCELLED, and
 * FINISHED is the finishStatus of a single item.
 */
const [WITHDRAWN, FINISHED] = [5, 2]
const [COURSE, SUBJECT, HOMEWORK] = [1, 2, 4]

/**
 * The stored form. owner, audience, done and notice are for the server side, and plainPackage and
 * ownPackage still carry them along, so whoever answers a request has to take them out.
 */
export interface KeptPackage {
  id: string
  /** Who put it together; "" the company. */
  owner: string
  name: string
  description: string
  coverPath: string
  status: number
  type: number
  createTime: number
  startTime?: number
  finishTime?: number
  pushObjects: PackageItem[]
  attachments: PackageFile[]
  /** Member ids. */
  audience: string[]
  /** So many of its things everybody had finished before this app. */
  done: number
  /** What its members were told. */
  notice?: string
}

type Words = readonly [zh: string, en: string]
/**
 * Only what differs from the usual: without a status the package is published, without days it has
 * no end, and without a type isOwn decides who pushed it.
 */
interface Sample {
  id: string
  words: Words
  status?: number
  /** Days that are left. */
  days?: number
  done?: number
  isOwn?: boolean
  type?: number
}
/**
 * The position counts: it picks the cover and the starting time. Reordering changes both.
 */
const SAMPLES: Sample[] = [
  { id: makeId('push', 0), words: ['班组长第一周', "A Team Leader's First Week"], days: 3, isOwn: true },
  { id: makeId('push', 1), words: ['质量月学习包', 'Quality Month'], days: 20, done: 2, isOwn: true },
  { id: makeId('push', 2), words: ['安全复训', 'Safety, Once More'], done: 4, isOwn: true },
  { id: makeId('push', 3), words: ['新设备上线', 'The New Machine'], status: UNPUBLISHED, isOwn: true },
  { id: makeId('push', 4), words: ['旧版入职包', 'The Old Welcome Package'], status: CANCELLED },
  // The list of tasks names these two.
  { id: makeId('task 8', 0), words: ['安全月学习包', 'Safety Month Package'], days: 6, done: 1 },
  {
    id: makeId('task 13', 0),
    words: ['周总监推荐：看懂质量数据', 'Picked by Your Director: Reading Quality Data'],
    days: 9,
    done: 2,
    type: BY_SUPERVISOR,
  },
]

/** The page of one, for whoever was sent it. */
export const packageLink = (id: string): string => `/center/director/learning-package-detail?id=${id}&type=2`

/**
 * One for each sample, in the same order. A further sample needs a further cover, since the lookup
 * is asserted to succeed.
 */
const covers = ['team', 'target', 'firstaid', 'lathe', 'suitcase', 'shield', 'chart']

/** All learning packages of the company: lists, tasks and figures ask here. Tests read it with `site.state('packages', makePackageBook)`. */
export function makePackageBook({ courses, subjects, members, files }: Company): KeptPackage[] {
  // Each sample gets these four in this order. The first two are required, and done counts from
  // the front, so done: 2 means both courses.
  const things = [
    [COURSE, courses.safety.id],
    [COURSE, courses.quality.id],
    [SUBJECT, subjects.foreman.id],
    [HOMEWORK, makeId('homework', 0)],
  ] as const
  const director = members.find(({ roles }) => roles.includes('director'))!
  return SAMPLES.map(({ id, words, status = PUBLISHED, days, done = 0, isOwn, type }, n): KeptPackage => {
    // Sample 0 began 4 days ago, sample 1 began 8 days ago, and so on. The end lies an hour short
    // of full days: 3 days give 71 hours, which ownPackage rounds up to 3 again.
    const begun = fromNow(-(n + 1) * 4 * DAY)
    return bilingual(
      {
        id,
        owner: isOwn ? director.id : '',
        coverPath: picturePath(covers[n]!),
        status,
        type: type ?? (isOwn ? BY_SUPERVISOR : BY_SYSTEM),
        createTime: begun - DAY,
        startTime: begun,
        finishTime: days && fromNow(days * DAY - HOUR),
        pushObjects: things.map(([businessType, businessId], at) => ({
          id: makeId(`content ${id}`, at),
          pushId: id,
          businessId,
          businessType,
          businessName: '',
          isRequired: at < 2 ? 1 : 0,
        })),
        attachments: [files.pdf, files.picture].map(({ id: attachmentId, filename }) => ({
          attachmentId,
          name: filename,
        })),
        audience: members.flatMap((member) => (member === director ? [] : member.id)).slice(0, 11),
        done,
      },
      {
        name: words,
        description: [
          '周总监为新任班组长挑选的内容：先看两门必修课，再完成作业，最后和师傅聊一聊您的改善点。',
          'Picked by Director Zhou for new team leaders: begin with the two courses, then do the homework and talk your ideas over with your master.',
        ],
      },
    )
  })
}
/** What the answers about packages need to know of a request. */
type Asked = Pick<SiteCall, 'company' | 'member' | 'state'>
/**
 * Callers add, remove and change packages directly in this list, so it must not be copied here.
 */
export const packagesOf = ({ state }: Pick<SiteCall, 'state'>): KeptPackage[] => state('packages', makePackageBook)

/** What belongs to the company is called as it is called there. */
function nameOf({ company, state }: Asked, { businessId, businessName }: PackageItem): string {
  // Looked up on each request and not stored, so a renamed course shows its present name. The
  // stored name serves only if nothing has the id.
  const things = [...Object.values(company.courses), ...Object.values(company.subjects)]
  const { homeworks } = state('homework', makeHomeworkBook)
  return [...things, ...homeworks].find(({ id }) => id === businessId)?.name ?? businessName
}

/** The package as its supervisor sees it: how far somebody is belongs to each member. */
export const plainPackage = (call: Asked, kept: KeptPackage): LearningPackage => ({
  ...kept,
  pushObjects: kept.pushObjects.map((item) => ({ ...item, businessName: nameOf(call, item) })),
})

type OwnPackage = LearningPackage & MemberLearningPackage
/** With how far the member who asks is in it. */
export function ownPackage(call: Asked, kept: KeptPackage): OwnPackage {
  // The first done items count as finished for everybody; the others depend on the member. With
  // done 1, item 0 is finished and items 1 to 3 ask stateOf.
  const pushObjects = kept.pushObjects.map((item, at) => ({
    ...item,
    businessName: nameOf(call, item),
    finishStatus: at < kept.done ? FINISHED : stateOf(call, call.member.id, item.businessId),
  }))
  const taskComplete = pushObjects.filter(({ finishStatus }) => finishStatus === FINISHED).length
  // Holds for an empty package as well, because 0 equals 0.
  const isAll = taskComplete === pushObjects.length
  // remainDays rounds up, so one hour left is still 1 day, and it is 0 or less once the time is
  // over. Without a finishTime it stays undefined. taskStatus is 3 with all items finished, 2 with
  // some begun, 1 with none.
  return {
    ...kept,
    pushId: kept.id,
    pushStatus: kept.status === CANCELLED ? WITHDRAWN : undefined,
    remainDays: kept.finishTime && Math.ceil((kept.finishTime - Date.now()) / DAY),
    pushObjects,
    totalTask: pushObjects.length,
    taskComplete,
    taskStatus: isAll ? 3 : pushObjects.some(({ finishStatus }) => finishStatus) ? 2 : 1,
  }
}
/** What the member who asks was sent, the newest first. */
export const receivedPackages = (call: Asked): OwnPackage[] =>
  packagesOf(call)
    .filter(
      ({ status, audience }) => (status === PUBLISHED || status === CANCELLED) && audience.includes(call.member.id),
    )
    .map((kept) => ownPackage(call, kept))

const PACKAGE_TASK = 8
/** Each member's packages as tasks. */
export function packageTasks(call: Asked): Map<string, GivenTask[]> {
  // Saves a search through all members for each name in each audience.
  const byId = new Map(call.company.members.map((member) => [member.id, member]))
  const tasks = new Map<string, GivenTask[]>()
  for (const kept of packagesOf(call).filter(({ status }) => status === PUBLISHED))
    for (const id of kept.audience) {
      const member: Member | undefined = byId.get(id)
      // An audience may hold the id of somebody the company doesn't have.
      if (!member) continue
      // The spread puts this member in place of the one who asks; otherwise everybody would get
      // the asker's progress.
      const { taskStatus, taskComplete = 0, totalTask = 0, remainDays } = ownPackage({ ...call, member }, kept)
      // Finished wins over late: status 3 stays after the end, and 4 means that time ran out
      // first. The rate is rounded down, so 2 of 3 gives 66 and 100 appears only when all is done;
      // with no items it is 0, without a division.
      const task = {
        businessId: kept.id,
        businessType: PACKAGE_TASK,
        name: kept.name,
        startTime: kept.startTime,
        endTime: kept.finishTime,
        status: taskStatus === 3 ? 3 : remainDays !== undefined && remainDays <= 0 ? 4 : 1,
        rate: totalTask && Math.floor((100 * taskComplete) / totalTask),
      }
      tasks.set(id, [...(tasks.get(id) ?? []), task])
    }
  // Members without a published package have no entry at all.
  return tasks
}
