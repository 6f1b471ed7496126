import type { Member } from './company'

/** A member as the platform tells about one who is signed in. */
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
