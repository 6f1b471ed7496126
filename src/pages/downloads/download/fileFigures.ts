/*
 * Turns a download entry into what its row shows: the amount loaded, and an icon with a colour.
 */
import { bytesToSize } from '@/common/format/numbers'
import type { DownloadSection } from '@/contracts/downloads'

/** "1.3 MB/3 MB": never more than the whole, which isn't always known. */
export const loadedOf = ({ progress = 0, total = 0 }: DownloadSection): string =>
  total ? `${bytesToSize(Math.min(progress, total))}/${bytesToSize(total)}` : bytesToSize(progress)

const ICONS = [
  [/^(mp4|mov|avi|wmv|m3u8)$/, 'video', 'theme'],
  [/^(mp3|wav|m4a)$/, 'audio', 'warn'],
  [/^epub$/, 'book', 'success'],
  [/^(png|jpe?g|gif|webp|bmp|pic)$/, 'picture', 'success'],
  [/^pdf$/, 'file', 'danger'],
] as const

/** Icon and colour by extension. */
export function iconOf({ extention = '' }: DownloadSection): { icon: string; tone: string } {
  // The extension is put in small letters first, so `JPG` finds the picture row. An unlisted or
  // missing one, such as `docx`, falls back to a plain file.
  const [, icon, tone] = ICONS.find(([types]) => types.test(extention.toLowerCase())) ?? [undefined, 'file', 'theme']
  return { icon, tone }
}
