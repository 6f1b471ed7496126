import { labelText } from '@/common/i18n/i18n'
import type { BlockParams } from '@/contracts/engine'

/** What an administrator named a part of a block, in the member's language. Centre blocks keep the message key bare, newer ones in a record. */
export function ownText(params: BlockParams, field: string, name?: string): string {
  const stored = params.i18n?.[field] as string | { i18nKey?: string } | undefined
  const i18nKey = typeof stored === 'string' ? stored : stored?.i18nKey
  return labelText({ i18nKey, name })
}
