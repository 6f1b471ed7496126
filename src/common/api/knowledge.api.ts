import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { KnowledgeCategory, KnowledgeInfo, KnowledgeQuestion } from '@/contracts/knowledge'
import { fullAddress, idPath, servicePath } from './paths'
import { sysAPI } from './sysPaths'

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
const paths = knowledgeApiPaths
const itemPath = (id: string) => `${paths.knowledgeDetailInfo}/${idPath(id)}`

/** Opens an item: it counts as a look. */
export const getKnowledgeInfo = ({ id, ...params }: KnowledgeQuestion): Promise<KnowledgeInfo> =>
  http.get(itemPath(id), { params })
/** An item that the member has uploaded, approved or not. */
export const getMyKnowledgeInfoApi = (id: string): Promise<KnowledgeInfo> =>
  http.get(`${paths.knowledgeDetailInfo}/mine/${idPath(id)}`)

export interface KnowledgeListQuery {
  page: number
  pageSize: number
  categoryId: string
  type: string
  index: ''
  /** "0" newest, "1" most looked at, "2" best rated. */
  orderType: string
}
export const getKnowledgeList = (params: KnowledgeListQuery): Promise<ListPage<KnowledgeInfo>> =>
  http.get(paths.knowledgeFrontList, { params })
export const getKnowledgeFirstList = (): Promise<KnowledgeCategory[]> => http.get(paths.knowledgefirst)
/** All that stand below one, in one flat list. */
export const getKnowledgeChildren = (params: { parentId: string }): Promise<KnowledgeCategory[]> =>
  http.get(paths.knowledgechildren, { params })
/** All that members may file under, in one flat list; `parentId` null on top. */
export const getKnowledgeCatalogue = (): Promise<KnowledgeCategory[]> =>
  http.get(servicePath('course-study/knowledge-category/chooser'), { params: { state: 1 } })

/** Of ten points; nothing before the member has given any. */
export const getKnowledgeScore = (businessId: string): Promise<{ score?: number } | null> =>
  http.get(paths.scoreUrl, { params: { businessId, businessType: 0 } })
/** Answers with the new average. */
export const setKnowledgeScore = ({ id, score }: { id: string; score: number }): Promise<{ avg: number } | null> =>
  http.post(paths.knowledgeScoreUrl, { businessId: id, score, businessType: 0 })

export const getJudgeDownload = (id: string): Promise<{ success: boolean }> =>
  http.get(paths.judegKnowledgeDownload, { params: { id } })
/** Takes the points that the item costs; once from each member. */
export const setKnowledgeDownCount = (id: string): Promise<void> => http.post(paths.knowledgeDownloadUrl, { id })
/** Points that the member has. */
export const getGrade = (): Promise<{ totalScore?: number }> => http.get(sysAPI().integralGrade)

export interface KnowledgeForm {
  id?: string
  name: string
  categoryId: string
  topicIds: string
  description: string
  /** 0: everybody, 1: the member's own organisation. */
  shareScope: number
  /** Points that a download costs. */
  integral: number
  resourceId: string
  /** Path of a picture. */
  cover: string
  /** The branch home that it is added from. */
  homeConfigId?: string
}
/** `from`: the record that it is written in. Changed after a lost answer and sent again, it is still the same item. */
export const saveKnowledge = ({ id, ...form }: KnowledgeForm, from: object): Promise<KnowledgeInfo> =>
  id ? http.put(itemPath(id), form) : sendOnce(paths.knowledgeAdd, form, undefined, from)
/** Ids of the tags that an item bears. */
export const getKnowledgeTagIds = (businessId: string): Promise<{ topicId: string }[]> =>
  http.get(paths.knowledgeTagIds, { params: { businessId, businessType: 2 } })
export const getKnowledgeTags = (ids: string): Promise<{ id: string; name: string }[]> =>
  http.get(paths.knowledgeTags, { params: { ids } })
