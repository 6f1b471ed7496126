import type { RouteParamsRaw } from 'vue-router'
import { openPage, useAppRouter, type PageTarget } from '@/common/navigation/navigation'
import { besideAddress } from '@/common/session/afterSignIn'

/** The server turns people away while too many are here: the page that waits stands in for the one in front, and leads back to it. */
export async function waitForRoom(): Promise<void> {
  const path = location.hash.slice(1) || '/'
  if (path.startsWith('/flowLimitRetry')) return
  const waiting = {
    name: 'flowLimitRetry',
    params: { blocked: besideAddress() },
    query: { to: JSON.stringify({ path }) },
  }
  await openPage(waiting, { replace: true })
}

/** The page that was refused, as the waiting page's address names it. Anybody can write that: only an address counts, and nothing that pages hand on beside theirs. */
export function blockedPage(location: string): PageTarget {
  const own = JSON.parse(location) as PageTarget | string
  if (typeof own === 'string') return { path: own }
  const {
    name,
    params,
    query,
    path = useAppRouter().resolve({ name, params: params as RouteParamsRaw }).fullPath,
  } = own
  return { path, query }
}
