/*
 * Holds the starting lists of sign-in ways, which useLoginRules combines with the tenant's rules.
 * When the rules leave no tab open, it falls back on the first entry of tabs, so the order there
 * matters.
 */
import type { WayIn } from '@/components/sign-in/service/rules'

export interface LoginTab extends WayIn {
  field: 'account' | 'dynamicCode'
  name: string
}
/** As they stand until the tenant's rules are in. */
export const tabs: readonly LoginTab[] = [
  { field: 'account', name: 'mrl.101593', isOpen: 1, order: 1 },
  { field: 'dynamicCode', name: 'mrl.258749867701178368', isOpen: 1, order: 2 },
]

export interface OtherWay extends WayIn {
  field: 'wechatAuthorize' | 'workWechatAuthorize' | 'faceLogin'
  name: string
  icon: string
}
/**
 * These begin closed with isOpen 0, unlike the tabs.
 */
export const thirds: readonly OtherWay[] = [
  { field: 'wechatAuthorize', name: 'mrl.login.wechat', icon: 'message', isOpen: 0, order: 1 },
  { field: 'workWechatAuthorize', name: 'mrl.login.workWechat', icon: 'group', isOpen: 0, order: 2 },
  { field: 'faceLogin', name: 'mrl.login.face', icon: 'smile', isOpen: 0, order: 3 },
]
