import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

export interface NewCertificate {
  id: string
  name?: string
}
const records = (path: string) => servicePath(`system/certificate-record/front/${path}`)

/** Certificates that the member hasn't been shown yet. */
export const getObtainedCertificates = (): Promise<NewCertificate[] | null> => http.get(records('find-obtained'))
/** Marks them as shown; ids joined by commas. */
export const certificateUpdatePop = (ids: string): Promise<unknown> => http.put(records('update-pop'), { ids })
