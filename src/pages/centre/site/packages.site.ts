/*
 * Answers the requests about learning packages for the supervisors who compose them and the
 * members who learn them. Each request for a single package passes through owned or received,
 * which decide whether the caller may have it, then through plainPackage or ownPackage for the
 * names and the progress, and through withoutMembers before a package leaves. Creating and
 * changing both end in store, which checks, writes and notifies in that order. The list of
 * packagesOf is shared with the tasks, so a change shows there too.
 */
import type { AudienceMember, LearningPackage, PackageItem, PackageLearner } from '../packages/packages.api'
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import { tell } from '~/local/site/tell'
import { makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import {
  CANCELLED,
  DRAFT,
  type KeptPackage,
  ownPackage,
  packagesOf,
  packageLink,
  plainPackage,
  PUBLISHED,
  receivedPackages,
} from './packageBook'
import { leads, teamOf } from './team'

/**
 * Serves for a missing package and for somebody else's alike, so the answer doesn't tell the two
 * apart.
 */
const gone = (): never => refuse(30117, say('学习包不存在或已撤回', 'There is no such package any more'))
/** Only whoever put it together sees and changes all of it. */
function owned(call: SiteCall, id = call.params.id): KeptPackage {
  // Returns the stored object itself, on which store writes and by which the DELETE answer finds
  // the place to cut.
  return packagesOf(leads(call)).find((kept) => kept.id === id && kept.owner === call.member.id) ?? gone()
}
/**
 * The status isn't looked at: a cancelled package still opens for its audience, and a draft for
 * its owner.
 */
function received(call: SiteCall, id: string): KeptPackage {
  const kept = packagesOf(call).find((one) => one.id === id) ?? gone()
  return kept.audience.includes(call.member.id) || kept.owner === call.member.id ? kept : gone()
}
/**
 * The type of detail doesn't show these fields, but the objects carry them, hence the cast. A new
 * field of KeptPackage that members shouldn't see has to be added here.
 */
function withoutMembers(detail: LearningPackage): LearningPackage {
  const { audience: _, owner: __, done: ___, notice: ____, ...shown } = detail as LearningPackage & Partial<KeptPackage>
  return shown
}
/** Asked for apart. */
const NO_PROGRESS = { taskStatus: undefined, taskComplete: undefined, totalTask: undefined, remainDays: undefined }
/**
 * The counterpart of NO_PROGRESS: what the basic answer leaves blank comes from here. pushStatus
 * is in both.
 */
const own = ({ taskStatus, taskComplete, totalTask, remainDays, pushStatus }: LearningPackage) => ({
  taskStatus,
  taskComplete,
  totalTask,
  remainDays,
  pushStatus,
})

/**
 * Open to anyone who may see the package, not to its owner alone. selectMemberId is left out of
 * the list.
 */
function learners(call: SiteCall): PackageLearner[] {
  const { pushId = '', selectMemberId, order } = call.query
  const kept = received(call, pushId)
  return call.company.members
    .filter(({ id }) => kept.audience.includes(id) && id !== selectMemberId)
    .map((member) => {
      // Worked out per learner, then sorted by finished items: counts of 1, 3 and 2 come as 3, 2,
      // 1, or as 1, 2, 3 with order '1'. Equal counts keep the order of the company's members.
      const { taskComplete, totalTask } = ownPackage({ ...call, member }, kept)
      const { id, fullName, headPortraitPath, organization, jobName } = member
      return {
        memberId: id,
        pushMember: { id, fullName, headPortraitPath, majoyPosition: { name: jobName } },
        organization,
        finishNum: taskComplete,
        allNum: totalTask,
      }
    })
    .sort((a, b) => (b.finishNum! - a.finishNum!) * (order === '1' ? -1 : 1))
}

/** Lists come as text, and none as nothing. */
const listOf = <T>(text: string | undefined): T[] => (text ? (JSON.parse(text) as T[]) : [])

/**
 * The supervisor writes one text, so both halves of each pair get the same.
 */
function tellAudience(call: SiteCall, kept: KeptPackage, memberIds: readonly string[]): void {
  const { id, name, notice = '' } = kept
  for (const memberId of memberIds) tell(call, memberId, 'address', '', [name, name], [notice, notice], packageLink(id))
}

/**
 * All refusals stand before Object.assign, so a refused change leaves the stored package as it
 * was.
 */
function store(call: SiteCall, kept: KeptPackage): void {
  const { body } = call
  const wasOut = kept.status === PUBLISHED
  // Publishing can't be taken back here: a package that is out stays out, whatever status is sent.
  const isOut = wasOut || Number(body.status) === PUBLISHED
  const items = listOf<PackageItem>(body.pushObjects)
  const joined = listOf<AudienceMember>(body.audienceItems).map(({ joinId }) => joinId)
  const team = new Set(teamOf(call).map(({ id }) => id))
  // An empty, missing or unreadable time becomes undefined, which means no end.
  const finishTime = Number(body.finishTime) || undefined
  if (kept.status === CANCELLED) refuse(30141, say('已取消的学习包不能修改', "A cancelled package can't be changed"))
  if (!body.name) refuse(30142, say('请填写学习包名称', 'The package needs a name'))
  // Whoever is already in the audience passes even after leaving the team; otherwise the
  // supervisor could no longer save the package.
  if (joined.some((id) => !team.has(id) && !kept.audience.includes(id)))
    refuse(30143, say('只能推送给您团队中的成员', 'Packages go to members of your team only'))
  // Drafts may be incomplete. To go out, a package needs at least one required item and one
  // member.
  if (isOut && (!items.some(({ isRequired }) => Number(isRequired)) || !joined.length))
    refuse(30144, say('学习包还没有内容或成员', 'The package has no content or no members yet'))
  // Checked only at the moment of publishing, so a package that is already out can still be edited
  // after its end.
  if (!wasOut && isOut && finishTime && finishTime <= Date.now())
    refuse(30145, say('完成时间必须晚于现在', 'The time to finish by has passed'))
  // Whoever was sent it keeps it.
  const audience = [...new Set([...(wasOut ? kept.audience : []), ...joined])]
  // Has to be taken before kept.audience is replaced. Published to A and B and saved with B and C,
  // the audience becomes A, B, C and only C is fresh. On first publishing everybody is.
  const fresh = audience.filter((id) => !wasOut || !kept.audience.includes(id))
  // startTime is set on first publishing and kept from then on. Undefined values are copied as
  // well, so leaving out the end or the notice removes the old one.
  Object.assign(kept, {
    name: body.name,
    description: body.description ?? '',
    coverPath: body.coverPath ?? '',
    finishTime,
    status: isOut ? PUBLISHED : Number(body.status) || DRAFT,
    startTime: kept.startTime ?? (isOut ? Date.now() : undefined),
    pushObjects: items.map((item, at) => ({
      ...item,
      id: makeId(`content ${kept.id}`, at),
      pushId: kept.id,
      isRequired: Number(item.isRequired),
    })),
    attachments: listOf(body.attachments),
    audience,
    notice: Number(body.isNotice) ? body.noticeContent || body.name : undefined,
  } satisfies Partial<KeptPackage>)
  // Runs after the write because tellAudience reads the new name and notice from kept.
  if (isOut && kept.notice) tellAudience(call, kept, fresh)
}

/** What was sent once more after its answer got lost, by the mark that it bears. */
const sentBefore = ({ state }: SiteCall) => state('sent packages', () => new Map<string, string>())
/**
 * The first sending creates and notes the id under its mark; a repeat gets the same id and, if
 * change is given, has its fields applied. The mark is set last, so a refused attempt can be
 * repeated. Without a requestId nothing is noted and each call creates.
 */
function createOnce(call: SiteCall, create: () => string, change?: (id: string) => void): { id: string } {
  const mark = `${call.member.id} ${call.body.requestId}`
  const known = sentBefore(call).get(mark)
  if (known) change?.(known)
  const id = known ?? create()
  if (call.body.requestId) sentBefore(call).set(mark, id)
  return { id }
}

/**
 * An empty name matches everything. selectIds are those already chosen, which are left out of the
 * offer.
 */
const choose = (call: SiteCall, kind: 'courses' | 'subjects') => {
  const { name = '', selectIds = '' } = leads(call).query
  return page(
    Object.values(call.company[kind])
      .filter((thing) => thing.name.includes(name) && !selectIds.split(',').includes(thing.id))
      .map((thing) => ({
        id: thing.id,
        name: thing.name,
        category: { name: say('安全与质量', 'Safety and quality') },
        subjectType: 0,
        organization: { name: call.company.name },
      })),
    call.query,
  )
}

/**
 * In the received list the id only numbers the row; pushId names the package. Cancelled packages
 * appear there only when no taskStatus is asked for.
 */
export default {
  'GET api/v1/human/learning-package/front/received': (call) =>
    page(
      receivedPackages(call)
        .filter(
          ({ status, taskStatus }) =>
            !call.query.taskStatus ||
            (status === PUBLISHED && call.query.taskStatus.split(',').includes(String(taskStatus))),
        )
        .map((kept, n) => ({ ...withoutMembers(kept), id: makeId('received package', n) })),
      call.query,
    ),
  'GET api/v1/course-study/study-push/front/page-record': (call) =>
    page(
      packagesOf(leads(call))
        .filter(({ owner }) => owner === call.member.id)
        .map((kept) => withoutMembers(plainPackage(call, kept))),
      call.query,
    ),
  'GET api/v1/course-study/study-push/front/:id': (call) => withoutMembers(plainPackage(call, owned(call))),
  'GET api/v1/course-study/study-push/front/basic/:id': (call) =>
    withoutMembers({ ...ownPackage(call, received(call, call.params.id!)), ...NO_PROGRESS }),
  'GET api/v1/course-study/study-push/front/find-task-progress': (call) => [
    own(ownPackage(call, received(call, call.query.businessIds!))),
  ],
  'GET api/v1/course-study/study-push/front/push-record': (call) => page(learners(call), call.query),
  'GET api/v1/history/study-push/front/push-record': ({ query }) => page([], query),
  'GET api/v1/course-study/study-push/front/push-record-obj': (call) => page(learners(call), call.query),
  'GET api/v1/course-study/audience/front/find-page-by-push-record': (call) => {
    // Only the owner may list the audience.
    const { audience, id } = owned(call, call.query.pushId)
    return page(
      call.company.members
        .filter((member) => audience.includes(member.id))
        .map((member): AudienceMember => ({
          id: `${id}-${member.id}`,
          joinId: member.id,
          joinName: member.fullName,
          joinType: '5',
          member: { organization: { name: member.organization.name } },
        })),
      call.query,
    )
  },

  'POST api/v1/course-study/study-push/front': (call) => {
    const create = () => {
      // A counter of its own, because packages can be deleted: an id taken from the length of the
      // list could come up twice.
      const numbers = call.state('package numbers', () => ({ last: 0 }))
      const kept: KeptPackage = {
        id: makeId('own push', ++numbers.last),
        owner: call.member.id,
        name: '',
        description: '',
        coverPath: '',
        status: DRAFT,
        type: 1,
        createTime: Date.now(),
        pushObjects: [],
        attachments: [],
        audience: [],
        done: 0,
      }
      // Has to come before the package joins the list, so that a refused one never shows up.
      store(call, kept)
      packagesOf(call).unshift(kept)
      return kept.id
    }
    // A repeat is stored as an edit. If the first sending published the package, its audience is
    // no longer fresh and isn't told twice.
    return createOnce(leads(call), create, (id) => store(call, owned(call, id)))
  },
  'PUT api/v1/course-study/study-push/front/:id': (call) => store(call, owned(call)),
  'DELETE api/v1/course-study/study-push/front/:id': (call) => {
    const book = packagesOf(call)
    // owned refuses before anything is cut, so indexOf finds the object and never gives -1, which
    // would remove the last package.
    book.splice(book.indexOf(owned(call)), 1)
  },
  'GET api/v1/course-study/course-info/front/select': (call) => choose(call, 'courses'),
  'GET api/v1/course-study/subject/front/select': (call) => choose(call, 'subjects'),
  'POST api/v1/course-study/study-task': (call) =>
    createOnce(leads(call), () => {
      // The same book in which nameOf looks, so a package can name the new homework at once. Ids
      // count on the length, so entries must not be removed from it.
      const { homeworks } = call.state('homework', makeHomeworkBook)
      const { name, description = '', attachments, auditMemberIds } = call.body
      const id = makeId('own homework', homeworks.length)
      homeworks.push({ id, name, description, attachments: listOf(attachments), auditorIds: [auditMemberIds] })
      return id
    }),
} satisfies SiteAnswers
