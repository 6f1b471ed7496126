/*
 * Translates between the article form of the store and what the service takes and returns.
 * putWritten and putEdited lay a loaded article over the form, and draftOf and bodyOf build the
 * outgoing one from it. Both directions depend on a pair of fields: introduction keeps the markup
 * as loaded, description its plain words for editing, and draftOf compares the two to learn
 * whether the author changed anything.
 */
import { isBlank } from '@/common/html/isBlank'
import { plainText, tagToEscape } from '@/common/html/markupText'
import { xssFilter } from '@/common/html/xssFilter'
import type { useKnowledgeOperationStore } from '../shared/knowledgeOperation.store'
import type { ArticleBody, EditedArticle, KnowledgeArticleDraft, WrittenArticle } from './editor.api'

export type ArticleData = ReturnType<typeof useKnowledgeOperationStore>['articleData']

/** Whether anything would be lost with it. */
export const isEntered = (form: ArticleData): boolean =>
  Boolean(
    form.title.trim() ||
    form.description.trim() ||
    form.columnsItem.id ||
    form.coverImg.id ||
    form.videoCover.id ||
    form.uploadVideo.id ||
    form.tags.length ||
    !isBlank(form.content),
  )

/** The introduction in plain words, as the form shows it: computers write it with markup. */
const wordsOf = (introduction?: string): string => plainText(xssFilter(introduction, 'members'))

/**
 * Lists are flattened for sending: a tag with id 1 becomes [{"topicId":"1"}] as text, and
 * communities 11 and 12 become "11,12".
 */
export function draftOf(form: ArticleData, type: 0 | 1 = 0): KnowledgeArticleDraft {
  const { title, content, columnsItem, description, isPaid, sharer, tags, knowledgeCircleVOS } = form
  return {
    title: title.trim(),
    type,
    content,
    columnId: columnsItem.id ?? '',
    // Readers get it as markup; what nobody has changed keeps its own.
    introduction: description === wordsOf(form.introduction) ? form.introduction : tagToEscape(description.trim()),
    free: columnsItem.id && !isPaid ? 1 : 0,
    shareId: sharer.id ?? '',
    contentText: plainText(content),
    topics: JSON.stringify(tags.map(({ id }) => ({ topicId: id }))),
    knowledgeIds: knowledgeCircleVOS.map(({ id }) => id).join(),
  }
}
/**
 * The caller passes the cover's id, as it isn't read from the form here. For type 0 attachmentId
 * stays empty even if the form still holds a video.
 */
export const bodyOf = (form: ArticleData, type: 0 | 1, coverId = ''): ArticleBody => ({
  ...draftOf(form, type),
  coverId,
  attachmentId: (type && form.uploadVideo.id) || '',
})

/** Lays what the service holds over the form. */
export function putWritten(form: ArticleData, article: WrittenArticle): void {
  const {
    title,
    introduction = '',
    content = '',
    topics = [],
    knowledgeCircleVOS = [],
    columnId,
    columnTitle,
  } = article
  // Changes the form in place, so whoever holds it sees the new values; fields not named here,
  // such as sharer and covers, stay as they are. A missing isFree becomes NaN and so counts as
  // paid.
  Object.assign(form, {
    title: title ?? '',
    introduction,
    description: wordsOf(introduction),
    content,
    tags: topics.map(({ id, topicId, name, topicName }) => ({ id: (id ?? topicId)!, name: (name ?? topicName)! })),
    knowledgeCircleVOS: knowledgeCircleVOS.map(({ id, name }) => ({ id, name })),
    columnsItem: columnId ? { id: columnId, title: columnTitle } : {},
    isPaid: !Number(article.isFree),
  } satisfies Partial<ArticleData>)
}
export function putEdited(form: ArticleData, article: EditedArticle): void {
  putWritten(form, article)
  const { type, shareId, shareName, coverId, coverPath = '', attachmentId } = article
  form.sharer = { id: shareId, name: shareName }
  const cover = coverId ? { id: coverId, path: coverPath } : {}
  // The cover goes beside the video for type 1 or 2 and into coverImg for type 0. Without an
  // attachmentId an earlier uploadVideo is emptied.
  if (type) Object.assign(form, { videoCover: cover, uploadVideo: attachmentId ? { id: attachmentId } : {} })
  else form.coverImg = cover
}
