/** No blanks; a value with signs that the field doesn't take is no value. */
export function friendlyInput(value: string): string | undefined {
  const plain = value.replace(/\s/g, '')
  return /^[a-z\d\u4E00-\u9FA5@.]*$/i.test(plain) ? plain : undefined
}
