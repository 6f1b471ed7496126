import { mergeLocaleMessage } from '@/common/i18n/i18n'
import type { FieldText, FormSettings } from './formSchema'

const LANGUAGE = 'zh_cn'
/** Other keys belong to the platform's own dictionary and are not to be written. */
const isOwn = (key: string) => key.includes('mrl.dynamic')

/** Writes an entry, a new one where the key isn't the form's own. Answers its key: none when that could not be made. */
export async function writeEntry(key: string, details: { code: string; content: string }[]): Promise<string> {
  const { i18nSdk } = await import('@/common/i18n/dictionaries')
  if (!isOwn(key)) return i18nSdk.newDict({ details })
  await i18nSdk.updateDict({ key, details })
  return key
}

/** Keeps the dictionary in step with what is typed into a form. One text is written after the other: two at once would make two entries. */
export function dictionaryTexts(settings: () => FormSettings): (text: string, model: string) => Promise<void> {
  let last = Promise.resolve()
  async function keep(text: string, model: string): Promise<void> {
    const texts = (settings().i18n ??= {})
    const direct = texts[`d-${model}`]
    const entry = (texts[model] ?? {}) as FieldText
    const key = await writeEntry(typeof direct === 'string' ? direct : (entry.i18nKey ?? ''), [
      { code: LANGUAGE, content: text },
    ])
    if (typeof direct === 'string') texts[`d-${model}`] = key || direct
    else texts[model] = { ...entry, i18nKey: key, zh_cn: text }
    if (key) mergeLocaleMessage(LANGUAGE, { [key]: text })
  }
  return (text, model) => {
    const own = last.then(() => keep(text, model))
    last = own.catch(() => undefined)
    return own
  }
}
