import { AsyncLocalStorage } from 'node:async_hooks'

export type Language = 'zh_cn' | 'en'

/** One for all copies of this module: the dev server makes a new one when a file changes. */
const speaking = ((globalThis as { siteLanguage?: AsyncLocalStorage<Language> }).siteLanguage ??=
  new AsyncLocalStorage<Language>())

/** Runs an answer in the language that the member asked in. */
export const inLanguage = <T>(language: Language, run: () => T): T => speaking.run(language, run)
export const currentLanguage = (): Language => speaking.getStore() ?? 'zh_cn'

/** The text in the language of the request that is being answered. */
export const say = (zh: string, en: string): string => (currentLanguage() === 'en' ? en : zh)

export type Text = readonly [zh: string, en: string]
/** Of what is put together from names: each language with its own. */
export const inBoth = (write: () => string): Text => [inLanguage('zh_cn', write), inLanguage('en', write)]

type Texts = Record<string, Text>

/** A record whose texts read in the language of the request; copies and JSON take the text of that moment, and writing sets both. */
export function bilingual<T extends object, X extends Texts>(base: T, texts: X): T & { [K in keyof X]: string } {
  for (const [key, [zh, en]] of Object.entries(texts)) {
    Object.defineProperty(base, key, {
      get: () => say(zh, en),
      set: (value: string) =>
        Object.defineProperty(base, key, { value, writable: true, enumerable: true, configurable: true }),
      enumerable: true,
      configurable: true,
    })
  }
  return base as T & { [K in keyof X]: string }
}
