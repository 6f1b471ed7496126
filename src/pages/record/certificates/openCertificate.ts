import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { getModuleCoverUrlNotCDN } from '@/common/settings/addresses'
import {
  getCertTempById,
  type CertificateDetail,
  type CertificateRecord,
  type CertificateTemplate,
} from './certificates.api'
import { kindOf, kinds, type SourceType } from './kinds'

/** The picture under the text, as a data address: so it can also be saved. */
export interface Ground {
  src: string
  width: number
  height: number
}
export interface OpenedCertificate {
  row: CertificateRecord
  template: CertificateTemplate
  detail: CertificateDetail
  sourceType: SourceType
  ground?: Ground
}

/** Its host must allow pages of other origins to read it. */
export function getBase64Image(address: string): Promise<Ground> {
  return new Promise((resolve, reject) => {
    const picture = new Image()
    picture.crossOrigin = 'Anonymous'
    picture.onload = () => {
      try {
        const { naturalWidth: width, naturalHeight: height } = picture
        const canvas = Object.assign(document.createElement('canvas'), { width, height })
        canvas.getContext('2d')!.drawImage(picture, 0, 0)
        resolve({ src: canvas.toDataURL('image/png'), width, height })
      } catch (error) {
        reject(error as Error)
      }
    }
    picture.onerror = () => reject(new Error('the picture did not load'))
    picture.src = address
  })
}

const orTold = <T>(work: Promise<T>, key: string): Promise<T | undefined> =>
  work.catch((failure: unknown) => {
    console.warn('certificate', failure)
    toast(t(key))
    return undefined
  })

/** Templates of before there were several. */
const FIRST_TEMPLATE = 4
export const templateOf = ({ templateId }: CertificateRecord): string => String(templateId || FIRST_TEMPLATE)

/** All that the certificate is drawn from; nothing when some of it can't be had: the member was told. */
export async function openCertificate(tab: number, row: CertificateRecord): Promise<OpenedCertificate | undefined> {
  const template = await orTold(getCertTempById(templateOf(row)), 'mrl.103004')
  if (!template) return undefined
  const sourceType = kindOf(tab, row.certtype ?? template.type)
  if (!sourceType) return void toast(t('mrl.record.unknownKind'))
  const [ground, detail] = await Promise.all([
    template.cover ? orTold(getBase64Image(getModuleCoverUrlNotCDN(template.cover)), 'mrl.103004') : undefined,
    orTold(kinds[sourceType].ask(row.id), 'mrl.103003'),
  ])
  if (!detail || (template.cover && !ground)) return undefined
  // The list alone knows until when it holds, and an exam names its member elsewhere.
  const whole = {
    ...detail,
    effectiveTime: row.effectiveTime ?? detail.effectiveTime,
    username: detail.username ?? detail.member?.name,
  }
  return { row, template, detail: whole, sourceType, ground }
}
