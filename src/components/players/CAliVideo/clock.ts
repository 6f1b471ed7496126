import { twoDigits } from '@/common/format/time'

/** "03:20", from an hour on "1:03:20". */
export function clock(seconds: number): string {
  const whole = Math.floor(seconds)
  const rest = `${twoDigits(Math.floor(whole / 60) % 60)}:${twoDigits(whole % 60)}`
  return whole < 3600 ? rest : `${Math.floor(whole / 3600)}:${rest}`
}

/** Reads a clock's text back; a text without ":" is plain seconds, an empty one 0. */
export const secondsOf = (text: string): number => text.split(':').reduce((seconds, part) => seconds * 60 + Number(part || 0), 0)
