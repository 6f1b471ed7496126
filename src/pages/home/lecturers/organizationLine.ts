import type { ShownLecturer } from '~/packages/saas-components/api/lecturers.api'

/** The company before the department, and neither of them twice. */
export function organizationLine({
  rootOrgShortName,
  rootOrgName,
  organizationName = '',
}: NonNullable<ShownLecturer['lecturer']>): string {
  const root = rootOrgShortName || rootOrgName
  return !root || root === organizationName ? organizationName : [root, organizationName].filter(Boolean).join('/')
}
