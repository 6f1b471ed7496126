import { keepStored } from '@/common/stored'

const KEY = 'app_game_style'

/** A page keeps the style that it was opened in. */
export const isRedStyle = (): boolean => localStorage.getItem(KEY) === '1'
/** As the company has set it; the games' own home asks for it. */
export function keepStyle(value: unknown): boolean {
  keepStored(KEY, String(value) === '1' ? '1' : '0')
  return isRedStyle()
}
