import type { SharedArticle } from './ask'

/** What a page gives to the share sheet, and the sheet to the phone. */
export interface ShareMessage {
  title: string
  /** HTML is taken out. */
  description?: string
  /** Address or stored path of a picture. */
  thumb?: string
  url?: string
  /** The shared object. */
  id?: string
  /** 1 course, 2 subject, 3 knowledge, 4 live room, 5 community, 6 questionnaire, 7 live of the other service. */
  businessType?: number | ''
  /** The shared address. `type` is the container's web-page type: pages build a message only where its sharing is there. */
  media?: { type: unknown; webpageUrl: string }
  /** 0: a single chat, anything else: the timeline. */
  flag?: number
  platform?: 'wechat' | 'qq' | 'weibo' | ''
  mediaTagName?: string
  messageExt?: string
  messageAction?: string
}

/** A text for one channel: "weibo" for the microblog, "bar" for a post to the community. */
export interface ShareTemplate {
  code: string
  content: string
}

/** How a native reader collects the open knowledge item by itself. */
export interface CollectDescriptor {
  businessId: string
  /** "7": knowledge. */
  businessType: string
  collectName: string
  uploadMemberId?: string
  collectionMemberCount?: number
  /** File kind of the item. */
  fileType?: number
  collectUrl: string
  /** The member's collect record, or empty. */
  collectId: string
}

/** How a native reader reads and posts a score. */
export interface ScoreDescriptor {
  id: string
  type: 0
  businessType: 0
  getScoreUrl: string
  postScoreUrl: string
}

/** Lets the phone's own readers share, collect and score. */
export interface ReaderShareInfo {
  share: ShareMessage
  /** Texts of the channels, by code. */
  templates?: Record<string, ShareTemplate>
  collect?: CollectDescriptor
  score?: ScoreDescriptor
  [field: string]: unknown
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Picture and title with which WeChat shares the current page; nothing elsewhere. */
    wechatConfig: (card: { imgUrl: string; title: string }) => Promise<void>
    /** Served by the community: what its write page begins with. */
    SET_ARTICLE_ITEM: (article: SharedArticle) => Promise<void>
    /** Joins what a native reader needs to share, collect and score. */
    packageShareInfo: (parts: {
      message: ShareMessage
      templates: Record<string, ShareTemplate>
      collect?: CollectDescriptor
      score?: ScoreDescriptor
    }) => Promise<ReaderShareInfo>
  }
}
