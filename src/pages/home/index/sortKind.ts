import { readText } from '@/common/stored'
import type { HomeModule } from './home.types'

const KINDS: Readonly<Record<string, number>> = { '1-0': 1, '1-1': 2, '3-1': 3, '3-2': 4 }

/** The order of a knowledge section, as its full list asks for it; nothing where its settings name none. */
export const sortKind = ({
  companyType,
  regionCode,
}: Pick<HomeModule, 'companyType' | 'regionCode'>): number | undefined =>
  KINDS[`${companyType}-${readText<{ sortingRules?: number | string }>(regionCode, {}).sortingRules}`]
