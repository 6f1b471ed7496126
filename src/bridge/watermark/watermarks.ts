import { WATERMARKS } from '@/common/identity/forget'
import { readStored } from '@/common/stored'
import type { WatermarkConfig } from '@/contracts/watermark'

/** As the tenant's rules were stored last; nothing when there are none. */
export const readWatermarks = (): WatermarkConfig | undefined =>
  readStored<WatermarkConfig | undefined>(WATERMARKS, undefined)

export const isOn = (value: unknown): boolean => value === true || value === 'true'

/** Transparency in percent, as a number or text, to what CSS takes. */
export const opacityOf = (transparency: number | string | undefined): number =>
  (100 - (Number(transparency) || 0)) / 100
