import { servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'

export interface NewCertificate {
  id: string
  name?: string
}

/** Certificates that the member hasn't been shown yet. */
export const getObtainedCertificates = (): Promise<NewCertificate[] | null> =>
  http.get(servicePath('system/certificate-record/front/find-obtained'))
/** Marks them as shown; ids joined by commas. */
export const certificateUpdatePop = (ids: string): Promise<unknown> => http.put(sysAPI().updateReadStatus, { ids })
