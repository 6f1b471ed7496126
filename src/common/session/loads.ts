import { getRulesConfig } from '@/common/api/rules.api'
import { setSimplification } from '@/common/guests/guests'
import { RequestFailure } from '@/common/request/failure'
import { root } from '@/common/root'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { keepStored } from '@/common/stored'
import { keepTenant } from '@/common/stores/sys/keptTenant'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { onSessionChange } from '../identity/forget'
import { getLearnPlatform, getLocalUserInfo } from '../identity/localUser'
import { saveNativeCache } from './phone'
import { keepRules, RULE_KEYS } from './rules'
import { getCloudFileConfig, getHomeFirst, getSettingAction } from './session.api'
import type { CurrentUser, FirstData, RuleConfigs, SettingData } from '../identity/session.types'

/** Nothing at all is no answer: kept as one, it would leave the home closed until the app is opened anew. */
async function filled<T>(answering: Promise<T>): Promise<T> {
  const answer = await answering
  if (!answer) throw new RequestFailure(0, {}, 'an empty answer')
  return answer
}

/** Starts with the first who asks and answers everybody after; a failed load is asked again by the next one. */
function oncePerSession<T>(load: () => Promise<T>, take: (answer: T) => void): () => Promise<T> {
  let running: Promise<T> | undefined
  onSessionChange(() => (running = undefined))
  const get = (): Promise<T> => (running ??= start())
  function start(): Promise<T> {
    // Whoever asked in a session that is over gets what holds now, never the former member's data.
    const own: Promise<T> = filled(load()).then(
      (answer) => {
        if (running !== own) return get()
        take(answer)
        return answer
      },
      (failure: unknown) => {
        if (running !== own) return get()
        running = undefined
        // Whoever tried again dropped what never answered, and waits here by now.
        if (failure instanceof RequestFailure && failure.isAborted) return get()
        throw failure
      },
    )
    return own
  }
  return get
}

/** Fills in what isn't known yet: pages may have changed the rest since. */
function know({ currentUser, ...more }: { currentUser?: CurrentUser; [field: string]: unknown }): void {
  const known = root.global.currentUser
  if (known && !currentUser) return
  for (const [field, value] of Object.entries(more)) root.global[field] ??= value
  if (currentUser) root.global.currentUser = { ...currentUser, ...known }
}

/** The tenant's settings, with where its files are. */
export const whenSettings = oncePerSession<SettingData>(
  async () => {
    const { companyId, companyName } = getLearnPlatform()
    const name = getLocalUserInfo()?._companyname || companyName
    // Of a company that was typed only the name is known.
    const id = name === companyName ? companyId : ''
    const [data, cloud] = await Promise.all([
      getSettingAction({ id: id || undefined, company_name: name || undefined }),
      getCloudFileConfig(),
    ])
    return data && { ...data, cloudFileConfig: cloud ?? {} }
  },
  (data) => {
    const { currentUser, organization, resourceConfigs, cdnPreviewAddress, cloudFileConfig = {} } = data
    useSysStore().SYSTEM_SET_SETTING_DATA(data)
    useSysStore().SET_CLOUD_FILE_CONFIG(cloudFileConfig)
    keepTenant(data)
    know({ currentUser, organization, resourceConfigs, cdnPreviewAddress, cloudFileConfig })
    void setSimplification()
  },
)

/** The tenant's rule configurations. */
export const whenRules = oncePerSession<RuleConfigs>(
  () => getRulesConfig({ keys: RULE_KEYS.join(','), orgId: getLearnPlatform().companyId }),
  (rules) => {
    useSysStore().SET_RULE_CONFIG_ALL(rules)
    keepRules(rules)
  },
)

/** Who is here: the member, or for a guest the tenant alone. */
export const whenFirstData = oncePerSession<FirstData>(getHomeFirst, (first) => {
  const { isLogin, isBorrowed } = useLoginStore()
  if (isLogin && !isBorrowed) {
    keepStored('localStorage_cache_user_data', first)
    saveNativeCache()
  }
  useHomeStore().HOME_SET_USER_FIRST_DATAS(first)
  know(first)
})
