/*
 * Turns the numbers of approvals into texts, icons and tones, and reads a kind from parameters
 * that come as text. For unknown numbers lookOf and stateOf fall back to a default, while
 * askedKind gives undefined and leaves the choice to its caller.
 */
import { type Mark, TONES } from '@/common/format/marks'
import type { ApprovalKind, ApprovalStatus } from './approvals.api'

/**
 * Kinds 2 and 3 share text, icon and cover; the tile alone tells them apart.
 */
const KINDS: Record<ApprovalKind, { text: string; icon: string; tile: 1 | 2 | 5; cover: string }> = {
  1: { text: 'mrl.105055', icon: 'course', tile: 1, cover: 'course' },
  2: { text: 'mrl.105059', icon: 'live', tile: 5, cover: 'gensee' },
  3: { text: 'mrl.105059', icon: 'live', tile: 2, cover: 'gensee' },
}
const STATES: Record<ApprovalStatus, Mark> = {
  0: { text: 'mrl.classroom.675676', tone: TONES.waiting },
  1: { text: 'mrl.classroom.435478', tone: TONES.passed },
  2: { text: 'mrl.classroom.519477', tone: TONES.refused },
}

// Services may know further ones.
export const lookOf = (kind: ApprovalKind = 1): (typeof KINDS)[1] => KINDS[kind] ?? KINDS[1]
/**
 * An unknown status shows as waiting.
 */
export const stateOf = (status: ApprovalStatus): Mark => STATES[status] ?? STATES[0]

/** Callers name the kind `approvalType`, with the state as `type`, or else `type` itself. */
export function askedKind({ approvalType, type }: { approvalType?: string; type?: string }): ApprovalKind | undefined {
  // approvalType goes first because type may then hold the state: '2' with type '1' gives 2. With
  // neither, the NaN fails each comparison below.
  const kind = Number(approvalType ?? type)
  return kind === 1 || kind === 2 || kind === 3 ? kind : undefined
}
