import { computed, reactive, ref, type Ref } from 'vue'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { byPage, useSteadyList } from '@/components/lists/steadyList'
import { getDiscussList, getDiscussShow, replyCommentStatusApi, submitDiscuss } from '../shared/article.api'
import { tellArticleChange } from '../shared/changes'
import type { Article, ArticleComment } from '../shared/knowledge.types'

const [COMMENT, REPLY] = [1, 2] as const

/** The comments on an article, in the list that the page refers to as "list", and the one that is being written. */
export function useComments(article: Ref<Article | undefined>, konwledgeId: () => string | undefined) {
  const id = () => article.value?.id ?? ''
  const { list, rows, getList } = useSteadyList<ArticleComment>(
    'list',
    byPage((paging) => getDiscussList({ questionId: id(), ...paging })),
  )
  /** What is written now answers this comment or reply. */
  const toReplayInfo = ref<ArticleComment>()
  /** Sent, but not yet approved: nobody else sees them. */
  const previews = ref<ArticleComment[]>([])
  const own = computed(() => previews.value.filter(({ discussType }) => discussType === COMMENT))

  /** A comment's own `discussId` names the whole discussion, that of a reply its comment. */
  const threadOf = ({ id: commentId, discussId }: ArticleComment) =>
    rows().find((row) => row.id === commentId || row.id === discussId)
  const count = (step: number) =>
    tellArticleChange(id(), { discuss: Math.max(0, (article.value?.discuss ?? 0) + step) })

  /** What was sent is there, whatever fails from here on: it must not look as if it had to be sent again. */
  async function showSent(sentId: string, to?: ArticleComment): Promise<void> {
    const isWaiting = await replyCommentStatusApi().then(
      ({ status }) => Number(status) === 1,
      () => false,
    )
    toast(t(isWaiting ? 'mrl.104578' : 'mrl.105071'), { duration: 1000 })
    if (!isWaiting) count(1)
    const thread = to && threadOf(to)
    try {
      if (!isWaiting && !to) return void list.value?.loadTop()
      const sent = reactive({ ...(await getDiscussShow(sentId)), preview: isWaiting })
      // It may have stood already, for its first answer got lost.
      if (thread) thread.replies = [sent, ...(thread.replies ?? []).filter(({ id: one }) => one !== sentId)]
      else previews.value.unshift(sent)
    } catch (failure) {
      console.warn('sent comment', failure)
      void list.value?.reload()
    }
  }
  async function send(content: string, from: object): Promise<void> {
    const { memberId = '', discussId = '' } = article.value ?? {}
    const to = toReplayInfo.value
    const about = to
      ? { discussType: REPLY, discussId: to.id, toMemberId: to.memberId }
      : { discussType: COMMENT, discussId, toMemberId: memberId }
    const community = konwledgeId()
    const { id: sentId } = await submitDiscuss(
      { questionId: id(), content, ...about, ...(community && { konwledgeId: community }) },
      from,
    )
    void showSent(sentId, to)
  }
  function forget(comment: ArticleComment): void {
    if (comment.preview) previews.value = previews.value.filter((one) => one.id !== comment.id)
    else count(-1 - (comment.replies?.length ?? 0))
    const thread = threadOf(comment)
    if (thread?.id === comment.id) list.value?.remove(thread)
    else if (thread) thread.replies = thread.replies?.filter((one) => one.id !== comment.id)
  }
  return { list, rows, getList, own, toReplayInfo, send, forget }
}
