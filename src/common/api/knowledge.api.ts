import { fullAddress, servicePath } from './paths'

/** Paths of the knowledge base, by which its pages ask themselves. */
export const knowledgeApiPaths = {
  knowledgeFrontList: servicePath('course-study/knowledge/front'),
  knowledgeFront: servicePath('course-study/knowledge/front'),
  knowledgeDetailInfo: servicePath('course-study/knowledge'),
  knowledgeAdd: servicePath('course-study/knowledge'),
  knowledgeTagIds: servicePath('course-study/businessTopic'),
  knowledgeTags: servicePath('system/topic/ids'),
  knowledgeResource: servicePath('human/file/find-by-ids'),
  askfile: fullAddress('course-study/file/safe'),
  askfileUrl: servicePath('human/file/down-encode'),
  knowledgefirst: servicePath('course-study/knowledge-category/front/first'),
  knowledgechildren: servicePath('course-study/knowledge-category/front/children'),
  systemCollectUrl: servicePath('system/collect'),
  knowledgeDownloadUrl: servicePath('course-study/knowledge/down'),
  knowledgeScoreUrl: servicePath('course-study/knowledge/score'),
  scoreUrl: servicePath('course-study/score'),
  judegKnowledgeDownload: servicePath('course-study/knowledge/is-member-downloaded'),
  /** Public page of an item; the query is appended. */
  shareKnowledgeDetailUrl: '/#/knowledgeDetail?',
}
