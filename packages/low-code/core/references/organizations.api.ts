import { onSessionChange } from '@/common/identity/forget'
import { now } from '@/common/clock'
import { urlRoot } from '@/common/settings/settings'
import { isTestView } from '../menuId'
import { isFailed, refusal, replyText } from '../request/failures'
import { askPaas, paasApiBase } from '../request/paas.api'

/** A member as the services send them. */
export interface MemberItem {
  id: string
  fullName?: string
  name?: string
  organizationId?: string
  organization?: { name?: string; [field: string]: unknown }
  headPortraitPath?: string
  [field: string]: unknown
}
export interface OrganizationItem {
  id: string
  name?: string
  parentId?: string
  /** Has departments of its own. */
  isParent?: boolean
  /** 1: in use. */
  status?: number
  [field: string]: unknown
}
/** `organizationName`: its whole path, "A->B". */
export interface OrganizationPath {
  id: string
  organizationName?: string
}

/** "paas": the page was opened without the member's rights. Every page here is one of a company's site. */
export const getWebsiteType = (): 'paas' | 'saas' => (isTestView() ? 'paas' : 'saas')

async function ask<T>(path: string, params: object, outerPageId?: string): Promise<T | undefined> {
  const { body } = await askPaas({
    url: path,
    baseURL: getWebsiteType() === 'saas' ? urlRoot : paasApiBase,
    params,
    outerPageId,
    noPopupMessage: true,
  })
  // Some refuse with a record where a list belongs: nobody may take it for an empty one.
  if (isFailed(body)) throw refusal(replyText(body!, outerPageId))
  return body as T | undefined
}
const list = async <T>(path: string, params: object, outerPageId?: string): Promise<T[]> => {
  const items = await ask<T[]>(path, params, outerPageId)
  return Array.isArray(items) ? items : []
}
/** What a member may see by their rights; without them what a picker shows to everybody. */
const isByRights = (isAuth: boolean) => isAuth && getWebsiteType() === 'saas'

export interface MemberQuery {
  organizationId?: string
  fullName?: string
  name?: string
  page?: number
  pageSize?: number
  /** 3: in use; "": all. */
  status?: 3 | ''
  exceptSelf?: boolean
  orgStatus?: string
  uri?: string
}
const memberParams = ({ fullName = '', name = '', status = 3, ...query }: MemberQuery) => ({
  status,
  fullName,
  name,
  desensitization: 0,
  ...query,
  _: now(),
})
export const getMembers = (query: MemberQuery, isAuth = true, outerPageId?: string): Promise<MemberItem[]> =>
  list(`human/member/${isByRights(isAuth) ? 'members' : 'members-picker-for-train'}`, memberParams(query), outerPageId)
export const getMembersCount = async (query: MemberQuery, isAuth = true, outerPageId?: string): Promise<number> =>
  Number(
    await ask(
      `human/member/${isByRights(isAuth) ? 'members-count' : 'members-count-picker-for-train'}`,
      memberParams(query),
      outerPageId,
    ),
  ) || 0

export const getOrganizations = (params: object, isAuth = true, outerPageId?: string): Promise<OrganizationItem[]> =>
  list(
    `system/organization/${isByRights(isAuth) ? 'granted-organization' : 'company-orgs'}`,
    { ...params, _: now() },
    outerPageId,
  )
export const findChildOrganizations = (parentId: string, outerPageId?: string): Promise<OrganizationItem[]> =>
  list('system/organization/find-children', { parentId, filterStatus: false, _: now() }, outerPageId)

/** Who asks for the same soon after shares the answer; one that failed is nobody's, and the next member asks anew. */
function remembered<T>(load: (key: string, outerPageId?: string) => Promise<T>, milliseconds = 10_000) {
  const known = new Map<string, { at: number; answer: Promise<T> }>()
  onSessionChange(() => known.clear())
  return (key: string, outerPageId?: string): Promise<T> => {
    for (const [old, { at }] of known) if (Date.now() - at > milliseconds) known.delete(old)
    const found = known.get(key)
    if (found) return found.answer
    const own = { at: Date.now(), answer: load(key, outerPageId) }
    known.set(key, own)
    own.answer.catch(() => known.get(key) === own && known.delete(key))
    return own.answer
  }
}
const isKnownByIds = () => getWebsiteType() === 'saas'
/** Ids joined by commas. Pages without rights have no such service. */
export const findMembersByIds = remembered<MemberItem[]>((ids, outerPageId) =>
  isKnownByIds() ? list('human/paas/member/find-by-ids', { ids }, outerPageId) : Promise.resolve([]),
)
export const findOrganizationsByIds = remembered<OrganizationPath[]>((ids, outerPageId) =>
  isKnownByIds() ? list('system/paas/organization/find-by-ids', { ids }, outerPageId) : Promise.resolve([]),
)

// The service offers these, too; no page asks for them yet.

const grantedFor = remembered(
  (uri, outerPageId) =>
    ask<OrganizationItem>('system/organization/max-grant-organization', { uri: uri || undefined }, outerPageId),
  Infinity,
)
/** The largest organisation that the member's rights under a menu reach. */
export const getMaxGrantOrganization = (
  { uri = '' }: { uri?: string } = {},
  outerPageId?: string,
): Promise<OrganizationItem | undefined> => grantedFor(uri, outerPageId)
