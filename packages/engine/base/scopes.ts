import { labelText } from '@/common/i18n/i18n'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { Named } from '../api/courseStudy.types'

/** Which resources a list offers to choose from: "1" all, "2" the public ones. */
export interface ScopeSetting {
  value?: string[]
  options?: { value: string; name?: string; i18nKey?: string }[]
}

const ALL = '1'
const BOTH: Required<ScopeSetting> = {
  value: [ALL, '2'],
  options: [
    { value: ALL, name: '全部', i18nKey: 'mrl.106709' },
    { value: '2', name: '公开资源', i18nKey: 'mrl.479445086749462528' },
  ],
}

export const scopeOptions = ({ value = BOTH.value, options = BOTH.options }: ScopeSetting = BOTH): Named[] =>
  options
    .filter((option) => value.includes(option.value))
    .map(({ value: id, i18nKey, name }) => ({ id, name: labelText({ i18nKey, name }) }))

/** As the lists are asked for it: where nothing is offered to choose from, members too see what is public. Guests do by themselves. */
export const openActivityOf = (scope: string | undefined): 1 | undefined =>
  scope !== ALL && useLoginStore().isLogin ? 1 : undefined
