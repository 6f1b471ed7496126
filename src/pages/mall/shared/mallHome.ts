import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { readStored } from '@/common/stored'

const LAST_HOME = 'pageIndex'

interface HomeRoute {
  name?: string
  params?: Record<string, unknown>
  query?: Record<string, string>
}

/** From where an order came, it leads back to the home that the member was on last. */
export async function returnToHome(from: string): Promise<void> {
  const { name, params, query } = readStored<HomeRoute>(LAST_HOME, {})
  await openPage(
    name
      ? { name, params, query }
      : { path: '/integral-mall/index', query: { comefrom: from, icon: 'true', routeTitle: t('mrl.107742') } },
    { replace: true },
  )
}
