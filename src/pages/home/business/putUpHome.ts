import { keepHome } from '@/common/stores/home/keptHome'
import { takeHome } from '../frame/homeRecord'
import { dropHome } from '../frame/loadHomeFrame'
import type { HomeRecord } from '../frame/home.types'

/** Name, footer and rights of a home whose content stands already: while it was kept alive, another one had them. */
export function putUpHome(record: HomeRecord): void {
  dropHome()
  takeHome(record)
  keepHome('frame', record)
}
