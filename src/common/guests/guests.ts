import { getSimplificationConfig } from '@/common/api/rules.api'
import { confirmBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { isPreview } from '@/common/platform/pageMode'
import { readText } from '@/common/stored'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'

export * from './tenantPages'

/** Kinds of detail page: 1 course, 2 subject, 3 training class, 4 skill identification. */
export type DetailKind = 1 | 2 | 3 | 4
export const KINDS = { 1: 'course', 2: 'subject', 3: 'train', 4: 'skill' } as const

/** A guest visits the app itself, not a preview of it. */
export const neitherLoginNorPreview = (): boolean => !useLoginStore().isLogin && !isPreview()

/** The lists behind a home: they are as open as it is itself. */
const LISTS = ['home-more-type', 'newAndHotList', 'recommend-list']

/** Whether a guest may browse the current page; the key "home" asks for the business home. */
export function ifEnablePageApp(pageKey?: string): boolean {
  if (!neitherLoginNorPreview()) return false
  const { enableListPage, isHomeOpen } = useHomeStore()
  const isBusinessHomeOpen = enableListPage.includes('business-home')
  if (pageKey === 'home') return isBusinessHomeOpen
  const isOn = (pages: string[]) => pages.includes(String(currentPage().name))
  // The company's home is in no list: it says so itself.
  if ((isBusinessHomeOpen && isOn(LISTS)) || (isHomeOpen && isOn(['home-index', ...LISTS]))) return true
  return enableListPage.some((page) => location.href.includes(page))
}

/** The gate before a detail page opens. True: the caller stops, and a guest is offered the sign-in. */
export function browseDetailApp(kind?: DetailKind, pageKey?: string): boolean {
  if (useLoginStore().isLogin) return false
  const home = useHomeStore()
  const page = currentPage()
  if (kind && home.enableDetailBrowse[KINDS[kind]] && ifEnablePageApp(pageKey)) {
    if (['business-home', ...LISTS].includes(String(page.name))) home.HOME_SET_PAGE_ID('home')
    else if (['home-branch-list', 'branch-list'].includes(String(page.name)))
      home.HOME_SET_PAGE_ID(String(page.params.pageId ?? ''))
    return false
  }
  void offerSignIn(page.fullPath)
  return true
}

async function offerSignIn(redirect: string): Promise<void> {
  const box = {
    title: '',
    message: t('mrl.458481149698772992'),
    confirmButtonText: t('mrl.105045'),
    cancelButtonText: t('mrl.105041'),
    className: 'login-confirm',
  }
  if (await confirmBox(box)) await openPage({ path: '/login', query: { redirect } })
}

interface SimplificationRules {
  mainSwitch?: number | string
  rules?: { businessType: number | string; switch: number | string }[]
}

/** Loads which business types show simplified detail pages. When that fails, the switches stay as they were. */
export async function setSimplification(): Promise<void> {
  const sys = useSysStore()
  const organizationId = sys.settingData.organization?.id
  if (!organizationId) return
  try {
    const rules = readText<SimplificationRules | undefined>(
      (await getSimplificationConfig(organizationId)).COMPANY_DEGRADATION_DETAIL_CONFIG?.value,
      undefined,
    )
    if (rules) sys.SET_MODULE_SIMPLIFICATION_SWITCH(readSwitches(rules))
  } catch (failure) {
    console.warn('simplified pages', failure)
  }
}

function readSwitches({ mainSwitch, rules = [] }: SimplificationRules): Record<string, boolean> {
  const isOn = (state?: number | string) => Number(state) === 1
  return Object.fromEntries(rules.map((rule) => [rule.businessType, isOn(mainSwitch) && isOn(rule.switch)]))
}

/** Whether detail pages of a business type hide their extras. */
export const openSimplification = (businessType?: number | string): boolean =>
  Boolean(businessType) && !isPreview() && Boolean(useSysStore().moduleSimplificationSwitch[businessType!])
