import { edition } from '@/common/settings/site'
import { encoded } from './query'

/** Where an address leads once the browser has read it, dots and escapes included; its query may be anything. */
function placeOf(address: string): string | undefined {
  try {
    const { origin, pathname } = new URL(address)
    return origin === 'null' ? undefined : origin + pathname
  } catch {
    return undefined // No whole address.
  }
}

/** Only the edition's own targets get a code. */
export function isAllowedTarget(address: string): boolean {
  const place = placeOf(address)
  return place !== undefined && edition<string[]>('redirectTargets', []).some((target) => placeOf(target) === place)
}

/** Where another service takes a member's code. What stands behind "#" never reaches it. */
export function callBack(address: string, code: string, state = ''): string {
  const [target = '', ...fragment] = address.split('#')
  return [
    `${target}${target.includes('?') ? '&' : '?'}code=${encoded(code)}${state && `&state=${encoded(state)}`}`,
    ...fragment,
  ].join('#')
}
