export interface MedalImage {
  /** Kind of the medal: which strip of pictures. */
  medalType: number | string
  /** One character: the level, and so the place in the strip. More: the address of the medal's own picture. */
  medalLevel: number | string
  /** Nothing of it was reached yet: the locked medal. */
  useLock?: boolean
  imgRedirectToCDN: (path: string) => string | undefined
}

export interface MedalImageStyle {
  /** Empty where there is no such picture. */
  imageSrc: string
  positionY: string
  style: { backgroundImage: string; backgroundSize: string; 'background-position': string }
}

const LAST_STRIP = 12

/** A strip holds one square frame a level, the first on top. Its offset finds the frame because the background repeats. */
export function getMedalImageStyle({
  medalType,
  medalLevel,
  useLock = false,
  imgRedirectToCDN,
}: MedalImage): MedalImageStyle {
  const level = String(medalLevel)
  const isLevel = /^\d$/.test(level)
  const strip = useLock ? 0 : Number(medalType)
  // Records know more kinds than there are strips.
  const hasStrip = Number.isInteger(strip) && strip >= 0 && strip <= LAST_STRIP
  const path = isLevel ? (hasStrip ? `/engine/images/medal-icons/medal-${strip}.png` : '') : level
  const imageSrc = (path && imgRedirectToCDN(path)) || ''
  const positionY = isLevel ? `-${useLock ? 0 : Number(level) - 1}00%` : '0'
  return {
    imageSrc,
    positionY,
    style: {
      backgroundImage: `url("${imageSrc.replace(/"/g, '%22')}")`,
      backgroundSize: '100%',
      'background-position': `0 ${positionY}`,
    },
  }
}
