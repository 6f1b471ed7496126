/** No blanks; a value with signs that the field doesn't take is no value. E-mail addresses take what addresses may hold. */
export function friendlyInput(value: string, isAddress = false): string | undefined {
  const plain = value.replace(/\s/g, '')
  return (isAddress ? /^[\w.+-]*@?[\w.-]*$/ : /^[a-z\d\u4E00-\u9FA5@.]*$/i).test(plain) ? plain : undefined
}
