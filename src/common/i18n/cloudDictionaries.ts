import { CloudI18nAjax, type CloudRequestFailure, type CloudRequestOptions } from './cloudRequest'
import { dictionaryLanguage, type Dictionary } from './i18n'

export interface EntryDetail {
  code: string
  content: string
}
export interface DictionaryEntry {
  key: string
  contentType?: number
  description?: string
  /** The text in each language. */
  details?: EntryDetail[]
}
type RecordedEntry = Required<DictionaryEntry>

interface TagQuery {
  tagCode: string
  languageCode: string
  [field: string]: unknown
}
interface SubmittedEntries {
  insertDictionaries: string
  updateDictionaries: string
  deleteDictionaries: string
  tagCode: string
}

/** Loads the dictionaries of these tags, later ones over earlier ones. */
export type LoadTags = (tagCodes: string[]) => Promise<Dictionary>
export type StartHook = (load: LoadTags, ajax: CloudI18nAjax) => Promise<Dictionary | void> | void

/** All clients send through this one. */
const ajax = new CloudI18nAjax({ url: '/' })
const SERVICE = '/system/cloud-i18n'
/** How long a dynamic dictionary serves others who ask for it. */
const DYNAMIC_LIFE = 300

const fileLists = new Map<string, Promise<Record<string, string>>>()
/** The next member may belong to another tenant. */
export const forgetFileLists = (): void => fileLists.clear()

/** The address of each tag's dictionary file in a language, asked for once. */
function fileList({
  languageCode,
  cache = true,
  ...query
}: {
  languageCode: string
  cache?: unknown
  [field: string]: unknown
}): Promise<Record<string, string>> {
  const known = cache ? fileLists.get(languageCode) : undefined
  if (known) return known
  const asked = ajax.get<Record<string, string>>(
    `${SERVICE}/file/find-all`,
    { languageCode, ...query },
    { companyId: true, timeout: 5000 },
  )
  fileLists.set(languageCode, asked)
  asked.catch(() => fileLists.delete(languageCode))
  return asked
}

/** Client of the platform's dictionary service. */
export class CloudI18nSdk {
  /** Entries created (0), changed (1) and deleted (2) here and not submitted yet. */
  static cacheDictionary = {
    0: {} as Record<string, RecordedEntry>,
    1: {} as Record<string, RecordedEntry>,
    2: [] as string[],
  }
  /** Loaded dictionaries by language and tag. */
  static cacheTag: Record<string, Record<string, Dictionary>> = {}
  /** Dynamic dictionaries on their way, by language and tag. */
  static cacheLoading = new Map<string, Promise<Dictionary>>()

  // The calls of the service; a host may put its own in their place.
  static getTagDictHandler = async ({
    tagCode,
    languageCode,
    clientType,
    type,
  }: TagQuery): Promise<string | undefined> => (await fileList({ languageCode, clientType, type }))[tagCode]
  static getDynamicTagDictHandler = (query: Record<string, unknown>): Promise<string | undefined> =>
    ajax.get(`${SERVICE}/dictionary/key/dynamic`, query, { companyId: true })
  static newDictHandler = (count: number): Promise<{ key: string }[]> =>
    ajax.post(`${SERVICE}/dictionary/key/new`, { count })
  static setTagDictHandler = (entries: SubmittedEntries): Promise<unknown> =>
    ajax.post(`${SERVICE}/dictionary/submit`, { ...entries })

  lang: string
  clientType: number
  initTagCode: StartHook
  ajax = ajax

  constructor(
    {
      lang = 'zh_cn',
      initTagCode = () => {},
      clientType = 0,
    }: { lang?: string; initTagCode?: StartHook; clientType?: number } = {},
    config: CloudRequestOptions = {},
  ) {
    this.lang = dictionaryLanguage(lang)
    this.initTagCode = initTagCode
    this.clientType = clientType
    Object.assign(ajax.config, config)
    ajax.clientType = clientType
  }

  /** Loads the dictionaries of the start. */
  async initTag(extraTag?: string): Promise<Dictionary> {
    const load: LoadTags = async (tagCodes) => {
      const open =
        this.clientType === 2 ? Object.values(CloudI18nSdk.cacheTag).flatMap((tags) => Object.keys(tags)) : []
      const merged: Dictionary = {}
      for (const tag of new Set([...tagCodes, ...open, ...(extraTag ? [extraTag] : [])])) {
        const texts = await this.getTagDict(tag, true, extraTag)
        if (isFailure(texts)) {
          if (texts.status === 0) break
        } else Object.assign(merged, texts)
      }
      return merged
    }
    try {
      return (await this.initTagCode(load, this.ajax)) ?? {}
    } catch (error) {
      console.warn('start dictionaries', error)
      return {}
    }
  }

  /** Resolves with the failure itself when the service doesn't answer: see `isFailure`. */
  async getTagDict(tagCode: string, cache = true, tagCodes?: string): Promise<Dictionary | CloudRequestFailure> {
    const { lang } = this
    const known = CloudI18nSdk.cacheTag[lang]?.[tagCode]
    if (known) return known
    try {
      const address = await CloudI18nSdk.getTagDictHandler({
        cache,
        tagCode,
        languageCode: lang,
        clientType: this.clientType,
        type: 0,
        ...(tagCodes && { tagCodes }),
      })
      if (!address) return {}
      const texts = await this.loadFile(address)
      if (texts && cache) (CloudI18nSdk.cacheTag[lang] ??= {})[tagCode] = texts
      return texts ?? {}
    } catch (error) {
      return error as CloudRequestFailure
    }
  }

  /** The texts made for a home configuration or branch; those who ask at the same moment share one request. */
  getDynamicTagDict(tagCode: string, fields: Record<string, unknown> = {}): Promise<Dictionary> {
    const name = `${this.lang} ${tagCode}`
    const loading = CloudI18nSdk.cacheLoading.get(name)
    if (loading) return loading
    const query = { tagCodes: tagCode, languageCode: this.lang, clientType: this.clientType, type: 0, ...fields }
    const asked = CloudI18nSdk.getDynamicTagDictHandler(query)
      .then((address) => (address ? this.loadFile(address) : undefined))
      .catch((error: unknown) => void console.warn(`texts of ${tagCode}`, error))
      .then((texts) => {
        setTimeout(() => CloudI18nSdk.cacheLoading.delete(name), texts ? DYNAMIC_LIFE : 0)
        return texts ?? {}
      })
    CloudI18nSdk.cacheLoading.set(name, asked)
    return asked
  }

  /** Switches the client to another language and resolves with the texts to lay over that language's own. */
  changeLang(code: string): Promise<Dictionary> {
    this.lang = dictionaryLanguage(code)
    return this.initTag()
  }

  /** Records a new entry and resolves with its key, or with no text when the service gives none. */
  async newDict(
    { contentType = 0, description = '', details = [] }: Omit<DictionaryEntry, 'key'>,
    count = 1,
  ): Promise<string> {
    try {
      const key = (await CloudI18nSdk.newDictHandler(count))[0]?.key
      if (!key) return ''
      CloudI18nSdk.cacheDictionary[0][key] = { key, contentType, description, details }
      return key
    } catch (error) {
      console.warn('new text', error)
      return ''
    }
  }

  /** Records a change; nothing is sent before `setTagDict`. */
  async updateDict({ key, contentType = 0, description = '', details = [] }: DictionaryEntry): Promise<void> {
    if (!key) return
    const known = CloudI18nSdk.getDict(key)
    const created = CloudI18nSdk.cacheDictionary[0]
    const target = key in created ? created : CloudI18nSdk.cacheDictionary[1]
    target[key] = { key, contentType, description, details: CloudI18nSdk.mergeDetails(known?.details ?? [], details) }
  }

  /** Submits what was recorded; a failure keeps it for another try. */
  async setTagDict(tagCode: string): Promise<void> {
    const { 0: created, 1: changed, 2: deleted } = CloudI18nSdk.cacheDictionary
    if (![created, changed, deleted].some((own) => Object.keys(own).length)) return
    await CloudI18nSdk.setTagDictHandler({
      insertDictionaries: JSON.stringify(Object.values(created)),
      updateDictionaries: JSON.stringify(Object.values(changed)),
      deleteDictionaries: JSON.stringify(deleted),
      tagCode,
    })
    CloudI18nSdk.cleanDictCache()
  }

  static getDict(key: string): RecordedEntry | undefined {
    return this.cacheDictionary[0][key] ?? this.cacheDictionary[1][key]
  }

  static mergeDetails(old: readonly EntryDetail[], details: readonly EntryDetail[]): EntryDetail[] {
    return [...old.filter(({ code }) => !details.some((detail) => detail.code === code)), ...details]
  }

  /** Forgets what was submitted. */
  static cleanDictCache(): void {
    this.cacheDictionary = { 0: {}, 1: {}, 2: [] }
  }

  /** Nothing when the file can't be had, so that the next caller asks again. */
  private async loadFile(address: string): Promise<Dictionary | undefined> {
    try {
      const texts = await this.ajax.get<Dictionary>(address, {}, { type: 'json' })
      return typeof texts === 'object' && texts !== null ? texts : undefined
    } catch (error) {
      console.warn('texts', error)
      return undefined
    }
  }
}

/** Whether a dictionary that was asked for is a failed request instead. */
export const isFailure = (texts: Dictionary | CloudRequestFailure): texts is CloudRequestFailure =>
  texts instanceof Error

// No page needs these yet.

export const findAllLanguageFiles = (query: Parameters<typeof fileList>[0]): Promise<Record<string, string>> =>
  fileList(query).catch(() => ({}))
