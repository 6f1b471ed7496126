import type { Actions } from '@/common/dispatch'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { askHere } from '@/common/navigation/stillHere'
import { getExternalActivityIds } from './activity.api'

export { getExternalActivityIds }

/** Opens an activity of another site; some lists know it only by its id. */
export const gotoEexternalActivity: Actions['gotoEexternalActivity'] = async ({ id, url, name }) => {
  const [found] = url ? [{ url, name }] : await askHere(() => getExternalActivityIds({ ids: id }))
  if (!found?.url) return toast(t('mrl.activity.gone'))
  await dispatch('jumpToUrl', { url: found.url, title: found.name ?? name, id })
}
