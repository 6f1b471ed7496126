import type { PageComponent } from '@/contracts/lowCode'
import { readText } from '@/common/stored'
import { settingsOf } from '../values/display'
import { isRecord } from '../values/paths'

interface StoredFile {
  id?: string
  filename?: string
  contentType?: string
  [field: string]: unknown
}

/** Such a field keeps its files in a table of their own: the record holds a list of them. */
export const isAttachmentTable = ({ compAttr }: PageComponent): boolean =>
  settingsOf(compAttr.fieldDetail ?? {}).saveMode === 'ATTACHMENT_TABLE'

/** The ids of the files in such a list, which may be JSON text. */
export function attachmentIdsText(value: unknown): string {
  const list = typeof value === 'string' ? readText<{ attachmentId?: string }[] | null>(value, null) : value
  return Array.isArray(list) ? (list as { attachmentId?: string }[]).map((entry) => entry.attachmentId).join(',') : ''
}

/** The list as it is stored; null without files. */
export function toAttachmentTableValue(value: unknown): string | null {
  if (!isRecord(value)) return null
  const files = ('ids' in value ? value.detail : [value.detail]) as StoredFile[] | undefined
  const list = (files ?? []).map((file) => ({
    attachmentId: file?.id,
    name: file?.filename,
    type: file?.contentType,
  }))
  return list[0]?.attachmentId ? JSON.stringify(list) : null
}
