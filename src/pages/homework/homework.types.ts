import type { AttachedFile } from '@/components/forms/UploaderH5/attachedFile'

export const PASSED = 2
export const IN_REVIEW = 5
export const RETURNED = 6

export interface WorkFile extends AttachedFile {
  attachmentId: string
  name: string
}

/** What a member hands in. */
export interface WorkAnswer {
  /** Markup. */
  content: string
  attachments: WorkFile[] | null
}

/** What a marker said last; it stays when the member hands in once more. */
export interface WorkAudit {
  isPassed: boolean
  /** Tenths of a point. */
  score?: number
  comments: string
  auditTime: number
  auditorName: string
}

/** A homework with the answer of one member. */
export interface WorkRecord {
  id: string
  name: string
  /** Markup. */
  description: string
  attachments: WorkFile[] | null
  member: { id: string; fullName: string; headPortraitPath: string; organizationName: string }
  /** The reader's own answer; else the reader marks it. */
  isOwn: boolean
  /** 0 open, 2 passed, 5 waits for a marker, 6 came back: the same that courses and subjects show. */
  finishStatus: number
  answer?: WorkAnswer
  /** When it was handed in last. */
  commitTime?: number
  audit?: WorkAudit
}

export interface WorkVerdict {
  id: string
  memberId: string
  isPassed: boolean
  score?: number
  comments: string
}
