import { shallowReactive, shallowRef } from 'vue'
import { quietly } from '@/common/quietly'
import firstEnglish from './texts/en.json'
import firstChinese from './texts/zh_cn.json'

/** Texts by message key. */
export type Dictionary = Record<string, string>
/** Languages that the app brings its own texts for. */
export type BuiltInLanguage = 'zh_cn' | 'en'
/** Fill the numbered or named places of a text: "{0}条". */
export type TextParams = readonly unknown[] | Readonly<Record<string, unknown>>
/** Loads the texts of one language, as `import()` of their file does. */
export type TextLoader = (language: BuiltInLanguage) => Promise<{ default: Dictionary }>

const makeDictionary = (texts?: Dictionary): Dictionary =>
  shallowReactive(Object.assign(Object.create(null) as Dictionary, texts))

/** The app's own texts; with the entry come only those that must stand when nothing else loads. */
const builtIn: Record<BuiltInLanguage, Dictionary> = {
  zh_cn: makeDictionary(firstChinese),
  en: makeDictionary(firstEnglish),
}
/** What the dictionary service answers, by language: it wins over the app's own, whichever comes first. */
const laidOver = shallowReactive<Record<string, Dictionary>>({})

/** The dictionaries know Chinese as "zh_cn"; the phone and sign-out also write "zh" and "cn". */
export const dictionaryLanguage = (code: string): string => (code === 'zh' || code === 'cn' ? 'zh_cn' : code)
const builtInLanguage = (code: string): BuiltInLanguage => (dictionaryLanguage(code).startsWith('zh') ? 'zh_cn' : 'en')

const locale = shallowRef(localStorage.getItem('LanguageSelection') || 'zh_cn')

/** The phone controls have a few words of their own, Chinese ones until told otherwise. */
async function tellControls(language: BuiltInLanguage): Promise<void> {
  const { Locale } = await import('vant/es/locale')
  if (language === 'en') Locale.use('en-US', (await import('vant/es/locale/lang/en-US')).default)
  else Locale.use('zh-CN')
}

function showLanguage(code: string, isFirst = false): void {
  document.documentElement.lang = dictionaryLanguage(code).replace('_', '-')
  document.body.dir = code === 'ar' ? 'rtl' : 'ltr'
  const language = builtInLanguage(code)
  if (!isFirst || language !== 'zh_cn') quietly('words of the controls', tellControls(language))
}
showLanguage(locale.value, true)

function find(key: string): string | undefined {
  return laidOver[dictionaryLanguage(locale.value)]?.[key] ?? builtIn[builtInLanguage(locale.value)][key]
}

/** The text of a key in the member's language, and the key itself where there is none. Follows a change of language or texts. */
export function t(key: string, params?: TextParams): string {
  const text = find(key) ?? key
  if (!params) return text
  const values = params as Record<string, unknown>
  return text.replace(/\{(\w+)\}/g, (place, name: string) => (name in values ? String(values[name] ?? '') : place))
}

/** Whether there is a text for the key. */
export const te = (key: string): boolean => find(key) !== undefined

/** Lays texts over those of a language. An empty text is one that nobody has translated yet: it hides nothing. */
export function mergeLocaleMessage(language: string, dictionary: Readonly<Record<string, unknown>>): void {
  const texts = (laidOver[dictionaryLanguage(language)] ??= makeDictionary())
  for (const [key, text] of Object.entries(dictionary)) if (text && typeof text === 'string') texts[key] = text
}

/** For labels configured with both a key and a name: the key's text where there is one, else the name. */
export const labelText = ({ i18nKey, name }: { i18nKey?: string | null; name?: string | null }): string =>
  i18nKey && te(i18nKey) ? t(i18nKey) : (name ?? '')

/** The language code as the dictionaries know it: "zh_cn", "en" or another that the tenant offers. */
export const currentLanguage = (): string => dictionaryLanguage(locale.value)

export const i18n = {
  t,
  te,
  mergeLocaleMessage,
  /** The language code as it was chosen. */
  get locale() {
    return locale.value
  },
}

/** Takes texts that came with the code, where nobody knows that there is something to wait for. */
export function addTexts(texts: Record<BuiltInLanguage, Dictionary>): void {
  for (const language of ['zh_cn', 'en'] as const) Object.assign(builtIn[language], texts[language])
}

const taken: Record<BuiltInLanguage, Map<TextLoader, Promise<void>>> = { zh_cn: new Map(), en: new Map() }

function take(loader: TextLoader, language: BuiltInLanguage): Promise<void> {
  const known = taken[language].get(loader)
  if (known) return known
  const taking = loader(language).then(({ default: texts }) => void Object.assign(builtIn[language], texts))
  taken[language].set(loader, taking)
  // A file lost on the way is asked for again by the next caller.
  taking.catch(() => taken[language].delete(loader))
  return taking
}

/** Loads texts in the member's language, and again when the language changes. */
export const loadTexts = (loader: TextLoader): Promise<void> => take(loader, builtInLanguage(locale.value))

let wanted = locale.value

/** Shows the app in another language once its texts are in; rejects, and changes nothing, when they can't be loaded. */
export async function setLanguage(code: string): Promise<void> {
  wanted = code
  const [from, to] = [taken[builtInLanguage(locale.value)], builtInLanguage(code)]
  // A page opened meanwhile brings texts in the old language: then there is another round.
  for (let count = -1; count !== from.size;) {
    count = from.size
    await Promise.all([...from.keys()].map((loader) => take(loader, to)))
  }
  if (wanted !== code) return
  locale.value = code
  showLanguage(code)
}

type TextFiles = Record<string, () => Promise<unknown>>
const folders = new Map<string, TextLoader>()

/** Takes what `import.meta.glob('…/texts/*.json')` finds; the app hands it over at start. */
export function registerTexts(files: TextFiles): void {
  for (const path of Object.keys(files)) {
    const folder = path.slice(0, path.lastIndexOf('/texts/'))
    if (folders.has(folder)) continue
    folders.set(
      folder,
      async (language) => (await files[`${folder}/texts/${language}.json`]!()) as { default: Dictionary },
    )
  }
}

const sharedTexts: TextLoader = (language) =>
  language === 'en' ? import('../texts/en.json') : import('../texts/zh_cn.json')

/**
 * Whoever loads code by name waits for this beside it: the texts of its folder ("/src/pages/rank") and of the folders
 * around it, and those that all areas share.
 */
export async function textsFor(folder: string): Promise<void> {
  const loaders = [sharedTexts]
  for (let path = folder; path; path = path.slice(0, path.lastIndexOf('/'))) {
    const loader = folders.get(path)
    if (loader) loaders.push(loader)
  }
  await Promise.all(loaders.map(loadTexts))
}
