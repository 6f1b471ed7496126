/*
 * Searches members by name and flattens each into the person that a picker of approvers works
 * with.
 */
import type { Person } from '@/components/people/people.types'
import { getMembers } from '../references/organizations.api'

/** Members whose names hold the text, a page of them. */
export async function findApprovers(query: { text: string; page: number; pageSize: number }): Promise<Person[]> {
  const { text: fullName, ...page } = query
  const members = await getMembers({ fullName, ...page }, false)
  // A member without a name gets an empty one; organization and portrait may stay undefined.
  return members.map(({ id, fullName: known = '', organization, memberDetail }) => ({
    id,
    fullName: known,
    organizationName: organization?.name,
    headPortraitPath: (memberDetail as Partial<Person> | undefined)?.headPortraitPath,
  }))
}
