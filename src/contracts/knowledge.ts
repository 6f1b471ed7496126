import type { UploadedFile } from './media'

/** 0 video, 1 sound, 2 Word, 3 PDF, 4 Excel, 5 PowerPoint, 6 e-book, 7 text, 8 other, 9 H5 package, 10 picture, 11 a package that the app can't open. */
export type KnowledgeFileType = number

export interface KnowledgeCategory {
  id: string
  name: string
  /** Null on top. */
  parentId: string | null
}

/** An item of the knowledge base. */
export interface KnowledgeInfo {
  id: string
  name: string
  type: KnowledgeFileType
  /** The stored file. */
  resourceId: string
  resourceType?: number
  /** 1: approved. */
  auditStatus?: number
  fileType?: number
  cover?: string
  description?: string
  uploadMemberId?: string
  uploadMember?: { fullName: string }
  /** Points that a download costs; 0 or missing: none. */
  integral?: number
  collectionMemberCount?: number
  downloadMemberCount?: number
  browseCount?: number
  avgScore?: number
  /** Views in the period of the hot list. */
  dataTotal?: number
  /** 0: everybody, 1: the organisation of who uploaded it. */
  shareScope?: number
  range?: number
  knowledgeCategory?: { id: string; name: string } | null
}

/** Which item, and where from: `type` 10 with `sourceId` from a branch home, else 1. */
export interface KnowledgeQuestion {
  id: string
  type?: number | string
  sourceId?: string
  homeConfigId?: string
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Makes an uploaded file the resource of a new piece of knowledge; what was typed for another one is gone. */
    SET_NEW_KNOWLEDGE_RESOURCE: (file: UploadedFile) => Promise<void>
    getKnowledgeInfo: (item: KnowledgeQuestion) => Promise<KnowledgeInfo>
    /** `success`: the member has downloaded the item before, and pays no points again. */
    getJudgeDownload: (knowledgeId: string) => Promise<{ success: boolean }>
    /** Counts a download, and takes the points that it costs. */
    setKnowledgeDownCount: (knowledgeId: string) => Promise<void>
  }
}
