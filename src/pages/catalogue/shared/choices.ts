/** Whose courses and subjects: the services know them by their number. */
export const OWNERS = ['mrl.105043', 'mrl.103255', 'mrl.103256', 'mrl.103257'] as const
export const ORDERS = ['mrl.105269', 'mrl.105268', 'mrl.103260'] as const
export const asOptions = (keys: readonly string[], translate: (key: string) => string) => keys.map((key, value) => ({ value: String(value), text: translate(key) }))
/** A label in the bar: the first words say enough. */
export const short = (text: string): string => (text.length > 4 && /[\u4e00-\u9fff]/.test(text) ? `${text.slice(0, 4)}...` : text)
