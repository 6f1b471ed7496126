/*
 * Draws a member's head as an SVG string without any randomness: the name is summed up to a seed,
 * and the seed picks each colour from a fixed list. The same name and sex give the same picture.
 */
import type { Member } from './people'

const grounds = ['#8ecae6', '#ffb703', '#b7e4c7', '#cdb4db', '#ffc8dd', '#a2d2ff', '#f4a261', '#bde0fe']
const skins = ['#f5cfa8', '#eab992', '#f8d9bd']
const hairs = ['#2b2d42', '#3d2b1f', '#5c4033', '#1d1d1f']
const coats = ['#1d6a96', '#2a9d8f', '#e76f51', '#6d597a', '#355070']

/** A drawn head; the account's letters decide what it looks like. */
export function portrait({ name, sex }: Member): string {
  // Weighting by position lets names with the same letters in another order differ. "a" gives 97 *
  // 3 = 291: ground 291 % 8 = 3, hair (291 >> 2) % 4 = 0.
  const seed = [...name].reduce((sum, letter, n) => sum + letter.charCodeAt(0) * (n + 3), 0)
  const pick = (list: string[], n: number) => list[(seed >> n) % list.length]
  const hair = pick(hairs, 2)
  // Drawn before coat and face, so that it hangs behind them.
  const long = sex ? `<path d="M32 62C26 22 94 22 88 62v34H32Z" fill="${hair}"/>` : ''
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120" width="120" height="120"><rect width="120" height="120" fill="${pick(grounds, 0)}"/>${long}<path d="M16 124c2-30 24-36 44-36s42 6 44 36Z" fill="${pick(coats, 1)}"/><path d="M51 74h18v18a9 9 0 0 1-18 0Z" fill="${pick(skins, 3)}"/><ellipse cx="60" cy="57" rx="22" ry="26" fill="${pick(skins, 3)}"/><path d="M37 56c-3-34 49-36 46 0-4-12-12-16-20-17-9 2-20 5-26 17Z" fill="${hair}"/><g fill="#2b2d42"><circle cx="52" cy="58" r="2.4"/><circle cx="68" cy="58" r="2.4"/></g><path d="M53 69c4 4 10 4 14 0" fill="none" stroke="#a4553f" stroke-width="2.4" stroke-linecap="round"/></svg>`
}
