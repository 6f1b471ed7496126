import type { CompAttr } from '@/contracts/lowCode'
import { t } from '@/common/i18n/i18n'
import { distance, readPosition, type Position } from './positions'

export interface PositionSettings {
  /** Most metres between the chosen place and the member. */
  positionModifyRange?: number | string
  positionConfig?: {
    /** The place must lie near the target. */
    enable?: boolean
    targetPosition?: unknown
    /** Metres. */
    targetRange?: number | string
  }
}
type Settings = CompAttr & PositionSettings

export const targetOf = ({ positionConfig }: Settings): { position: Position; range: number } | undefined => {
  const position = positionConfig?.enable ? readPosition(positionConfig.targetPosition) : undefined
  return position && { position, range: Number(positionConfig?.targetRange) || 0 }
}

/** Why a place isn't taken; nothing for one that is. `current`: where the member is, if anything tells. */
export function rangeFault(place: Position, current: Position | undefined, settings: Settings): string | undefined {
  const range = Number(settings.positionModifyRange)
  if (range && !current) return t('mrl.lowCode.position.missing')
  if (range && distance(current!, place) > range) return t('mrl.441082510491914240')
  const target = targetOf(settings)
  return target && distance(target.position, place) > target.range ? t('mrl.441083112642973696') : undefined
}
