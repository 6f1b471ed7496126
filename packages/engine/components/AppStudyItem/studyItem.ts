import type { StudyRecord } from '../../api/courseStudy.types'

/** A course or subject as `AppStudyItem` draws it. */
export interface StudyListItem extends StudyRecord {
  coin: number
  discountCoin: number
  /** Missing: nobody could be asked how far the member is. */
  finishStatus?: number
  /** How many sections it has. */
  section?: number
  currencyName?: string
}

const MONEY = 2
/** Prices arrive in hundredths. */
const price = (hundredths?: number) => (hundredths ?? 0) / 100

export const toStudyItem = (record: StudyRecord, currencyName: string): StudyListItem => ({
  ...record,
  coin: price(record.coin),
  discountCoin: price(record.discountCoin),
  currencyName: record.payType === MONEY ? '元' : currencyName,
})
