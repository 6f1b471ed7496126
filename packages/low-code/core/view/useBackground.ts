/*
 * Turns a stored background setting into a style that follows the setting as it changes. A colour
 * comes straight from the setting. A picture first needs its file record, so a watcher looks the
 * record up and keeps the resulting address in a shallow ref, which the computed style reads
 * together with the current setting.
 */
import { computed, shallowRef, watch, type ComputedRef, type StyleValue } from 'vue'
import { formatFilePath, type FileData } from '@/bridge/files/fileAddresses'
import { dispatch } from '@/common/dispatch'

interface Background {
  type?: string
  colorValue?: string
  backgroundImageType?: string
  imageDetail?: FileData
}

const SIZES: Record<string, string> = { fill: '100% 100%', contain: 'contain', cover: 'cover' }
/** An address may hold signs that would end the value. */
const cssUrl = (address: string) => `url("${encodeURI(decodeURI(address)).replace(/["\\()]/g, encodeURIComponent)}")`

/** A background as the style panels of the designer store it: a colour, or a stored picture. */
export function useBackground(read: () => Background | undefined): ComputedRef<StyleValue> {
  const image = shallowRef('')
  let latest: FileData | undefined
  watch(
    () => (read()?.type === 'image' ? read()?.imageDetail : undefined),
    async (detail) => {
      latest = detail
      if (!detail?.id) return void (image.value = '')
      const [record] = await dispatch('getFilePreviewList', String(detail.id)).catch(() => [])
      // Answers can arrive out of order: if picture B is chosen while A is loading, A's answer is
      // dropped. Without a record the address comes from the stored detail alone.
      if (latest === detail) image.value = formatFilePath({ ...detail, ...(record?.source as FileData) }, true)
    },
    { immediate: true },
  )
  return computed(() => {
    const { type, colorValue, backgroundImageType = '' } = read() ?? {}
    if (type !== 'image') return colorValue ? { backgroundColor: colorValue } : undefined
    // Until the address is known there is no style, not even the colour.
    if (!image.value) return undefined
    return {
      backgroundImage: cssUrl(image.value),
      backgroundPosition: 'center',
      backgroundRepeat: 'no-repeat',
      backgroundSize: SIZES[backgroundImageType] ?? 'auto',
    }
  })
}
