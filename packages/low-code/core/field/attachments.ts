import { readText } from '@/common/stored'
import type { PageComponent } from '@/contracts/lowCode'
import type { Reference } from '../references/memberRecords'
import { referencesOf } from '../references/useReferences'
import { settingsOf } from '../values/display'

/** Such a field keeps its files in a table of their own: the record holds a list of them, with their names. */
export const isAttachmentTable = ({ compAttr }: PageComponent): boolean =>
  settingsOf(compAttr.fieldDetail ?? {}).saveMode === 'ATTACHMENT_TABLE'

interface Attachment {
  attachmentId?: string
  name?: string
  type?: string
}

function attachmentsIn(value: unknown): Attachment[] {
  const list = typeof value === 'string' ? readText<unknown>(value, []) : value
  return Array.isArray(list) ? (list as Attachment[]).filter((file) => file?.attachmentId) : []
}
const attachmentIdsText = (value: unknown): string =>
  attachmentsIn(value)
    .map(({ attachmentId }) => attachmentId)
    .join(',')

/** Such a list, which may be JSON text, as the value of a field. */
export const readAttachments = (value: unknown): { detail: Reference[]; ids: string } => ({
  detail: attachmentsIn(value).map(({ attachmentId: id, name, type }) => ({
    id,
    ...(name && { filename: name }),
    ...(type && { contentType: type }),
  })),
  ids: attachmentIdsText(value),
})

/** The list as it is stored; null without files. What is known by its id alone stays too. */
export function toAttachmentTableValue(value: unknown): string | null {
  const list = referencesOf(value).map(({ id, filename, contentType }) => ({
    attachmentId: id,
    name: filename,
    type: contentType,
  }))
  return list.length ? JSON.stringify(list) : null
}
