import { until } from '@vueuse/core'
import { ifEnablePageApp } from '@/common/guests/guests'
import { openThing, type ThingKind } from '@/common/navigation/openThing'
import { quietly } from '@/common/quietly'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { LaunchLink } from '@/contracts/device'
import { startPlugin } from '../startPlugin'
import { isStarting } from './startPages'

/** As launch links number them; compared as texts: a number names nothing. */
const KINDS: Partial<Record<string, ThingKind>> = {
  1: 'course',
  2: 'subject',
  3: 'knowledge',
  4: 'live',
  6: 'survey',
  8: 'question',
  9: 'question',
  10: 'question',
  11: 'question',
  12: 'live',
  14: 'article',
}

async function open({ id, type, homeConfigId }: LaunchLink): Promise<void> {
  const kind = typeof type === 'string' ? KINDS[type] : undefined
  if (kind === 'live') await openThing(kind, id, type === '12' ? { newliveType: 12 } : {})
  else if (kind)
    await openThing(kind, id, kind === 'question' ? { type } : kind === 'knowledge' ? { homeConfigId } : {})
}

/** A value of a launch address. Messengers put a query of their own before it; old clients escape characters as %uXXXX. */
export function readLaunchAddress(address: string, name: string): string | null {
  const query = address.split('?')[address.includes('?from=singlemessage') ? 2 : 1] ?? ''
  const found = query.split('&').find((pair) => pair.startsWith(`${name}=`))
  return found === undefined ? null : unescape(found.slice(name.length + 1))
}

/** Not opened yet. What came before the sign-in is left to the home. */
let waiting: LaunchLink | undefined

async function follow(link: LaunchLink): Promise<void> {
  waiting = link
  if (isStarting()) await until(isStarting).toBe(false)
  if (waiting !== link || !(useLoginStore().isLogin || ifEnablePageApp())) return
  waiting = undefined
  await open(link)
}

/** iOS keeps the address until `clearSchemeURL`. */
export async function getSchemeURL(): Promise<void> {
  await startPlugin('iosStartShareFunc', {
    iosSuc: (answer) => {
      const address = String(answer ?? '')
      const read = (name: string) => readLaunchAddress(address, name)
      const [id, type] = [read('id'), read('type')]
      if (id && type)
        quietly('launch link', follow({ id, type, homeConfigId: (type === '3' && read('homeConfigId')) || undefined }))
    },
  })
}

export async function clearSchemeURL(): Promise<void> {
  await startPlugin('iosClearShareFunc')
}

/** Android raises `shareStart` for each start by a link; reading it uses it up. */
export async function deepShare(): Promise<void> {
  if (waiting) quietly('launch link', follow(waiting))
  if (Number(window.shareStart) !== 1) return
  window.shareStart = false
  await startPlugin('androidStartShareFunc', {
    androidSuc: (answer) => {
      const link = JSON.parse(String(answer)) as LaunchLink
      if (link.id && link.resourceID !== '0') quietly('launch link', follow(link))
    },
  })
}
