import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

/** A certificate that somebody else has issued; the company checks it. */
export interface OutsideCertificate {
  id?: string
  /** The same name: as lists and records give it, and as the form sends it. */
  certificateMangerName?: string
  name: string
  outsideCertificateManagerId?: string
  /** Who issued it; in a record its owner's organisation stands in `organization`. */
  organizationName: string
  code: string
  /** Milliseconds. */
  issueTime: number | string | null
  /** 0: it ends. */
  expirationType: number
  expirationTime: number | string | null
  coverId: string
  coverPath: string
  memberId?: string
  member?: { id: string; fullName?: string } | null
  organizationId?: string
  organization?: { id: string; name?: string } | null
  levelName?: string
  levelId?: string
  typeName?: string
  typeId?: string
  /** 0 draft, 1 handed in, 2 expired. */
  status?: number
  /** 0 waits, 1 accepted, 2 refused. */
  auditStatus?: number
}
export interface CertificateName {
  id: string
  name: string
  levelName?: string
  levelId?: string
  typeName?: string
  typeId?: string
}

const path = (rest = '') => servicePath(`system/outside-certificate-member-front${rest}`)
export const findOutsideCertByIdApi = (id: string): Promise<OutsideCertificate> =>
  http.get(path('/find-by-id'), { params: { id } })
/** `from`: the form that it is written in. Changed after a lost answer and sent again, it is still the same certificate. */
export const newOutsideCertApi = (certificate: OutsideCertificate, from: object): Promise<void> =>
  sendOnce(path(), certificate, undefined, from)
export const updateOutsideCertApi = (certificate: OutsideCertificate): Promise<void> => http.put(path(), certificate)
export const updateStatusApi = (body: { id: string; status: 0 }): Promise<{ result?: boolean } | null> =>
  http.put(path('/status'), body)
export const getOutsideCertNamesApi = (organizationId: string): Promise<CertificateName[]> =>
  http.get(servicePath('system/outside-certificate-manager/front/names'), { params: { organizationId } })
