import { WATERMARKS } from '@/common/identity/forget'
import type { WatermarkConfig } from '@/contracts/watermark'

/** As the tenant's rules were stored last; nothing when there are none. */
export function readWatermarks(): WatermarkConfig | undefined {
  try {
    return (JSON.parse(localStorage.getItem(WATERMARKS) ?? 'null') as WatermarkConfig | null) ?? undefined
  } catch (error) {
    console.warn('watermarks', error)
    return undefined
  }
}

export const isOn = (value: unknown): boolean => value === true || value === 'true'

/** Transparency in percent, as a number or text, to what CSS takes. */
export const opacityOf = (transparency: number | string | undefined): number => (100 - (Number(transparency) || 0)) / 100
