import { useHomeStore } from '@/common/stores/home/home.store'
import type { BlockConfig, CubeLayout } from '@/contracts/engine'
import type { CustomParams } from '~/packages/saas-components/blocks/AppCustom/customContent.types'
import { layoutOf, ownVersion } from '../business/businessLayout'

const blocksOf = (layout?: Partial<CubeLayout>): BlockConfig[] =>
  (layout?.renderList ?? []).flatMap((entry) => Object.values(entry))

/** The settings of a block, by the module that holds its data: from the home that was left, else from the home itself. */
export async function findBlock(moduleId: string, branchId: string): Promise<CustomParams | undefined> {
  const find = (layout?: Partial<CubeLayout>) =>
    blocksOf(layout)
      .map(({ extraParam }) => extraParam as CustomParams)
      .find((settings) => settings?.moduleUniqeId === moduleId)
  const known = find(useHomeStore().localCanvas as Partial<CubeLayout> | undefined)
  if (known || !branchId) return known
  // The module's own content can be listed without them.
  return ownVersion(branchId)
    .then(({ config }) => layoutOf(config))
    .then(find)
    .catch((failure: unknown) => void console.warn('layout of the home', failure))
}
