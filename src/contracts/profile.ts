import type { UploadedFile } from './media'

/** The signed-in member's own profile. */
export interface PersonRecord {
  id: string
  /** Account name. */
  name?: string
  fullName?: string
  /** 0 man, 1 woman. */
  sex?: 0 | 1
  phoneNumber?: string
  email?: string
  organization?: { id: string; name?: string } | null
  rootOrganization?: { id: string; name?: string } | null
  job?: { id: string; name?: string } | null
  majoyPosition?: { id: string; name?: string } | null
  /** The bound messenger accounts, WeChat's and WeCom's; empty: none. */
  unionId?: string | null
  companyWechatId?: string | null
  memberDetail?: {
    headPortraitPath?: string
    summary?: string
    credentialType?: string
    credentialTypeName?: string
    /** Masked in its middle. */
    credentialValue?: string
    politicalizationId?: string
  }
}

/** The fields that have a dialog of their own. */
export type PersonField =
  | 'editName'
  | 'editGender'
  | 'editCertificate'
  | 'credentials'
  | 'editCredentialsNumber'
  | 'editMajoyPosition'
  | 'editjob'
  | 'editAccount'
  | 'editChangeSummary'
  | 'editRoot'
  | 'editPhone'
  | 'editMail'
  | 'editEmail'

declare module '@/common/dispatch' {
  interface Actions {
    /** The signed-in member's own record. */
    getMemberDetail: () => Promise<PersonRecord>
    /** Saves head picture (the stored file's id) and summary; what is left out stays as it is. */
    setPersonMessage: (profile: { headPortrait?: string; summary?: string }) => Promise<void>
    /** Shows the dialog that changes one field of the member's profile, unless the member may not change it. Settles when it is closed; true: something was saved. */
    editPerson: (field: PersonField) => Promise<boolean>
    /** Lets the member take or choose photos, one or (`mutil`) up to three; gives the stored files, none when they leave it. Old web views don't tell of that: lock no button meanwhile. */
    getPhoneImage: (options?: { mutil?: boolean }) => Promise<UploadedFile[]>
    /** True while the approval still waits for this member. */
    ifExistTask: (approval: { processinessId: string; userId: string }) => Promise<boolean>
    /** A setting of the personal centre as JSON text, such as "APP_USER_CENTER_CONFIG". */
    personalCenterConfig: (query: { key: string }) => Promise<{ value: string }>
    /** Deletes a knowledge item that the member has uploaded. */
    delProfileKnowledge: (knowledgeId: string) => Promise<void>
  }
}
