import { getRuleConfig } from '@/common/api/rules.api'
import { alertBox } from '@/common/feedback/feedback'
import { addTexts, labelText, t } from '@/common/i18n/i18n'
import { openPage, type PageTarget } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { whenIdentity } from '@/common/session/identity'
import { readText } from '@/common/stored'
import { useSystemStore, type Identity } from '@/common/stores/system/system.store'
import type { ApplicationEntry } from '@/contracts/engine'
import en from './texts/en.json'
import zh_cn from './texts/zh_cn.json'

addTexts({ zh_cn, en })

const ROLES: Record<string, keyof Identity> = {
  teacher: 'classTeacher',
  director: 'supervisor',
  lecturer: 'lecturer',
  expert: 'expert',
}
const FOR_ALL = ['into-apply-live', 'into-live-manage', 'my-matchs', 'my-liked', 'my-voted']

const titled =
  (name: string) =>
  (routeTitle: string): PageTarget => ({ name, query: { routeTitle } })
const figures = (kind: number) => (title: string) =>
  `/center/lecturer/dashboard-detail/${encodeURIComponent(title)}/${kind}?range=0`

/** What an application's entry opens, by its key and with its title. */
const PAGES: Record<string, (title: string) => string | PageTarget> = {
  'class-notice': titled('noticeList'),
  'live-management': titled('liveList'),
  'class-lottery': titled('drawList'),
  'class-voting': titled('voteList'),
  'position-map': titled('profileJob'),
  'push-learning': titled('directorSendLearningPackage'),
  lessons: figures(5),
  'online-courses': figures(7),
  live: figures(6),
  'topic-application': (routeTitle) => ({ path: '/topics/apply', query: { routeTitle } }),
  'classroom-book': (routeTitle) => ({ path: '/classroom-book', query: { routeTitle } }),
  'into-apply-live': titled('live-apply'),
  'into-live-manage': titled('live-manage'),
  'my-matchs': () => '/match/my-join',
  'my-liked': () => '/match/match-my/zan',
  'my-voted': () => '/match/match-my/vote',
  'teach-hour': () => '/center/course/teach-hour',
}
/** Their titles stay as they were typed. */
const AS_TYPED = ['position-map', 'push-learning']

/** Applications that the company can switch off: the rule, and whether its value means "on". */
const SWITCHES: Record<string, [rule: string, isOn: (value: string) => boolean]> = {
  'into-apply-live': [
    'LIVE_ENTRANCE_SWITCH',
    (value) => readText<{ switchOpen?: string }>(value, {}).switchOpen === '1',
  ],
  'my-medal': ['MEDAL_CONFIG', (value) => Number(value) === 1],
}

/** A switch that can't be read counts as off. */
export async function componentValidate(key: string): Promise<boolean> {
  if (!SWITCHES[key]) return true
  const [rule, isOn] = SWITCHES[key]
  try {
    return isOn((await getRuleConfig({ key: rule, useStorage: false })).value)
  } catch (error) {
    console.warn(`switch of ${key}`, error)
    return false
  }
}

async function hasRole(role: readonly string[]): Promise<boolean> {
  await whenIdentity()
  return role.some((code) => useSystemStore().identity[ROLES[code]!])
}

/** The text that says why the member can't use it; empty for whoever may. */
async function refusalOf({ key, role = [] }: ApplicationEntry): Promise<string> {
  if (!(await componentValidate(key)))
    return t(key === 'into-apply-live' ? 'mrl.home.applicationClosed' : 'mrl.home.applicationOff')
  return FOR_ALL.includes(key) || (await hasRole(role)) ? '' : t('mrl.home.applicationDenied')
}

/** Opens an application that administrators offer on a page, for those who may use it. */
export async function toLink(entry: ApplicationEntry): Promise<void> {
  const { key, name = '', i18nKey } = entry
  const message = await askHere(() => refusalOf(entry))
  if (message) return alertBox({ message, confirmButtonText: t('mrl.common.110620') })
  const title = AS_TYPED.includes(key) ? name : labelText({ i18nKey, name })
  const page = PAGES[key]?.(title)
  if (page) await openPage(page)
}
