import { getRulesConfig } from '@/common/api/rules.api'
import { bus } from '@/common/bus'
import { currentLanguage, mergeLocaleMessage, t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { keepRules, RULE_KEYS } from '@/common/session/rules'
import { getLearnPlatform, onSessionChange, whenFirstData, whenRules, whenSettings } from '@/common/session/session'
import { useHomeStore } from '@/common/stores/home/home.store'
import { keepHome } from '@/common/stores/home/keptHome'
import { countUnread } from '@/common/stores/home/unread'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { HomeRecord } from './home.types'
import { fetchHome, takeHome } from './homeRecord'

/** The home that was asked for last. */
let wanted = ''
/** Only the first home of a session finds them on their way. */
let knowsRules = false
onSessionChange(() => {
  wanted = ''
  knowsRules = false
})

/** Another home stands in front: what the last one still waits for would put up its name, footer and rights there. */
export const dropHome = (): void => void (wanted = '')

/** A home that is still on its way already bears its own name, as far as the last one knows it. */
export function nameHome(id: string): void {
  dropHome()
  const home = useHomeStore()
  const { homeConfig = [], businessConfig = [] } = home.homeTopNavs ?? {}
  home.HOME_SET_HOME_HEAD_NAME(
    [...homeConfig, ...businessConfig].find((other) => other.id === id)?.name || t('mrl.101945'),
  )
}

/** Texts that administrators wrote for this home. */
export async function loadHomeTexts(id: string): Promise<void> {
  const { i18nSdk } = await import('@/common/i18n/dictionaries')
  mergeLocaleMessage(currentLanguage(), await i18nSdk.getDynamicTagDict(id))
}

/** Rules may have changed since the last home; the old ones serve until the new are in. */
async function refreshRules(): Promise<void> {
  const rules = await getRulesConfig({ keys: RULE_KEYS.join(','), orgId: getLearnPlatform().companyId })
  useSysStore().SET_RULE_CONFIG_ALL(rules)
  keepRules(rules)
}

/** What the home comes without. */
function loadBeside(homeConfigId: string): void {
  quietly('settings', whenSettings())
  quietly('texts of the home', loadHomeTexts(homeConfigId))
  if (useLoginStore().isLogin) quietly('unread messages', countUnread())
  if (knowsRules) quietly('rules', refreshRules())
}

/**
 * The frame's work for a home. Everything is asked for at once; only the order in which the answers take effect is fixed:
 * rules, the member, the home.
 */
export async function loadHomeFrame(homeConfigId: string): Promise<HomeRecord> {
  wanted = homeConfigId
  // Behind the home and its content: a browser keeps few connections.
  setTimeout(() => loadBeside(homeConfigId))
  try {
    const [, , record] = await Promise.all([whenRules(), whenFirstData(), fetchHome(homeConfigId)])
    if (wanted === homeConfigId) {
      knowsRules = true
      takeHome(record)
      keepHome('frame', record)
      bus.emit('initHome')
    }
    return record
  } catch (failure) {
    if (wanted === homeConfigId) {
      useHomeStore().HOME_LOAD_END(false)
      useHomeStore().HOME_LOAD_STATUE('loadError')
    }
    throw failure
  }
}
