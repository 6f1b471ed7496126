import { formValidators } from '@/common/format/validators'

/** Numbers of this kind alone have a form that can be checked. */
const IDENTITY_CARD = '身份证'

/** How the server shows a stored number. */
export const isMasked = (number: string): boolean => number.includes('*')

export const isCredentialNumber = (number: string, credentialName = ''): boolean =>
  credentialName !== IDENTITY_CARD || formValidators.idCard.fn(number)
