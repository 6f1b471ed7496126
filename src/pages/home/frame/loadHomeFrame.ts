import { messageAllMessageNumber } from '@/common/api/home.api'
import { getRulesConfig } from '@/common/api/system.api'
import { bus } from '@/common/bus'
import { i18n, currentLanguage, mergeLocaleMessage } from '@/common/i18n/i18n'
import { RULE_KEYS } from '@/common/session/rules'
import { getLearnPlatform, whenFirstData, whenRules, whenSettings } from '@/common/session/session'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { HomeRecord } from './home.types'
import { fetchHome, takeHome } from './homeRecord'

let latest = 0
let knowsRules = false

/** Texts that administrators wrote for this home. */
async function loadHomeTexts(id: string): Promise<void> {
  const { i18nSdk } = await import('@/common/i18n/dictionaries')
  mergeLocaleMessage(currentLanguage(), await i18nSdk.getDynamicTagDict(id))
}

async function loadUnreadCount(): Promise<void> {
  const { innerCount = 0, atCount = 0 } = await messageAllMessageNumber()
  useHomeStore().HOME_SET_RED_NUMBER(innerCount + atCount)
}

/** Rules may have changed since the last home; the old ones serve until the new are in. */
async function refreshRules(): Promise<void> {
  useSysStore().SET_RULE_CONFIG_ALL(await getRulesConfig({ keys: RULE_KEYS.join(','), orgId: getLearnPlatform().companyId }))
}

const quietly = (what: string, step: Promise<unknown>) => void step.catch((error: unknown) => console.warn(what, error))

/**
 * The frame's work for a home. Everything is asked for at once; only the order in which the answers take effect is fixed:
 * rules, the member, the home.
 */
export async function loadHomeFrame(homeConfigId: string): Promise<HomeRecord> {
  const own = ++latest
  const asked = fetchHome(homeConfigId)
  const settings = whenSettings()
  quietly('settings', settings)
  quietly('texts of the home', loadHomeTexts(homeConfigId))
  if (useLoginStore().isLogin) quietly('unread messages', loadUnreadCount())
  if (knowsRules) quietly('rules', refreshRules())
  try {
    // A failure of the last must not count as nobody's while the first are still awaited.
    const [, , record] = await Promise.all([whenRules(), whenFirstData(), asked])
    knowsRules = true
    if (own === latest) {
      takeHome(record)
      bus.emit('initHome')
    }
    return record
  } catch (failure) {
    if (own === latest) {
      useHomeStore().HOME_LOAD_END(false)
      useHomeStore().HOME_LOAD_STATUE('loadError')
    }
    console.warn(`${i18n.t('mrl.1065568')} home`, failure)
    throw failure
  }
}
