/** What every way of signing in ends with. */
export interface AuthToken {
  access_token: string
  /** "Bearer". */
  token_type: string
  /** Seconds. */
  expires_in: number
  /** The member's id. */
  userid: string
}

export interface Organization {
  id: string
  name?: string
  [field: string]: unknown
}

export interface CurrentUser {
  id: string
  /** Account name. */
  name?: string
  fullName?: string
  /** The tenant. */
  rootOrganization?: Organization
  /** The member's own department. */
  organization?: Organization
  companyOrganization?: Organization
  /** Set for lecturers. */
  lecturerId?: string
  headPortrait?: string
  headPortraitPath?: string
  /** 0 while the settings of the first sign-in are still due. */
  initSetting?: number
  [field: string]: unknown
}

/** The record of the last sign-in, kept on the phone. */
export interface LocalUserInfo {
  _uname: string
  /** Always empty: no password is kept. */
  _upwd: string
  _companyname: string
  PASSWORD_TYPE: string
  displayDynamic: string
  userid: string
  /** The device's id, for the behaviour reports. */
  system?: string
}

/** The tenant that the app runs for. */
export interface LearnPlatform {
  companyId: string
  companyName: string
}

/** Where one store of files is reached. */
export interface ResourceConfig {
  /** "default" for the main one. */
  id: string
  viewUrl?: string
  /** The same through the content network. */
  cdnViewUrl?: string
  courseScormWebUrl?: string
  courseScormFileUrl?: string
  [field: string]: unknown
}

/** The tenant's settings. */
export interface SettingData {
  organization?: Organization
  /** Missing for guests. */
  currentUser?: CurrentUser
  resourceConfigs?: ResourceConfig[]
  /** Where files of the cloud store are viewed, directly and through the content network. */
  cloudPreviewAddress?: string
  cloudCdnPreviewAddress?: string
  /** Root of transcoded videos, enciphered. */
  cdnPreviewAddress?: string
  courseScormWebUrl?: string
  courseScormFileUrl?: string
  /** Host of the cloud store's playlists. */
  domainValue?: string
  cloudFileWebUrl?: string
  /** Without "/" at the end. */
  cloudPaySite?: string
  /** 1: documents are served enciphered. */
  secureFileSwitch?: number
  /** 1: the archive features are on. */
  archiverSwitch?: number
  /** Milliseconds. */
  archiverTime?: number
  /** Which training pages the tenant uses: 0 the app's own, 1 and 2 low-code ones. */
  paasTrainSwitch?: number
  cloudFileConfig?: CloudFileConfig
  /** The member belongs to a branch company. */
  isBusinessCompany?: boolean
  [field: string]: unknown
}

export interface CloudFileConfig {
  /** "1": uploads and previews go through the cloud store. */
  cloudFileOpen?: string
  /** Roots of SCORM packages in the cloud store and in the classic one. */
  cloudScormUrl?: string
  scormUrl?: string
  [field: string]: unknown
}

/** The tenant's rule configurations by key; `value` is JSON text. A key that is not set up is missing. */
export type RuleConfigs = Record<string, { value: string; [field: string]: unknown } | undefined>

/** What the member's (or guest's) first request answers. */
export interface FirstData {
  /** Missing for guests. */
  currentUser?: CurrentUser
  organization?: Organization
  [field: string]: unknown
}
