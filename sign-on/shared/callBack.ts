import { edition } from '@/common/settings/site'
import { encoded } from './query'

/** Only the edition's own targets get a code: these addresses, and what lies below them. */
export const isAllowedTarget = (address: string): boolean => edition<string[]>('redirectTargets', [])
  .some((target) => address === target || address.startsWith(`${target.replace(/\/$/, '')}/`) || address.startsWith(`${target}?`))

/** Where another service takes a member's code. */
export const callBack = (address: string, code: string, state = ''): string =>
  `${address}${address.includes('?') ? '&' : '?'}code=${encoded(code)}${state && `&state=${encoded(state)}`}`
