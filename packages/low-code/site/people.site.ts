/*
 * Answers requests for members and departments from the data of the company in the call. Searches
 * for staff go through one filter, which the page and the count share, while lookups by ids filter
 * the full lists directly. Departments form a tree through parentId, walked downwards to search a
 * branch and upwards to write out a path.
 */
import type { Organization, SiteAnswers, SiteCall } from '~/local/site/types'
import { page } from '~/local/site/types'
import { cardOf } from '~/local/site/user'
import { staffOf } from './staff'

/** A department with all below it. */
function within({ organizations }: SiteCall['company'], id: string): Set<string> {
  // Starts with the department itself, so its own staff count as well as those below.
  const found = new Set([id])
  // Departments stand behind those that they belong to.
  for (const { id: own, parentId } of organizations) if (found.has(parentId)) found.add(own)
  return found
}
/** Everybody but who asks; by name, account and department. */
function findStaff(call: SiteCall) {
  const { fullName = '', name = '', organizationId } = call.query
  // Without an organizationId this stays undefined, and the filter below lets all departments
  // pass.
  const departments = organizationId ? within(call.company, organizationId) : undefined
  return staffOf(call).filter(
    (one) =>
      one.id !== call.member.id &&
      one.fullName.includes(fullName) &&
      one.name.includes(name) &&
      (!departments || departments.has(one.organization.id)),
  )
}

export const staffPage = (call: SiteCall) => page(findStaff(call), call.query).items.map(cardOf)
/**
 * Counts all matches, not just those on the requested page, so that the total fits the list.
 */
export const staffCount = (call: SiteCall) => findStaff(call).length

/**
 * Climbs to the top and joins the names on the way back, as in Company->Plant->Workshop. It stops
 * where no organization has the parentId, so the chain of parents must have an end.
 */
const pathOf = ({ organizations }: SiteCall['company'], { name, parentId }: Organization): string => {
  const parent = organizations.find(({ id }) => id === parentId)
  return parent ? `${pathOf({ organizations } as SiteCall['company'], parent)}->${name}` : name
}
const departments = ({ company }: SiteCall) =>
  company.organizations.map(({ id, name, code, parentId }) => ({
    id,
    name,
    code,
    parentId,
    status: 1,
    isParent: company.organizations.some((one) => one.parentId === id),
  }))
/**
 * Splits '7,9' into '7' and '9' without trimming. The lookups filter by this list, so results keep
 * the order of the data, a repeated id yields one entry and an unknown id none.
 */
const idsOf = ({ query }: SiteCall) => (query.ids ?? '').split(',')

/** People and departments that fields of low-code pages point at. */
export default {
  'GET api/v1/human/member/members': staffPage,
  'GET api/v1/human/member/members-count': staffCount,
  'GET api/v1/human/paas/member/find-by-ids': (call) =>
    staffOf(call)
      .filter(({ id }) => idsOf(call).includes(id))
      .map(cardOf),
  'GET api/v1/system/organization/granted-organization': departments,
  'GET api/v1/system/organization/company-orgs': departments,
  'GET api/v1/system/organization/find-children': (call) =>
    departments(call).filter(({ parentId }) => parentId === call.query.parentId),
  'GET api/v1/system/paas/organization/find-by-ids': (call) =>
    call.company.organizations
      .filter(({ id }) => idsOf(call).includes(id))
      .map((organization) => ({ id: organization.id, organizationName: pathOf(call.company, organization) })),
} satisfies SiteAnswers
