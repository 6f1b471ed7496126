import { t } from '@/common/i18n/i18n'

/** Whose courses and subjects: the services know them by their number. */
export const OWNERS = ['mrl.105043', 'mrl.103255', 'mrl.103256', 'mrl.103257'] as const
export const ORDERS = ['mrl.105269', 'mrl.105268', 'mrl.103260'] as const
/** Of an empty list: what belongs there, or that the filters leave nothing. */
export const emptyText = (isFiltered: boolean): string => t(isFiltered ? 'mrl.catalogue.noMatch' : 'mrl.catalogue.none')
export const asOptions = (keys: readonly string[]) => keys.map((key, value) => ({ id: String(value), name: t(key) }))
