import { keepStored, readStored } from '@/common/stored'
import type { DocProgressCommit, VideoProgressCommit } from '@/contracts/studyProgress'
import { keysFrom, learnedOf } from './keptNames'

/** Within a log the largest total counts: told twice, the same time counts once. */
export type LearnedCommit = (VideoProgressCommit | DocProgressCommit) & { studyTime: number }

/** Learned time as the phone keeps it until the service has it. */
export interface KeptTime {
  sectionId: string
  kind: 'video' | 'doc'
  /** Its `logId` is empty when no study log was open: then it is told in one of its own. */
  commit: LearnedCommit
  /** So much of it the service has, as far as this phone knows. */
  accepted: number
  /** When it began, and when it was written last. */
  since: number
  at: number
  /** Refused, because the member studies on another device: it waits until they study here again. */
  isElsewhere?: boolean
}

/** An entry for each log, so that tabs don't write over each other. */
export const keyOf = (memberId: string, name: string): string => learnedOf(memberId) + name

export const readKept = (key: string): KeptTime | undefined => readStored<KeptTime | undefined>(key, undefined)
export const writeKept = (key: string, kept: KeptTime): void => void keepStored(key, kept)
export const dropKept = (key: string): void => localStorage.removeItem(key)
export const keptKeys = (memberId: string): string[] => keysFrom(learnedOf(memberId))

/** The service has so many seconds of this log; more may have been learned since. */
export function settleKept(key: string, seconds: number): void {
  const kept = readKept(key)
  if (kept && kept.commit.studyTime <= seconds) dropKept(key)
}

/** Entries that an open section of this page looks after. */
export const inHand = new Set<string>()
