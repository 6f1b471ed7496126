import type { RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import { dispatch, type Actions } from '@/common/dispatch'
import { edition } from '@/common/settings/site'

/** Texts that a low-code page takes from the route whose place it takes. */
export function getpageVariable({
  meta,
  params,
  query,
}: Pick<RouteLocationNormalized, 'meta' | 'params' | 'query'>): Record<string, string> {
  const named = (letter: string, values: object) =>
    Object.entries(values).map(([key, value]) => [`${letter}${key}`, String(value)])
  return { titleName: String(meta.title ?? ''), ...Object.fromEntries([...named('p', params), ...named('q', query)]) }
}

/** Made by the company's platform: both sets come with the edition. */
type PageIds = Record<string, string | undefined>
const paasPageIds = (): PageIds => edition<PageIds>('paasPageIds', {})
const paasPageIds3 = (): PageIds => edition<PageIds>('paasPageIds3', {})
const NEWER = 2
export const getPaasPageId: Actions['getPaasPageId'] = (page, paasTrainSwitch) => {
  const key = page.replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase())
  return Promise.resolve(
    paasTrainSwitch ? (paasTrainSwitch === NEWER ? paasPageIds3() : paasPageIds())[key] : undefined,
  )
}
/** Most editions have no such page in either set: then nobody waits for the company's record. */
export const hasLowCode = async (name: string): Promise<boolean> =>
  Boolean((await getPaasPageId(name, 1)) || (await getPaasPageId(name, 2)))

/** The page that the company's switch chooses for a route; with `isFirstSet` it only turns that of the first set on. */
async function find(to: RouteLocationNormalized, isFirstSet = false): Promise<true | RouteLocationRaw> {
  const name = String(to.name)
  if (!(await hasLowCode(name))) return true
  const paasTrainSwitch = await dispatch('getPaasTrainSwitch')
  const page = await getPaasPageId(name, paasTrainSwitch && isFirstSet ? 1 : paasTrainSwitch)
  return page ? { path: `/paasrend/${page}`, query: getpageVariable(to) } : true
}

/** Before a class page opens: the company may have put a low-code page in its place. */
export const toLowCode = (to: RouteLocationNormalized): Promise<true | RouteLocationRaw> => find(to)
/** For pages that have none in the newer set. */
export const toFirstLowCode = (to: RouteLocationNormalized): Promise<true | RouteLocationRaw> => find(to, true)
