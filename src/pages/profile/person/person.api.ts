import { idPath, servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { PersonField, PersonRecord } from '@/contracts/profile'

/** What the company lets its members change by themselves; what is missing may be changed. */
export interface PersonRules {
  canEditPhoneNumber?: boolean
  canEditEmail?: boolean
  /** By field, and "head" for the picture. */
  editable?: Partial<Record<PersonField | 'head', boolean>>
}
/** One choice of an attribute that the company keeps about its members. */
export interface MemberConfigValue {
  id: string
  value: string
}
export interface PositionChoice {
  id: string
  name: string
  organizationName: string
}
export interface OrganizationNode {
  id: string
  name: string
  depth?: number
  isParent?: boolean
}

/** What a dialog saves. */
export type PersonFields = Partial<
  Record<
    | 'summary'
    | 'name'
    | 'politicalizationId'
    | 'credentialType'
    | 'credentialValue'
    | 'majorPositionId'
    | 'jobId'
    | 'account'
    | 'organizationId'
    | 'phoneNumber'
    | 'phoneCaptcha'
    | 'newEmail',
    string
  >
> & { sex?: 0 | 1 }

const PHONE_CLIENT = 2

export const getMySelfMessageApi = (): Promise<PersonRecord> => http.get(servicePath('human/member/my-self'))
export const setPersonMessageApi = (profile: { headPortrait?: string; summary?: string }): Promise<void> =>
  http.put(servicePath('human/member/person-message'), profile)
export const visiblePersonInfo = (): Promise<PersonRules> => http.get(servicePath('human/member/visible-person-info'))

export const delProfileKnowledge: Actions['delProfileKnowledge'] = (knowledgeId) =>
  http.delete(servicePath(`course-study/knowledge/${idPath(knowledgeId)}`))

/** 3 political statuses, 5 kinds of credentials. */
export const memberListKeyApi = (key: 3 | 5): Promise<MemberConfigValue[]> =>
  http.get(servicePath('human/member-config/list'), { params: { key } })
export const editPersonApi = (body: PersonFields & { sourceFrom: 1 }): Promise<void> =>
  http.put(servicePath('human/member/update-person'), body)

/** Both send a code; `key` 1: it is on its way. */
export const phoneGetApi = (phoneNumber: string): Promise<{ key?: number } | null> =>
  http.get(servicePath('human/member/check-phone-captcha'), { params: { clientType: PHONE_CLIENT, phoneNumber } })
export const emaitGetApi = (email: string): Promise<{ key?: number } | null> =>
  http.get(servicePath('human/member/check-email-captcha'), { params: { clientType: PHONE_CLIENT, email } })
/** Rejects when the code is wrong. */
export const valiemailCodeApi = (passCaptcha: string): Promise<unknown> =>
  http.get(servicePath('human/member/email-validate-code'), { params: { passCaptcha } })

interface PositionQuery {
  orgId: string
  page: number
  pageSize: number
}
export const selemajoyGetApi = (params: PositionQuery): Promise<ListPage<PositionChoice>> =>
  http.get(servicePath('human/position/select-position'), { params })
export const selejoyGetApi = (params: PositionQuery): Promise<ListPage<PositionChoice>> =>
  http.get(servicePath('human/job/select-job'), { params })

// The service knows these two with a slash at their beginning.
/** From the company down to the organisation itself. */
export const allParentGetApi = (organizationId: string): Promise<OrganizationNode[]> =>
  http.get(servicePath('/system/organization/get-all-parent-orginization'), { params: { organizationId } })
export const allfindGetApi = (parentId: string): Promise<OrganizationNode[]> =>
  http.get(servicePath('/system/organization/find-children'), { params: { parentId } })

export interface MessengerBinding {
  companyId: string
  mrlLoginBy: 1 | 3
}
export const bindingWechatAction = (
  body: MessengerBinding & { code: string; type: 2; authType: 1; templateCode: string },
): Promise<void> => http.post(servicePath('human/member/third-account/bind'), { ...body, encrypt: true })
export const weChatUntyingAction = (body: MessengerBinding): Promise<void> =>
  http.post(servicePath('human/member/third-account/unbind'), body)

// The service offers these, too; no page asks for them yet.
export const configKeyApi = (query: string): Promise<unknown> =>
  http.get(servicePath(`system/rule-config/key?${query}`))
export const valiphoneCodeApi = (params: object): Promise<unknown> =>
  http.get(servicePath('human/member/app-validate-code'), { params })
