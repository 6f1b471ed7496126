import type { DownloadSection } from '@/contracts/downloads'

/** The smallest file still shows as something. */
export const megabytes = (bytes = 0): string => `${(bytes && Math.max(0.01, bytes / 1024 / 1024)).toFixed(2)}MB`

/** "1.25MB/3.00MB": never more than the whole. */
export const loadedOf = ({ progress = 0, total = 0 }: DownloadSection): string => `${megabytes(total ? Math.min(progress, total) : progress)}/${megabytes(total)}`

const ICONS = [
  [/^(mp4|mov|avi|wmv|m3u8)$/, 'video', 'theme'],
  [/^(mp3|wav|m4a)$/, 'audio', 'warn'],
  [/^epub$/, 'book', 'success'],
  [/^(png|jpe?g|gif|webp|bmp|pic)$/, 'picture', 'success'],
  [/^pdf$/, 'file', 'danger'],
] as const

/** Icon and colour by extension. */
export function iconOf({ extention = '' }: DownloadSection): { icon: string; tone: string } {
  const [, icon, tone] = ICONS.find(([types]) => types.test(extention.toLowerCase())) ?? [undefined, 'file', 'theme']
  return { icon, tone }
}
