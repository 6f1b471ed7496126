import { idPath, servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { OutsideCertificate } from './outside/outside.api'

export interface CertificateRecord {
  id: string
  templateId?: string | number
  name?: string
  /** A finished picture of the certificate. */
  imgPath?: string
  coverPath?: string
  /** Missing: it has no end. */
  effectiveTime?: number | null
  /** Kind of its template; the list looks it up. */
  certtype?: number
}
export interface TemplateParameter {
  paramKey?: string
  paramCode?: string
  paramName?: string
  paramExamples?: string
}
export interface CertificateTemplate {
  id: string
  name?: string
  /** Path of the picture under the text. */
  cover?: string
  /** 1 course, 2 subject, 3 class, 4 and 8 exam, 5 position. */
  type?: number
  /** Old style: markup with the places {0} to {10}. New style: its boxes as JSON. */
  htmlCode?: string
  /** 1: lies across. */
  styleType?: number
  configList?: TemplateParameter[]
  /** Made of boxes. */
  newFlag?: boolean
}
interface Named {
  name?: string
}
/** What the certificate says; each kind has some of it. */
export interface CertificateDetail {
  fullName?: string
  className?: string
  courseName?: string
  organizationName?: string
  issueTime?: number
  createTime?: number
  effectiveTime?: number | null
  num?: string
  username?: string
  headPortrait?: string
  member?: { fullName?: string; name?: string; organization?: Named }
  exam?: { organizationName?: string }
  /** 0 failed, 1 passed, 2 good, 3 excellent; hundredths. */
  scoreLevel?: number
  score?: number
  /** 1 passed, 2 excellent. */
  assessment?: number
  classStudent?: {
    isReport?: number
    signedInNum?: number
    obligatoryCompleteNum?: number
    obligatorySumNum?: number
    electiveCompleteNum?: number
    electiveSumNum?: number
    graduateStatus?: number
    checkScore?: number
    studyTime?: number
  }
  /** Hours and credits are hundredths. */
  classInfo?: { courseHour?: number; credit?: number; startTime?: number; endTime?: number }
  /** Seconds. */
  studyTotalTime?: number
  finishTime?: number
  auditTime?: number
}

const mine = (kind: string) => servicePath(`system/certificate-record/front/${kind}`)
/** Where each tab's list is. */
export const listAddresses = () => ({
  allCert: mine('all'),
  courseCertlist: mine('course'),
  subjectCertlist: mine('subject'),
  classCertlist: mine('class'),
  examCertlist: mine('exam'),
  certificationCertlist: mine('certification'),
  outsideCertList: sysAPI().outsideCertList,
  positionCertlist: mine('position'),
})
export type ListAddress = keyof ReturnType<typeof listAddresses>
export type ListedCertificate = CertificateRecord & Partial<OutsideCertificate>

export const getCertlist = ({
  url,
  page,
  pageSize,
  addParams = {},
}: {
  url: string
  page: number
  pageSize: number
  addParams?: object
}): Promise<ListPage<ListedCertificate>> => http.get(url, { params: { page, pageSize, ...addParams } })
/** Kinds of the templates. */
export const getCertName = (ids: string): Promise<{ id: string; type: number }[]> =>
  http.get(servicePath('system/certificate-template/front/types'), { params: { ids } })
export const getCertTempById = (id: string): Promise<CertificateTemplate> =>
  http.get(servicePath(`system/certificate-template/front/${idPath(id)}`))

const detail =
  (path: string) =>
  (id: string): Promise<CertificateDetail> =>
    http.get(servicePath(path), { params: { id } })
export const getclassCertificate = detail('training/certificate/front/detail')
export const getexamCertificate = detail('exam/certificate/front/detail')
export const getsubjectCertificate = detail('course-study/certificate/front/subject-detail')
export const getcoursCertificate = detail('course-study/certificate/front/course-detail')
export const getpositionCertificate = detail('course-study/certificate/front/position-detail')
