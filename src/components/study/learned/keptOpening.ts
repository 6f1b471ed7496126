import { keepStored, readStored } from '@/common/stored'
import { keysFrom, openedOf } from './keptNames'

/** Links and live rooms count as finished once they are opened. Kept like learned time: until the service has it. */
export interface Opening {
  sectionId: string
  beginTime: number
  clientType: 0
  finishStatus: 2
  completedRate: 100
}

export const readOpening = (key: string): Opening | undefined => readStored<Opening | undefined>(key, undefined)
export const dropOpening = (key: string): void => localStorage.removeItem(key)
export const openingKeys = (memberId: string): string[] => keysFrom(openedOf(memberId))

export function keepOpening(memberId: string, opening: Opening): string {
  const key = openedOf(memberId) + opening.sectionId
  keepStored(key, opening)
  return key
}
