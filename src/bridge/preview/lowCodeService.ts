import { root } from '@/common/root'
import { getLearnPlatform } from '@/common/session/session'
import { urlRoot } from '@/common/settings/settings'

const WORKFLOW_PAGES = [
  '/workflow/extendFlow',
  '/workflow/businessportal',
  '/workflow/student-terminal-workflow',
  '/workflow/student-terminal-flowform',
  '/workflow/flowform',
  'useType=personal',
  '/workflow/flowRecord',
  '/workflow/flowChart',
  '/workflow-next/originFlow',
  '/workflow-next/design/businessSimplify',
]

/** Which of the platform's services the current page belongs to; an ordinary page of the app to none. */
export function runtimeEnv(): 'paas' | 'saas' | undefined {
  const { href } = location
  if (/\/(website|paasrend)\//.test(href)) return href.includes('permitEnable=0') ? 'paas' : 'saas'
  return WORKFLOW_PAGES.some((part) => href.includes(part)) ? 'saas' : undefined
}

export const companyId = (): string => root.global.currentUser?.rootOrganization?.id ?? getLearnPlatform().companyId
/** The low-code services have paths of their own for the same files. */
export const inService = (saas: string, lowCode: string): string =>
  runtimeEnv() === 'saas' ? urlRoot + saas : `gwapi/v1/${lowCode}`
/** Tells the service which page the file belongs to. */
export const ofPage = (pageId?: string) => (pageId ? { headers: { pageId } } : {})
