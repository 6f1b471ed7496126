import { imgRedirectToCDN, rootPath } from '@/common/settings/addresses'
import type { BlockBackground, BlockConfig, CubeLayout } from '@/contracts/engine'

/** A block with the cells it covers, which tell entries of one layout apart. */
export interface PlacedBlock {
  cells: string
  config: BlockConfig
}

const firstRow = (cells: string) => parseInt(cells, 10) || 0

/** The blocks of a layout from top to bottom; the stored list stays as it is. The designer may leave an entry without a block behind. */
export function placedBlocks(layout?: Partial<CubeLayout> | null): PlacedBlock[] {
  return (layout?.renderList ?? [])
    .flatMap((entry) =>
      Object.entries(entry ?? {})
        .slice(0, 1)
        .flatMap(([cells, config]) => (config ? [{ cells, config }] : [])),
    )
    .sort((one, other) => firstRow(one.cells) - firstRow(other.cells))
}

/** Room kept until the block draws, in px. */
export const roomOf = ({ h = 0 }: BlockConfig): number => Math.max(h, 100)

/** What lies behind the block. */
export function backgroundOf(attr?: BlockBackground | null): Record<string, string | number> {
  if (!attr?.showBackground) return { background: '#fff' }
  const { backgroundType, color = '', backgroundGradualVal, backgroundImage, opacity } = attr
  if (backgroundType === 2)
    return { background: `linear-gradient(179.96deg, ${backgroundGradualVal} 0.03%, #FFFFFF 28.53%)` }
  const see = { opacity: (opacity ?? 100) / 100 }
  if (backgroundType === 1) return { background: color, ...see }
  const address = rootPath(imgRedirectToCDN(backgroundImage, true)).replace(/["\\\n]/g, encodeURIComponent)
  return { background: `url("${address}") center / cover`, ...see }
}
