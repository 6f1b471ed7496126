import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** A text of the platform's dictionary in its languages. */
export interface VocabularyEntry {
  key: string
  details: { code: string; content: string }[]
}
/** `content`: what its texts hold. */
export const findVocabulary = (params: {
  content: string
  current: number
  size: number
}): Promise<{ records?: VocabularyEntry[]; total?: number }> =>
  http.get(servicePath('system/cloud-i18n/dictionary/find-existed'), { params })

// The service offers these, too; no page asks for them yet.

export const getAllLanguages = (params?: object): Promise<unknown> =>
  http.get(servicePath('system/cloud-i18n/language/list-all'), { params })
export const translateByMachine = (form: object): Promise<unknown> =>
  http.post(servicePath('system/cloud-i18n/translate/enable'), form, { encode: true })
