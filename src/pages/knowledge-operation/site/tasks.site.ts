/*
 * Answers the requests about a community's tasks, from drafting and publishing to enrolling and
 * handing in articles. Requests that name a task go through found, which looks up its community
 * and checks the member's rights; those for a whole community ask communitiesOf directly. Tasks
 * are changed in place: they begin as drafts with status 0, become visible to members at 1, and
 * take works only from members who have enrolled. Works hold article ids, which are looked up in
 * the knowledge book when listed.
 */
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { CommunityTask } from '../shared/knowledge.types'
import { articleRecord, openArticles } from './articleRecords'
import { communitiesOf, type Community, type Task } from './communityBook'
import { bookOf } from './knowledgeBook'
import { personRecord } from './members.site'

const root = 'api/v1/knowledge-operation/circle/assignment'

/**
 * isEnroll depends on who asks, so the same task gives different records to different members.
 * Enrolments and works go out as counts only.
 */
const record = ({ member }: SiteCall, task: Task): CommunityTask => ({
  id: task.id,
  title: task.title,
  assignmentContent: task.assignmentContent,
  createTime: task.createTime,
  status: task.status,
  isEnroll: task.enrolled.some(({ memberId }) => memberId === member.id) ? 1 : 0,
  enrollNum: task.enrolled.length,
  worksNum: task.works.length,
  worksMaxNum: task.worksMaxNum,
})
/** A task with its community, for its members; drafts are for those who look after it. */
function found(call: SiteCall, id = '', isManager = false) {
  const { ofTask, asMember, asManager } = communitiesOf(call)
  const own = ofTask(id)
  const task = own.tasks.find((one) => one.id === id)!
  // The right that is needed depends on the status too: reading a draft takes asManager, reading a
  // published task asMember. Requests that change a task pass isManager, since status 1 alone
  // would open it to each member.
  const community = (isManager || !task.status ? asManager : asMember)(own.id, call.member.id)
  return { community, task }
}
/** Whom the task names takes part from the beginning, as far as they belong to the community. */
function enroll(task: Task, { members }: Community, ids = ''): void {
  // Only adds: whoever is enrolled already keeps their entry and its time, so this can run again
  // on each edit. With "a,b,b", where a is enrolled and b is a member, b is added once; ids from
  // outside the community are skipped.
  for (const memberId of ids.split(','))
    if (members.some((one) => one.memberId === memberId) && !task.enrolled.some((one) => one.memberId === memberId))
      task.enrolled.push({ memberId, time: Date.now() })
}
function formOf({ body }: SiteCall) {
  const { title = '', assignmentContent = '', worksMaxNum } = body as Record<string, string>
  if (!title.trim() || !assignmentContent) refuse(700427, say('请填写标题和说明', 'Title and description are missing'))
  // "3" gives a limit of 3. A missing value, "0" or text that isn't a number gives null, which
  // submit-question treats as no limit.
  return { title: title.trim(), assignmentContent, worksMaxNum: Number(worksMaxNum) || null }
}
const paged = <Row, Made>(call: SiteCall, rows: Row[], make: (row: Row) => Made) => {
  const { items, recordCount } = page(rows, call.query)
  return { items: items.map(make), recordCount }
}
const ownWorks = ({ works }: Task, { member }: SiteCall) => works.filter(({ memberId }) => memberId === member.id)

export default {
  [`GET ${root}/further/pages`]: (call) => {
    // No manager's right is asked for here, so drafts have to be filtered out below.
    const community = communitiesOf(call).communityOf(call.query.id)
    return paged(
      call,
      community.tasks.filter(({ status }) => status === 1),
      (one) => record(call, one),
    )
  },
  [`GET ${root}/pages`]: (call) => {
    const community = communitiesOf(call).asManager(call.query.id, call.member.id)
    // Without a title the word is blank, which each title includes, so the whole list comes back,
    // drafts too.
    const word = (call.query.title ?? '').trim().toLowerCase()
    return paged(
      call,
      community.tasks.filter(({ title }) => title.toLowerCase().includes(word)),
      (one) => record(call, one),
    )
  },
  [`GET ${root}/detail/:id`]: (call) => {
    return record(call, found(call, call.params.id).task)
  },
  [`GET ${root}/hot-assignment`]: (call) => {
    const community = communitiesOf(call).asManager(call.query.knowledgeCircleId, call.member.id)
    // Sorts a copy, because the stored list keeps the newest task first and sort would reorder it.
    return [...community.tasks].sort((a, b) => b.works.length - a.works.length).map((one) => record(call, one))
  },
  'GET api/v1/knowledge-operation/question/circle/hot-question': (call) => {
    const { id } = communitiesOf(call).asManager(call.query.knowledgeCircleId, call.member.id)
    // filter makes a new array, so sorting leaves the book's order alone.
    return openArticles(call)
      .filter(({ communityIds }) => communityIds.includes(id))
      .sort((a, b) => b.readNum - a.readNum)
      .slice(0, 10)
      .map((one) => articleRecord(call, one))
  },

  [`POST ${root}`]: (call) => {
    const { asManager, newId } = communitiesOf(call)
    const community = asManager(call.body.knowledgeId, call.member.id)
    const { requestId } = call.body as Record<string, string>
    // Only a real requestId is searched for; otherwise two tasks made without one would be taken
    // for the same.
    const before = requestId && community.tasks.find((one) => one.requestId === requestId)
    // A repeated request corrects the task from the first try instead of adding a second. Its id,
    // status, enrolments and works stay.
    if (before) {
      Object.assign(before, formOf(call))
      enroll(before, community, call.body.memberIds)
      return record(call, before)
    }
    // formOf comes first and refuses an incomplete form before anything is added. The status stays
    // 0 until the publish request sets it.
    const task: Task = {
      ...formOf(call),
      id: newId('new task'),
      status: 0,
      createTime: Date.now(),
      enrolled: [],
      works: [],
      requestId,
    }
    enroll(task, community, call.body.memberIds)
    community.tasks.unshift(task)
    return record(call, task)
  },
  [`PUT ${root}/publish/:id`]: (call) => {
    found(call, call.params.id, true).task.status = 1
  },
  [`PUT ${root}/:id`]: (call) => {
    const { task, community } = found(call, call.params.id, true)
    Object.assign(task, formOf(call))
    // Someone left out of memberIds on an edit remains enrolled.
    enroll(task, community, call.body.memberIds)
  },
  [`DELETE ${root}/:id`]: (call) => {
    const { community, task } = found(call, call.params.id, true)
    // found returns the very object from the list, so comparing by identity is enough. The list is
    // replaced by a new array, so a reference to the old one would still hold the task.
    community.tasks = community.tasks.filter((one) => one !== task)
  },

  [`POST ${root}/enroll/:id`]: (call) => {
    const { enrolled } = found(call, call.params.id).task
    // Enrolling twice leaves one entry, so enrollNum counts people and not taps.
    if (!enrolled.some(({ memberId }) => memberId === call.member.id))
      enrolled.push({ memberId: call.member.id, time: Date.now() })
  },
  [`GET ${root}/upload-restriction`]: (call) => {
    const { task } = found(call, call.query.id)
    return { uploadedNum: ownWorks(task, call).length, worksMaxNum: task.worksMaxNum }
  },
  [`GET ${root}/enroll-member/pages`]: (call) =>
    paged(call, found(call, call.query.assignmentId).task.enrolled, ({ memberId }) => ({
      id: memberId,
      ...personRecord(call, memberId),
    })),
  [`GET ${root}/question/pages`]: (call) =>
    paged(call, found(call, call.query.id).task.works, ({ articleId }) =>
      articleRecord(call, bookOf(call).articleOf(articleId)),
    ),
  [`GET ${root}/enroll-question/pages`]: (call) => {
    // Offers open articles from all accounts the member belongs to, less those already handed in
    // for this task by whomever.
    const { works } = found(call, call.query.assignmentId).task
    const accounts = bookOf(call)
      .accountsOf(call.member.id)
      .map(({ id }) => id)
    return paged(
      call,
      openArticles(call).filter(
        ({ id, shareId }) => accounts.includes(shareId) && !works.some(({ articleId }) => articleId === id),
      ),
      (one) => articleRecord(call, one),
    )
  },
  [`POST ${root}/submit-question`]: (call) => {
    const { questionIds = '', assignmentId } = call.body as Record<string, string>
    const { task } = found(call, assignmentId)
    if (!task.enrolled.some(({ memberId }) => memberId === call.member.id))
      refuse(700428, say('请先报名', 'Please enrol first'))
    // Ids that are in the works already are dropped, so sending the same list again after a lost
    // answer adds nothing and still succeeds.
    const ids = questionIds.split(',').filter((id) => id && !task.works.some(({ articleId }) => articleId === id))
    // Called for its check, the result being unused. It runs for all ids before the works are
    // touched, so one foreign article stops the whole submission.
    for (const id of ids) bookOf(call).ownArticle(call.member.id, id)
    // All or nothing: with a limit of 3, two works handed in and two new ids, 4 is more than 3 and
    // none is added.
    if (ownWorks(task, call).length + ids.length > (task.worksMaxNum ?? Infinity)) return { success: false }
    task.works.unshift(...ids.map((articleId) => ({ articleId, memberId: call.member.id, time: Date.now() })))
    return { success: true }
  },
} satisfies SiteAnswers
