import { http } from '@/common/request/http'
import { readText } from '@/common/stored'
import { idPath, servicePath } from './paths'
import type { RuleConfig } from './rules.api'
import { sysAPI } from './sysPaths'

export { indexApi, sysAPI, uploadAPI } from './sysPaths'

export interface Forbidden {
  /** The member may not write in this module. */
  estoppelBool: boolean
  /** What others wrote there may be shown. */
  showHistory: boolean
}

interface MutingRule {
  open?: number | string
  modules?: (number | string)[]
  showHistory?: number | string
}
/** Whether the member is muted in a module: 1 course comments, 7 community, 10 and 11 discussion board, 12 course notes. */
export async function forbiddenKeyApi(module: number): Promise<Forbidden> {
  const { value } = (await http.get<RuleConfig | null>(servicePath('system/forbidden'))) ?? {}
  const { open, modules = [], showHistory = 1 } = readText<MutingRule>(value, {}) // A damaged rule mutes nobody.
  const estoppelBool = Number(open) === 1 && modules.map(Number).includes(module)
  return { estoppelBool, showHistory: !estoppelBool || Number(showHistory) === 1 }
}

/** The tenant's moderation settings; "public_course_note" with status 1: public notes are audited first. */
export const getSpeechSet = (): Promise<{ code: string; status: number }[]> =>
  http.get(servicePath('system/speech-set/front'))

/** What is given points for within an aspect, such as "exam_competition". */
export const getPkIntegralApi = (
  aspectType: string,
): Promise<{ ruleKey: string; ruleScore: number; ruleNum: number }[]> =>
  http.get(servicePath('system/integral-rule/aspect'), { params: { aspectType } })

export interface Named {
  id: string
  name: string
}
export const topicCategory = (): Promise<Named[]> => http.get(sysAPI().topicType)
export const getTagList = (params: {
  page: number
  pageSize: number
  typeId: string
  all?: boolean
}): Promise<Named[]> => http.get(sysAPI().topicList, { params })

export interface CompanyRecord extends Named {
  paasTrainSwitch?: number
  [field: string]: unknown
}
export const getCompany = ({ id }: { id: string }): Promise<CompanyRecord> =>
  http.get(servicePath(`system/organization/${idPath(id)}`))

export interface OrgPath {
  id: string
  /** The organisation's own name. */
  name: string
  /** From the root down, joined by ">". */
  organizationName: string
}
export const getOrgPath = (ids: string): Promise<OrgPath[]> =>
  http.post(servicePath('system/organization/find-path-ids'), { ids }, { encode: true })

/** A language that the tenant offers. */
export interface Language {
  id: string
  name?: string
  code: string
}
export const getLanguageList = (params: { type: 0; orgId: string }): Promise<Language[]> =>
  http.get(servicePath('system/language/list'), { params })

// The service offers these, too; no page asks for them yet.

/** Which messengers the member may bind. */
export const showAuthRuleApi = (params?: object): Promise<Record<string, unknown>> =>
  http.get(servicePath('system/rule-config/show-authorization/binding-icon'), { params })
