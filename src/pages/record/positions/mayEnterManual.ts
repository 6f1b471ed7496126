import type { RouteLocationNormalized } from 'vue-router'
import { dispatch } from '@/common/dispatch'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'

/** Some manuals open elsewhere, and some may not be read, which is said by then: the member stays where they are. */
export async function mayEnterManual(
  { params }: RouteLocationNormalized,
  from: RouteLocationNormalized,
): Promise<boolean | string> {
  const answer = await masked(() =>
    dispatch('getDownEncodeAuthAction', { id: String(params.id), title: t('mrl.102815'), fromZS: true }),
  )
  if (answer) return !answer.url
  // A link from outside has nowhere to stay.
  return from.matched.length ? false : '/'
}
