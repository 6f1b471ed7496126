import { defineStore } from 'pinia'
import type { CurrentUser } from '@/common/identity/session.types'
import { root } from '@/common/root'
import { edition } from '@/common/settings/site'
import '../pinia'

export interface Identity {
  classTeacher?: boolean
  supervisor?: boolean
  lecturer?: boolean
  expert?: boolean
}

/** A home of the member's organisation (type 0) or of a branch. */
export interface HomeItem {
  id: string
  name: string
  type: number
  [field: string]: unknown
}

export interface UserProfile extends CurrentUser {
  memberDetail?: { headPortraitPath?: string; [field: string]: unknown }
}

export const useSystemStore = defineStore('system', {
  state: () => ({
    /** The member's roles. */
    identity: {} as Identity,
    /** Display text of the roles. */
    identityName: '',
    userInfo: {} as Partial<UserProfile>,
    /** Language code. */
    language: localStorage.getItem('LanguageSelection') ?? '',
    /** The build for the iOS store, in which the member chooses the site. */
    iosStore: edition('iosStore', false),
    /** A push message that came before the home was there. */
    pushCacheMsg: undefined as unknown,
    organizationSelect: undefined as HomeItem | undefined,
    /** The member may not see the business home. */
    branchRight: false,
    homeSticky: false,
    /** The messenger's own functions may be called. */
    wechatReady: false,
  }),
  getters: {
    currentUser: (): CurrentUser | undefined => root.global.currentUser,
  },
  actions: {
    SET_IDENTITY(identity: Identity, name = '') {
      this.identity = identity
      this.identityName = name
    },
    SET_USER_INFO(profile: UserProfile) {
      this.userInfo = profile
    },
    SET_LANG(code: string) {
      this.language = code
    },
    SET_PUSH_CACHE_MSG(message: unknown) {
      this.pushCacheMsg = message
    },
    SYSTEM_SET_ORGANIZATION_ID_SELECT(home: HomeItem) {
      this.organizationSelect = home
    },
    SET_BRANCH_RIGHT(isRefused: boolean) {
      this.branchRight = isRefused
    },
    SET_HOME_STICKY(isSticky: boolean) {
      this.homeSticky = isSticky
    },
    SET_WECHAT_READY(isReady: boolean) {
      this.wechatReady = isReady
    },
  },
})
