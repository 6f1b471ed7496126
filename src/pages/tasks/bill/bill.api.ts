import { servicePath } from '@/common/api/paths'
import { encrypt } from '@/common/platform/cipher'
import { http } from '@/common/request/http'

/** One slide that the company has set up. */
export interface StudyBillContainer {
  code: string
  /** `imgUrl`: a picture behind it; title and rich text of a slide with words of the company's own. */
  extraParam?: { imgUrl?: string; title?: string; content?: string }
}

export interface BillInfo {
  /** Without a name there is no bill. */
  billName?: string
  billYear?: number | string
  /** 0 technology, 1 fresh, 2 book, 3 custom, 4 starry sky. */
  globalStyle?: number | string | null
  /** Of the custom style: its colours, the pictures of the first slide, the last one and shared links, and a layer over the first with its opacity in percent. */
  globalTheme?: number | string
  globalHomebg?: string
  globalLstbg?: string
  globalCoverbg?: string
  isLayer?: number
  layerOpacity?: number
  globalBgMusic?: string
  /** JSON text of the slides. */
  containers?: string
}
/** The member's figures of the year, by the names of the service. */
export type PersonInfo = Record<string, string | number | null | undefined>
export interface StudyBill {
  billInfo?: BillInfo
  personInfo?: PersonInfo
}

/** Both ids travel enciphered. */
export const getStudyBill = (ids: { companyId: string; memberId: string }): Promise<StudyBill | null> =>
  http.get(servicePath('course-study/study-billing/detail'), {
    params: { companyId: encrypt(ids.companyId), memberId: encrypt(ids.memberId) },
  })
