import type { Member } from './company'

/** Who is signed in, as the first answers tell it: all else is asked for. */
export const currentUserOf = ({
  id,
  name,
  fullName,
  organization,
  rootOrganization,
  lecturerId,
  headPortrait,
  headPortraitPath,
  initSetting,
}: Member) => ({
  id,
  name,
  fullName,
  organization,
  rootOrganization,
  lecturerId,
  headPortrait,
  headPortraitPath,
  initSetting,
})

/** The member's own record. */
export const userOf = (member: Member) => {
  const { password: _password, mobile, roles: _roles, ...known } = member
  return { ...known, phoneNumber: mobile, companyOrganization: member.rootOrganization }
}

/** A member as others see them. */
export const cardOf = ({
  id,
  name,
  fullName,
  sex,
  jobName,
  organization,
  headPortrait,
  headPortraitPath,
  lecturerId,
}: Member) => ({
  id,
  memberId: id,
  name,
  fullName,
  sex,
  jobName,
  lecturerId,
  headPortrait,
  headPortraitPath,
  organizationId: organization.id,
  organizationName: organization.name,
  organization,
  memberDetail: { sex, headPortrait, headPortraitPath, jobName },
})
