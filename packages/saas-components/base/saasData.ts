import { inject, provide, toValue, type InjectionKey, type MaybeRefOrGetter } from 'vue'
import { dispatch, type Actions } from '@/common/dispatch'
import { browseDetailApp, ifEnablePageApp } from '@/common/guests/guests'
import { basePointNetRequest } from '@/common/reports/reports'
import { root } from '@/common/root'
import { getCloudFilePreUrl, getModuleCoverUrl } from '@/common/settings/addresses'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** The home that a widget stands on. */
export interface WidgetHome {
  /** The home configuration; its id is sent as `homeConfigId`. `type`: as in `HomeConfig`. */
  branch: { id: string; type?: number }
  /** The tenant organisation of that home. */
  organization: { id: string }
}

const HOME: InjectionKey<MaybeRefOrGetter<WidgetHome>> = Symbol('home of the widgets')

/** Each page that draws widgets says which home they stand on. */
export const provideWidgetHome = (home: MaybeRefOrGetter<WidgetHome>): void => provide(HOME, home)

/** What widgets know of their host. Everything is read when it is asked for: members and homes change while widgets stay. */
export function useSaasData() {
  const home = inject(HOME, { branch: { id: '' }, organization: { id: '' } })
  return {
    get branch() {
      return toValue(home).branch
    },
    get organization() {
      return toValue(home).organization
    },
    /** The open home is a business home: targets carry its id. */
    get branchMark() {
      return useSysStore().branchMark
    },
    get cloudFileOpen() {
      return useSysStore().cloudFileOpenFlag
    },
    get currentUser() {
      return root.global.currentUser
    },
    get branchOrganizationId() {
      return useHomeStore().homeSelectCompony
    },
    imgRedirect: getModuleCoverUrl,
    getCloudFilePreUrl,
    getLocalBackendUrl,
    basePointNetRequest,
    ifEnablePage: ifEnablePageApp,
    browseDetailApp,
    callHandler: ((...args) => dispatch('callHandler', ...args)) as Actions['callHandler'],
  }
}

export type SaasData = ReturnType<typeof useSaasData>
