import { getModuleCoverUrlNotCDN } from '@/common/settings/addresses'

export interface Avatar {
  /** "1" to "6": one of those that come with the app. */
  id?: string | number
  path?: string
  isSelfBuild?: boolean
}

export function formatImg({ id, path = '', isSelfBuild }: Avatar = {}): string {
  if (!/^[1-6]$/.test(String(id))) return path
  return isSelfBuild ? `engine/images/ai/expert-avator/avator_default_${id}.png` : getModuleCoverUrlNotCDN(path)
}
