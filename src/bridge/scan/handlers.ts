/*
 * Gives each host its own `scanCode`, imported when first needed.
 */
import type { HostHandlers } from '../hosts/hosts'
import type * as Scanners from './scanners'

/**
 * `keyof typeof Scanners` makes a misspelt name a type error, and the type import loads nothing.
 */
const scanner = (name: keyof typeof Scanners) => () => import('./scanners').then((all) => ({ scanCode: all[name] }))

export default {
  native: { scanCode: scanner('onPhone') },
  wechat: { scanCode: scanner('inWechat') },
  dingtalk: { scanCode: scanner('inDingTalk') },
  lanxin: { scanCode: scanner('inLanxin') },
  dovrel: { scanCode: scanner('inStaffApp') },
} satisfies HostHandlers
