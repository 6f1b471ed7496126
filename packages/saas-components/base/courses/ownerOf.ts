import { root } from '@/common/root'

/** Guests have none of their own: for them it is the company's. */
const rootOrganization = (): string =>
  root.global.currentUser?.rootOrganization?.id ?? root.global.organization?.id ?? ''

/** Whose courses a section of an organisation's home shows: the whole company's, or those of the home's own organisation. */
export const ownerOf = ({ companyType }: { companyType?: string | number }, own: string): string =>
  (Number(companyType) === 1 && rootOrganization()) || own
