import {
  endingOf,
  kindFault,
  nameFault,
  sizeFault,
  type UploadLimits,
} from '@/components/forms/UploadFileList/attachedFiles'
import type { CompAttr } from '@/contracts/lowCode'
import type { Field } from '../field/useField'
import { getI18nAttr } from '../texts'

/** Formats that share a limit; none means any. Sizes are in kilobytes. */
export interface FormatGroup {
  fileFormat?: string[]
  fileSize?: number | string
}

/** What a field takes, with its author's words for what it doesn't. */
export function uploadLimits(
  compAttr: CompAttr,
  field: Pick<Field, 'rules'>,
  { most, groups, accept }: { most: number; groups: FormatGroup[]; accept?: string },
): UploadLimits {
  const own = (type: string) =>
    getI18nAttr(compAttr, type) || field.rules.value.find((rule) => rule.type === type)?.message
  const formatted = groups.filter(({ fileFormat }) => fileFormat?.length)
  const groupOf = (name: string) =>
    formatted.find(({ fileFormat }) => fileFormat!.some((one) => one.toLowerCase() === endingOf(name)))
  const endings = formatted.flatMap(({ fileFormat }) => fileFormat!.map((one) => `.${one.toLowerCase()}`))
  return {
    most,
    accept: accept ?? (endings.join() || undefined),
    tooMany: own('MAX_FILE_NUM_LIMIT') || undefined,
    check({ name, size }) {
      const group = groupOf(name)
      if (formatted.length && !group) return own('FILE_TYPE_ERROR') || kindFault()
      const limit = Number((group ?? groups[0])?.fileSize) * 1024
      const tooBig = limit ? sizeFault(size, limit) : ''
      return tooBig ? own('MAX_FILE_SIZE_LIMIT') || tooBig : nameFault(name)
    },
  }
}

/** The member writes by hand where a field takes a single file and its author wants it so. */
export const isSignature = (compAttr: CompAttr, isCustom: boolean, most: number): boolean =>
  most === 1 && Boolean(isCustom ? compAttr.customDetail?.signSwitch : compAttr.signSwitch)
