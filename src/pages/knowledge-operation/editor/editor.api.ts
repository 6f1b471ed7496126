import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { Article, Topic } from '../shared/knowledge.types'
import type { ArticleVideo } from '../shared/knowledgeOperation.store'

const form = { encode: true }
const service = (path: string) => servicePath(`knowledge-operation/${path}`)
const one = (path: string, id: string) => service(`${path}/${idPath(id)}`)

/** What an author sends of a text article while it is being written. */
export interface KnowledgeArticleDraft {
  title: string
  type: 0 | 1
  content: string
  columnId: string
  introduction: string
  /** Whether everybody may read it though it stands in a column. */
  free: 0 | 1
  shareId: string
  contentText: string
  /** JSON text of a list of {`topicId`}. */
  topics: string
  /** Joined with ",". */
  knowledgeIds: string
}
/** The same with its cover and video; addresses that play hold somebody's token and stay here. */
export interface ArticleBody extends KnowledgeArticleDraft {
  coverId: string
  attachmentId: string
}
/** An article or a draft as the service gives it back to its author. */
export interface WrittenArticle extends Pick<Article, 'title' | 'introduction' | 'columnId' | 'columnTitle'> {
  id: string
  content?: string
  /** In one of two forms. */
  topics?: { id?: string; topicId?: string; name?: string; topicName?: string }[]
  knowledgeCircleVOS?: Topic[]
  isFree?: number | boolean
}
export interface EditedArticle extends WrittenArticle {
  type: 0 | 1 | 2
  shareId?: string
  shareName?: string
  coverId?: string
  coverPath?: string
  attachmentId?: string
  attachmentPath?: string
}

export const getQuestionDetail = (id: string): Promise<Partial<EditedArticle> & Pick<EditedArticle, 'title'>> =>
  http.get(one('question/edit', id))
/** `from`: what it is written in. Also with another cover, or changed while the first try was on its way, it is out once. */
export const publishArticle = (article: ArticleBody, from: object): Promise<unknown> =>
  sendOnce(service('question'), article, form, from)
export const updateArticle = (id: string, article: ArticleBody): Promise<unknown> =>
  http.put(one('question', id), article, form)
/** `translateFlag` 1: there is a form of it that every phone plays. */
export const getVideoInfo = (id: string): Promise<ArticleVideo & { translateFlag?: number }> =>
  http.get(one('question/video', id))

export interface OwnColumn {
  id: string
  title: string
  /** Hundredths; 0: free. */
  subscriptionPrice?: number
}
export const getOwnColumns = (params: { shareId: string }): Promise<OwnColumn[] | null> =>
  http.get(service('special-column/mine'), { params })
