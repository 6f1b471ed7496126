import { defineStore } from 'pinia'
import { root } from '@/common/root'
import type { CurrentUser, LocalUserInfo } from '@/common/identity/session.types'
import { headerForm, tokenForms } from '@/common/identity/tokenForms'
import { keepStored } from '@/common/stored'
import '../pinia'

/** What registration hands on from page to page. */
export interface RegisterData {
  fromPage?: string
  authCode?: string
  nickname?: string
  method?: string
}

export interface SignIn {
  /** Seconds; missing when a stored token is taken up again. */
  expire?: number
  tokenType: string
  accessToken: string
  userid?: string
  /** Called once the token is stored. */
  handle?: () => void
}

export const useLoginStore = defineStore('login', {
  state: () => ({
    isLogin: false,
    /** "<type>__<token>". */
    authorization: '',
    /** A designer looks at a home with a token of their own: nothing of it is kept on the phone, whose own sign-in comes back afterwards. */
    isBorrowed: false,
    registerData: {} as RegisterData,
    /** The tenant's registration rules. */
    rules: {} as Record<string, unknown>,
    /** Where to go after the next sign-in. */
    afterRouterPath: '',
  }),
  getters: {
    currentUser: (): CurrentUser | undefined => root.global.currentUser,
  },
  actions: {
    /** Stores the token in every form that somebody reads. */
    USER_SIGNIN({ handle, ...token }: SignIn) {
      tokenForms.write(token)
      this.authorization = headerForm(token)
      this.isLogin = true
      this.isBorrowed = false
      handle?.()
    },
    CACHE_LOGIN(record: LocalUserInfo) {
      keepStored('cache_login_key', { ...record, _upwd: '' })
    },
    SET_REGISTER_DATA(data: RegisterData) {
      this.registerData = data
    },
    /** The last one given counts. */
    CHANGE_AFTER_ROUTER_PATH(path: string) {
      this.afterRouterPath = path
    },
  },
})
