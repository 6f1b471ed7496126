import { decrypt } from '@/common/platform/cipher'
import type { UploadedFile } from '@/contracts/media'

export type PickAnswer =
  | { kind: 'progress'; progress: { videoProgress: unknown } }
  | { kind: 'uploaded'; files: UploadedFile[] }
  | { kind: 'started' | 'failed' | 'nothing' | 'away' | 'tooBig' | 'other' }

/** -1: the member left the picker without choosing; -2: the app lies behind the picker. */
const STATES: Record<string, 'started' | 'failed' | 'nothing' | 'away' | 'tooBig'> = {
  1: 'started',
  0: 'failed',
  '-1': 'nothing',
  '-2': 'away',
  3: 'tooBig',
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Tells the answers of the phone's picker apart: values, their JSON text, or that wrapped once more. */
export function readPickAnswer(answer: unknown, isIOS = false): PickAnswer {
  let value = answer
  try {
    if (typeof value === 'string') value = JSON.parse(value)
    if (isRecord(value) && 'videoProgress' in value)
      return { kind: 'progress', progress: value as { videoProgress: unknown } }
    if (isRecord(value) && typeof value.value === 'string') value = JSON.parse(value.value)
  } catch {
    return { kind: 'nothing' } // Not JSON: no answer of the picker.
  }
  // iPhones report a failure elsewhere; their 0 is the beginning.
  if (isIOS && String(value) === '0') return { kind: 'started' }
  const state = STATES[String(value)]
  if (state) return { kind: state }
  if (Array.isArray(value))
    return {
      kind: 'uploaded',
      files: (value as (UploadedFile | UploadedFile[])[]).flatMap((file) =>
        Array.isArray(file) ? file.slice(0, 1) : file,
      ),
    }
  return isRecord(value) && ('path' in value || 'filename' in value)
    ? { kind: 'uploaded', files: [value as unknown as UploadedFile] }
    : { kind: 'other' }
}

export const fileKind = ({ filename = '' }: Pick<UploadedFile, 'filename'>): 'image' | 'video' | 'file' =>
  /\.(jpe?g|png|gif)$/i.test(filename) ? 'image' : /\.(mp4|mov)$/i.test(filename) ? 'video' : 'file'

export function decipher(path: string): string {
  try {
    return decrypt(path)
  } catch {
    return path // It came in the clear.
  }
}

/** The record as pages take it: with its kind, and a path that can be read. */
export function takeFile(
  file: UploadedFile,
  isCloud: boolean,
): UploadedFile & { typeForFE: 'image' | 'video' | 'file' } {
  const typeForFE = fileKind(file)
  const isCiphered = typeForFE === 'image' ? isCloud : typeForFE === 'video' && !/\.(mp4|mov)/i.test(file.path)
  return { ...file, path: isCiphered ? decipher(file.path) : file.path, typeForFE }
}
