import { t } from '@/common/i18n/i18n'

/** Whose members count: all, those of the supervisor's own department, those of the ones below. */
export const departments = (): { id: string; name: string }[] =>
  ['mrl.356630573994872832', 'mrl.356630772871991296', 'mrl.356630816383700992'].map((key, at) => ({
    id: String(at + 1),
    name: t(key),
  }))
