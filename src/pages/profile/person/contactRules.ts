/** A mobile number of the mainland. */
export const isPhoneNumber = (text: string): boolean => /^1[3-9]\d{9}$/.test(text)
export const isEmailAddress = (text: string): boolean => /^.+@.+\..+$/.test(text)
