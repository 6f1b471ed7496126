import type { KnowledgeInfo } from './knowledge'

/** An article of the knowledge-sharing feed. */
export interface FeedArticle {
  id: string
  /** 0 text, 1 sound or video, 2 file. */
  type?: number
  title?: string
  introduction?: string
  /** HTML. */
  content?: string
  coverPath?: string
  attachmentId?: string
  [field: string]: unknown
}

/** Query and answer of the lists that the homes show; the fields of a row are those of its own page. */
type HomeList = (
  query: Record<string, unknown>,
) => Promise<{ items: ({ id: string } & Record<string, unknown>)[]; recordCount: number }>

declare module '@/common/dispatch' {
  interface Actions {
    /** Loads an article for its page "/artical-detail/<id>", which shows it at once. */
    'knowledgeOperation/getArticleDetailData': (article: { id: string }) => Promise<FeedArticle>
    /** Whether the area is open to members, and shows communities (1). */
    shareAcountsHotApi: () => Promise<{ knowledgeOpenStatus?: number; knowledgeCircleShowSwitch?: number }>
    /** Sharers, articles and communities; the last one for guests. */
    getAllKnowledgeEnjoyList: HomeList
    getAllKnowledgeContentList: HomeList
    getAllKnowledgeCircleList: HomeList
    getAllKnowledgeCircleListGuest: HomeList
    /** Categories as a flat list; `parentId` null on top. */
    getKnowledgeCatalogue: (query: { state: 1 }) => Promise<{ id: string; name: string; parentId: string | null }[]>
    /** An item that the member has uploaded. */
    getMyKnowledgeInfoApi: (id: string) => Promise<KnowledgeInfo>
  }
}
