/*
 * Builds attachment records and numbers lists from 1: a file added to three others gets sequence
 * 4, and `numbered` replaces any former sequence.
 */
import { kindOfFile } from '../../shared/fileKinds'
import type { PackageFile } from '../packages.api'

export const toAttachment = (
  { id, filename }: { id: string; filename: string },
  count: number,
  pushId = '',
): PackageFile => ({ name: filename, pushId, attachmentId: id, ...kindOfFile(filename), sequence: count + 1 })
export const numbered = <T extends object>(list: readonly T[]): (T & { sequence: number })[] =>
  list.map((item, at) => ({ ...item, sequence: at + 1 }))
