import { readWatermarks } from '@/bridge/watermark/watermarks'

/** Whether the company marks documents of courses. */
export const courseHasWatermark = (): boolean =>
  Boolean((readWatermarks() as { influence?: string[] } | undefined)?.influence?.includes('course'))
