import { messageAllMessageNumber } from '@/common/api/home.api'
import { getRulesConfig } from '@/common/api/system.api'
import { bus } from '@/common/bus'
import { currentLanguage, mergeLocaleMessage } from '@/common/i18n/i18n'
import { keepRules, RULE_KEYS } from '@/common/session/rules'
import { getLearnPlatform, onSessionChange, whenFirstData, whenRules, whenSettings } from '@/common/session/session'
import { useHomeStore } from '@/common/stores/home/home.store'
import { keepHome } from '@/common/stores/home/keptHome'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { HomeRecord } from './home.types'
import { fetchHome, takeHome } from './homeRecord'

let latest = 0
/** Only the first home of a session finds them on their way. */
let knowsRules = false
let session = 0
onSessionChange(() => {
  latest++
  session++
  knowsRules = false
})

/** Texts that administrators wrote for this home. */
async function loadHomeTexts(id: string): Promise<void> {
  const { i18nSdk } = await import('@/common/i18n/dictionaries')
  mergeLocaleMessage(currentLanguage(), await i18nSdk.getDynamicTagDict(id))
}

async function loadUnreadCount(): Promise<void> {
  const own = session
  const { innerCount, atCount } = await messageAllMessageNumber()
  if (own === session) useHomeStore().HOME_SET_RED_NUMBER((innerCount ?? 0) + (atCount ?? 0))
}

/** Rules may have changed since the last home; the old ones serve until the new are in. */
async function refreshRules(): Promise<void> {
  const own = session
  const rules = await getRulesConfig({ keys: RULE_KEYS.join(','), orgId: getLearnPlatform().companyId })
  if (own !== session) return
  useSysStore().SET_RULE_CONFIG_ALL(rules)
  keepRules(rules)
}

const quietly = (what: string, step: Promise<unknown>) => void step.catch((error: unknown) => console.warn(what, error))

/**
 * The frame's work for a home. Everything is asked for at once; only the order in which the answers take effect is fixed:
 * rules, the member, the home.
 */
export async function loadHomeFrame(homeConfigId: string): Promise<HomeRecord> {
  const own = ++latest
  quietly('settings', whenSettings())
  quietly('texts of the home', loadHomeTexts(homeConfigId))
  if (useLoginStore().isLogin) quietly('unread messages', loadUnreadCount())
  if (knowsRules) quietly('rules', refreshRules())
  try {
    const [, , record] = await Promise.all([whenRules(), whenFirstData(), fetchHome(homeConfigId)])
    if (own === latest) {
      knowsRules = true
      takeHome(record)
      keepHome('frame', record)
      bus.emit('initHome')
    }
    return record
  } catch (failure) {
    if (own === latest) {
      useHomeStore().HOME_LOAD_END(false)
      useHomeStore().HOME_LOAD_STATUE('loadError')
    }
    throw failure
  }
}
