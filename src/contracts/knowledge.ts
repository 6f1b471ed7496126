import type { UploadedFile } from './media'

/** 0 video, 1 sound, 2 Word, 3 PDF, 4 Excel, 5 PowerPoint, 6 e-book, 7 text, 8 other, 9 H5 package, 10 picture, 11 a package that the app can't open. */
export type KnowledgeFileType = number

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
  shareScope?: unknown
  range?: unknown
  knowledgeCategory?: { id: string; name: string }
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Makes an uploaded file the resource of the knowledge that the member is about to add. */
    SET_NEW_KNOWLEDGE_RESOURCE: (file: UploadedFile) => Promise<void>
    getKnowledgeInfo: (item: {
      id: string
      type?: number | string
      sourceId?: string
      homeConfigId?: string
    }) => Promise<KnowledgeInfo>
    /** `success`: the member has downloaded the item before, and pays no points again. */
    getJudgeDownload: (knowledgeId: string) => Promise<{ success: boolean }>
    /** Counts a download. */
    setKnowledgeDownCount: (knowledgeId: string) => Promise<void>
  }
}
