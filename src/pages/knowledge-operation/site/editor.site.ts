/*
 * Answers the requests of an article editor: uploading files, keeping drafts, loading an article
 * for change, publishing and saving it. inputOf turns the text fields of a body into the
 * ArticleInput that the book stores; a draft skips that step, is kept as sent and is parsed when
 * it is read back. Rights hang on the sharer account, as ownAccount refuses a member outside an
 * approved one. Articles, columns and drafts all live in the book from bookOf.
 */
import files from '~/local/site/answers/files'
import { fileOf } from '~/local/site/store'
import { refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { checkWords } from './checkWords'
import { communitiesOf } from './communityBook'
import { bookOf, type ArticleInput } from './knowledgeBook'

const root = 'api/v1/knowledge-operation'
/**
 * Splitting an empty text gives one empty string, which the filter drops, so a missing field
 * becomes an empty list.
 */
const list = (text = '') => text.split(',').filter(Boolean)

/** To their authors topics go under these names. */
const topicsOf = ({ company }: SiteCall, ids: string[]) =>
  Object.values(company.topics)
    .filter(({ id }) => ids.includes(id))
    .map(({ id, name }) => ({ topicId: id, topicName: name }))
const communityNames = (call: SiteCall, ids: string[]) =>
  communitiesOf(call)
    .communities.filter(({ id }) => ids.includes(id))
    .map(({ id, name }) => ({ id, name }))
/**
 * Unlike the book's columnOf this doesn't refuse: without a matching column it yields an empty
 * object, and spreading that adds no column fields to the answer.
 */
const columnOf = (call: SiteCall, columnId = '') => {
  const column = bookOf(call).columns.find(({ id }) => id === columnId)
  return column ? { columnId, columnTitle: column.title } : {}
}
const topicIds = (text = '[]') => (JSON.parse(text) as { topicId: string }[]).map(({ topicId }) => topicId)

/** What an author sends, checked: nobody publishes under another's account, column, community or file. */
function inputOf(call: SiteCall): ArticleInput {
  const { title = '', content = '', introduction = '', type, shareId = '', columnId = '', free, ...rest } = call.body
  const { coverId = '', attachmentId = '', topics, knowledgeIds } = rest as Record<string, string>
  if (!title.trim()) refuse(700460, say('请填写标题', 'A title is missing'))
  checkWords(title + introduction + content)
  const account = bookOf(call).ownAccount(call.member.id, shareId)
  // The column must belong to the very account that publishes. A member of two accounts can't put
  // an article of one into a column of the other.
  if (columnId && bookOf(call).columnOf(columnId).accountId !== account.id)
    refuse(403, say('这不是您的专栏', "This column isn't yours"), 403)
  for (const id of list(knowledgeIds)) communitiesOf(call).communityOf(id)
  if (type === '1') fileOf(call, attachmentId)
  return {
    type: type === '1' ? 1 : 0,
    title: title.trim(),
    introduction,
    content,
    coverId,
    coverPath: coverId ? fileOf(call, coverId).path : '',
    attachmentId,
    shareId,
    columnId,
    isFree: free === '1',
    topicIds: topicIds(topics),
    communityIds: list(knowledgeIds),
  }
}

/**
 * The member's id comes first and ends with a space, because the removal of drafts matches on that
 * prefix.
 */
const draftKey = (call: SiteCall, shareId = '') =>
  `${call.member.id} ${bookOf(call).ownAccount(call.member.id, shareId).id}`

export default {
  /** Pieces of a video all bear the flag 1; only the last one closes the file. */
  'POST api/v1/tools-center/file-cloud/upload': (call) => {
    const { flag, fileOrder, partCount } = call.body ?? {}
    // With partCount 3, pieces 1 and 2 go on with flag 0, while 3 < 3 fails and the last keeps its
    // flag 1. A missing number becomes NaN, so the call passes unchanged.
    const isPiece = flag === '1' && Number(fileOrder) < Number(partCount)
    return files['POST api/v1/tools-center/file-cloud/upload'](
      isPiece ? { ...call, body: { ...call.body, flag: '0' } } : call,
    )
  },

  [`GET ${root}/question/draft-info`]: (call) => {
    const draft = bookOf(call).drafts.get(draftKey(call, call.query.shareId))
    if (!draft) return null
    return {
      id: draft.id,
      title: draft.title,
      introduction: draft.introduction,
      content: draft.content,
      topics: topicsOf(call, topicIds(draft.topics)),
      knowledgeCircleVOS: communityNames(call, list(draft.knowledgeIds)),
      ...columnOf(call, draft.columnId),
      isFree: Number(draft.free),
    }
  },
  [`POST ${root}/question/draft`]: (call) => {
    const key = draftKey(call, call.body.shareId)
    const { drafts } = bookOf(call)
    // Saving again replaces the fields but keeps the first id. The id stands after the spread so
    // that one in the body can't take its place.
    drafts.set(key, { ...call.body, id: drafts.get(key)?.id ?? communitiesOf(call).newId('article draft') })
  },
  [`DELETE ${root}/question/draft/remove/:id`]: (call) => {
    const { drafts } = bookOf(call)
    // The id of somebody else's draft finds no key with this member's prefix, so nothing is
    // removed and nothing refused.
    for (const [key, { id }] of drafts)
      if (id === call.params.id && key.startsWith(`${call.member.id} `)) drafts.delete(key)
  },

  [`GET ${root}/question/edit/:id`]: (call) => {
    const { articles, accountOf } = bookOf(call)
    const article = articles.find(({ id }) => id === call.params.id)
    if (!article || !accountOf(article.shareId).memberIds.includes(call.member.id))
      return refuse(700408, say('您没有权限编辑这篇内容', 'You may not edit this'))
    const { title, introduction, content, coverId, coverPath, attachmentId } = article
    return {
      ...{ title, introduction, content, coverId, coverPath, attachmentId },
      // The fields are there, but empty.
      ...{ type: null, shareId: null, shareName: null },
      ...columnOf(call, article.columnId),
      isFree: Number(article.isFree),
      topics: topicsOf(call, article.topicIds),
      knowledgeCircleVOS: communityNames(call, article.communityIds),
    }
  },
  [`GET ${root}/question/video/:id`]: (call) => {
    const { id, path, size, filename, configId } = fileOf(call, call.params.id)
    return { id, path, size, filename, configId, translateFlag: 1 }
  },
  [`POST ${root}/question`]: (call) => {
    const { requestId } = call.body as Record<string, string>
    // inputOf runs before publish, so a refused body stores nothing. A repeated requestId
    // overwrites the earlier article and returns its id.
    return { id: bookOf(call).publish(call.member.id, inputOf(call), requestId).id }
  },
  [`PUT ${root}/question/:id`]: (call) => {
    const { save, ownArticle } = bookOf(call)
    const before = ownArticle(call.member.id, call.params.id!)
    // The input is complete: a field left out of the body replaces the old value with its default,
    // such as an empty introduction.
    const input = inputOf(call)
    save(call.member.id, before.id, input)
  },
  [`GET ${root}/special-column/mine`]: (call) => {
    const { ownAccount, columns } = bookOf(call)
    const { id } = ownAccount(call.member.id, call.query.shareId!)
    return columns.filter(({ accountId }) => accountId === id)
  },
} satisfies SiteAnswers
