import type { RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import { dispatch } from '@/common/dispatch'
import type { PaasTrainSwitch } from '@/contracts/train'

/** Texts that a low-code page takes from the route whose place it takes. */
export function getpageVariable({ meta, params, query }: Pick<RouteLocationNormalized, 'meta' | 'params' | 'query'>): Record<string, string> {
  const named = (letter: string, values: object) => Object.entries(values).map(([key, value]) => [`${letter}${key}`, String(value)])
  return { titleName: String(meta.title ?? ''), ...Object.fromEntries([...named('p', params), ...named('q', query)]) }
}

/** Before a class page opens: the company may have put a low-code page in its place. */
export async function toLowCode(to: RouteLocationNormalized): Promise<true | RouteLocationRaw> {
  const pageOf = (paasTrainSwitch: PaasTrainSwitch) => dispatch('getPaasPageId', String(to.name), paasTrainSwitch)
  // Most editions have no such page in either set: then nobody waits for the company's record.
  if (!(await pageOf(1)) && !(await pageOf(2))) return true
  const page = await pageOf(await dispatch('getPaasTrainSwitch'))
  return page ? { path: `/paasrend/${page}`, query: getpageVariable(to) } : true
}
