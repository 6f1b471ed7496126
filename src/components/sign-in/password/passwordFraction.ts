const KINDS = [/[a-z]/, /[A-Z]/, /\d/, /[^A-Za-z\d]/]
const LONG = 8

/** How strong a password is: 1 weak, 2 fair, 3 strong. */
export function passwordFraction(password: string): 1 | 2 | 3 {
  const kinds = password.length < LONG ? 0 : KINDS.filter((kind) => kind.test(password)).length
  return kinds === 4 ? 3 : kinds === 3 ? 2 : 1
}
