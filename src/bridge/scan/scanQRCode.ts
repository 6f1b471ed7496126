import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { QrBusiness, QrPayload } from '@/contracts/device'
import { callHandler } from '../callHandler'
import { permissionText } from '../plugins/permission'
import { getLongUrl } from '../files/shortLinks.api'
import { scanCompany, scanForCompany } from './companyScan'

type Take = (payload?: QrPayload) => void
/** Whoever asked last gets what is scanned, also when an earlier scanner answers. */
let newest: Take | undefined

async function scanWithHost(): Promise<unknown> {
  // Only native containers explain why they need the camera.
  callHandler('showPermissionText', permissionText('scan')).catch(() => console.debug('this host explains nothing'))
  const result = await callHandler('scanCode', {
    prompt: t('mrl.1074057'),
    language: localStorage.getItem('LanguageSelection'),
  })
  return (result as { text?: unknown } | undefined)?.text
}

/** Nothing when the scan has failed; the member knows then. */
async function scan(): Promise<unknown> {
  const isCompanys = Boolean(scanCompany())
  try {
    return await (isCompanys ? scanForCompany() : scanWithHost())
  } catch (error) {
    if (isCompanys) toast((error as Error | undefined)?.message || t('mrl.213499094176501760'))
    else toast(t(error === undefined ? 'mrl.213502285328814080' : 'mrl.261700014131253248'))
    return undefined
  }
}

/** The short link itself opens too, so one that can't be looked up is no failure. */
async function lengthen(text: string): Promise<string> {
  if (!text.includes('/short/')) return text
  try {
    return (await getLongUrl(text)).longUrl || text
  } catch (error) {
    console.warn('short link', error)
    return text
  }
}

/** Scanners that read a code by themselves answer a record. */
function readBusiness(value: unknown): QrBusiness | undefined {
  const business = value as QrBusiness
  if (typeof value === 'object' && (business.businessType !== undefined || business.businessId)) return business
  toast(t('mrl.1074059'))
  return undefined
}

export function scanQRCode(): Promise<QrPayload | undefined> {
  return new Promise((resolve) => {
    newest?.()
    newest = resolve
    scan()
      .then(async (found) => {
        const payload = !found ? undefined : typeof found === 'string' ? await lengthen(found) : readBusiness(found)
        ;(payload === undefined ? resolve : newest)?.(payload)
      })
      .catch((error: Error) => {
        toast(`qr: ${error.message}`)
        resolve(undefined)
      })
  })
}
