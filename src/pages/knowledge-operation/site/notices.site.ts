/*
 * Lists and shows the notices of a community and lets those who manage it write, pin, change and
 * remove them. Readers get copies made by record, without the author's id and the requestId.
 * Changes reach the stored notice, or its community's list, through managed. Creating and editing
 * share formOf, so both accept the same forms.
 */
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { communitiesOf, type Notice } from './communityBook'

const root = 'api/v1/knowledge-operation/knowledge-circle/note'

const record = ({ company }: SiteCall, { memberId, requestId: _, ...notice }: Notice) => ({
  ...notice,
  title: notice.title,
  noticeContent: notice.noticeContent,
  member: { fullName: company.members.find(({ id }) => id === memberId)!.fullName },
})
/** The notice, for whoever looks after its community; what the request says of the community counts for nothing. */
function managed(call: SiteCall, id = '') {
  const { ofNotice, asManager } = communitiesOf(call)
  const community = asManager(ofNotice(id).id, call.member.id)
  return { community, notice: community.notices.find((one) => one.id === id)! }
}
/**
 * Just these three fields are taken from the body, so an edit can't touch a notice's id, time or
 * pin. A title of spaces counts as missing, and a noticeType other than '1' becomes 0.
 */
function formOf({ body }: SiteCall) {
  const { title = '', noticeType, noticeContent = '' } = body as Record<string, string>
  if (!title.trim() || !noticeContent) refuse(700426, say('请填写标题和内容', 'Title and text are missing'))
  return { title: title.trim(), noticeContent, noticeType: noticeType === '1' ? (1 as const) : (0 as const) }
}

export default {
  [`GET ${root}/pages`]: (call) => {
    const { notices } = communitiesOf(call).communityOf(call.query.id)
    const word = (call.query.title ?? '').trim().toLowerCase()
    // A notice pinned last week stands above today's unpinned one. filter has made a new array, so
    // sorting leaves the stored order alone.
    const found = notices
      .filter(({ title }) => title.toLowerCase().includes(word))
      .sort((a, b) => b.topStatus - a.topStatus || b.publishTime - a.publishTime)
    return page(
      found.map((one) => record(call, one)),
      call.query,
    )
  },
  [`GET ${root}/detail/:id`]: (call) => {
    const { notices } = communitiesOf(call).ofNotice(call.params.id)
    const { id: _, ...told } = record(
      call,
      notices.find(({ id }) => id === call.params.id)!,
    )
    return told
  },
  [`POST ${root}`]: (call) => {
    const { asManager, newId } = communitiesOf(call)
    const { notices } = asManager(call.body.knowledgeId, call.member.id)
    const { requestId } = call.body as Record<string, string>
    const before = requestId && notices.find((one) => one.requestId === requestId)
    // A repeated requestId updates the notice made before and keeps its id, time and pin. void
    // keeps the answer empty, as after a first creation.
    if (before) return void Object.assign(before, formOf(call))
    notices.unshift({
      ...formOf(call),
      id: newId('new notice'),
      publishTime: Date.now(),
      topStatus: 0,
      memberId: call.member.id,
      requestId,
    })
  },
  [`PUT ${root}/overhead/:id`]: (call) => {
    managed(call, call.params.id).notice.topStatus = call.body.type === '1' ? 1 : 0
    return true
  },
  [`PUT ${root}/:id`]: (call) => {
    // managed is evaluated first, so the caller's right is settled before the form is judged.
    Object.assign(managed(call, call.params.id).notice, formOf(call))
  },
  [`DELETE ${root}/:id`]: (call) => {
    const { community, notice } = managed(call, call.params.id)
    // The list is replaced, not cut in place, so the new array has to be set on the community
    // itself.
    community.notices = community.notices.filter((one) => one !== notice)
  },
} satisfies SiteAnswers
