import type { RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import { dispatch } from '@/common/dispatch'
import { confirmBox } from '@/common/feedback/feedback'
import { appSkillIdentificationUrl } from '@/common/guests/tenantPages'
import { t } from '@/common/i18n/i18n'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'

/** Pages that have a twin for guests, by id. */
export const pageIdmap: Record<string, { noAuthPageId: string; url: string } | undefined> = {
  '1675683069762457602': { noAuthPageId: '601314844771098625', url: appSkillIdentificationUrl },
}

async function isOpenToGuests({ query }: RouteLocationNormalized, url: string): Promise<boolean> {
  if ('access' in query) return Boolean(query.access)
  if (useHomeStore().isHomeOpen === undefined)
    await dispatch('loadGuestRules').catch((failure: unknown) => console.warn('rules for guests', failure))
  return useHomeStore().enableListPage.includes(url)
}

/** Before such a page opens: guests get its twin where the company lets them, and are asked to sign in elsewhere. */
export async function toNoAuthPage(
  to: RouteLocationNormalized,
  from: RouteLocationNormalized,
): Promise<boolean | RouteLocationRaw> {
  const row = pageIdmap[String(to.params.id)]
  if (!row || useLoginStore().isLogin) return true
  if (await isOpenToGuests(to, row.url))
    return { name: 'paasrend', params: { id: row.noAuthPageId }, query: to.query, replace: true }
  const isWanted = await confirmBox({
    message: t('mrl.458481149698772992'),
    messageAlign: 'left',
    cancelButtonText: t('mrl.105041'),
    confirmButtonText: t('mrl.105044'),
  })
  if (isWanted) return { path: '/login', query: { redirect: row.url } }
  // Opened by a link there is no page to stay on.
  return from.matched.length ? false : { path: '/home', replace: true }
}
