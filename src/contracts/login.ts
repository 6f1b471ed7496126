/** How the company signs members in through one messenger or site. */
export interface SignOnConfig {
  appId?: string
  corpId?: string
  agentId?: string
  scopeType?: string
  [field: string]: unknown
}

/** By channel; a missing one isn't set up. */
export type SignOnConfigs = Partial<
  Record<
    | 'WECHAT'
    | 'WORK_WECHAT'
    | 'WORK_WECHAT_PRIVATE'
    | 'DING_TALK_MOBILE'
    | 'DING_TALK_H5_MINI_APP'
    | 'FEI_SHU'
    | 'YUN_ZHI_JIA'
    | 'WE_LINK',
    SignOnConfig
  >
>

declare module '@/common/dispatch' {
  interface Actions {
    /** Signs the member out and leaves the pages behind the sign-in. "noLogin": stays on the page. `organization`: the company to sign in to next. */
    logout: (options?: { fromQrScan?: 'login' | 'noLogin'; organization?: string }) => Promise<void>
    /** The company's ways in. */
    commonLoginConfig: (query: { companyId: string }) => Promise<SignOnConfigs>
    checkoutUserLoginNew: (query: { companyId: string }) => Promise<SignOnConfigs>
    /** Where the company's own sign-on begins; without `data` it has none. */
    getOauthConfig: (query: {
      companyId: string
      returnType: number
      loginType: number
      platformType: number
      state: string
    }) => Promise<{ data?: string }>
    /** Asks the member to confirm the sign-in on a computer whose code was scanned; says so when the code isn't for their company. */
    pcLogin: (text: string) => Promise<void>
    /** The server took no more people in: waits in place of the page in front, and leads back to it. */
    waitForRoom: () => Promise<void>
    /** Keeps the company's start picture for the next start. */
    sysSaveStartImg: () => Promise<void>
  }
}
