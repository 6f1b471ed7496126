import { formValidators } from '@/common/format/validators'
import { t } from '@/common/i18n/i18n'
import type { PostTag } from '@/contracts/ask'
import type { EnjoyType } from '../shared/knowledge.types'

export interface AccountForm {
  name: string
  tags: PostTag[]
  /** A stored picture, or a built-in one by its number from 1. */
  avatar: { id?: string; path?: string }
  intro: string
}
export const emptyAccount = (): AccountForm => ({ name: '', tags: [], avatar: {}, intro: '' })

const COUNT = 6
const FILES = ['avator_default', 'organization_def', 'group_def']
/** The built-in portraits of a kind of account; the service knows them by their place. */
export const systemAvatars = (type: EnjoyType): { id: string; path: string }[] =>
  Array.from({ length: COUNT }, (_, n) => ({
    id: String(n + 1),
    path: `images/knowledge-operation/${FILES[type]}_${n + 1}.png`,
  }))
/** A built-in portrait becomes that of the other kind; the member's own picture stays. */
export const avatarFor = (type: EnjoyType, avatar: AccountForm['avatar']): AccountForm['avatar'] =>
  systemAvatars(type).find(({ id }) => id === avatar.id) ?? avatar

/** What is wrong with an account, by field. */
export const accountRules = ({ name, tags, avatar, intro }: AccountForm) => ({
  name: !name.trim() && t('mrl.257661675828809728'),
  tags: !tags.length && t('mrl.257664278465744896'),
  avatar: !avatar.path && t('mrl.257664305128935424'),
  intro: !formValidators.checkEmoji.fn(intro) && formValidators.checkEmoji.message,
})
/** As the service takes it: without the blanks around the name. */
export const accountBody = ({ name, tags, avatar, intro }: AccountForm) => ({
  name: name.trim(),
  topicIds: tags.map(({ id }) => id).join(),
  headPortrait: avatar.id,
  headPortraitPath: avatar.path ?? '',
  desc: intro,
})

const DIGITS = /^\d{6}$/
/** What is wrong with an invite code that was typed. */
export function codeMistake(code: string): string | undefined {
  if (!code.trim()) return t('mrl.257662365343027200')
  return DIGITS.test(code.trim()) ? undefined : t('mrl.257664561950363648')
}
