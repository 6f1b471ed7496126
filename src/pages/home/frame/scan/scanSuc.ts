/*
 * Decides what a scan means and passes it on: a record with a business type to scanParams,
 * addresses to scanUrl, computer sign-ins and coin codes to their own actions, the rest to a
 * refusal. The first test that matches wins, so their order counts. Failures of the awaited
 * actions end in showFailure, not at the caller.
 */
import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { isDovrel } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import type { QrBusiness, QrPayload } from '@/contracts/device'
import { parseRecord, scanParams } from './scanParams'
import { ownPage, scanUrl } from './scanUrl'

async function redeem(accessSecret: unknown): Promise<void> {
  await dispatch('exchangeCoin', String(accessSecret))
  await toast(t('mrl.105167'))
}

async function refuse(scanned: string): Promise<void> {
  const message = t('mrl.home.badCode')
  // Without isDovrel the short message is all; otherwise the scan is also reported and its raw
  // text shown.
  if (!isDovrel) return toast(message, { duration: 2000 })
  const { id, name } = root.global.currentUser ?? {}
  quietly(
    'report',
    dispatch(
      'reportError',
      new Error(`首页扫码异常{userId: ${id}}{userName:${name}}homeView-qrcode-result：${scanned}`),
    ),
  )
  await toast(`${message}\n${scanned}`, { duration: 2000 })
}

/** Acts on whatever the home's scanner has read. */
export async function scanSuc(scanned: QrPayload): Promise<void> {
  const record = typeof scanned === 'string' ? parseRecord(scanned) : scanned
  const text = typeof scanned === 'string' ? scanned : ''
  try {
    // Compared with undefined and null rather than tested for truth, because 0 is the type of a
    // course.
    if (record && record.businessType !== undefined && record.businessType !== null)
      await scanParams(record as QrBusiness)
    else if (/qrScan|paasrend/.test(text)) await scanUrl(text)
    else if (text.includes('loginUUid')) await dispatch('pcLogin', text)
    else if (text.includes('accessSecret') && record?.accessSecret) await redeem(record.accessSecret)
    else if (ownPage(text)) await scanUrl(text)
    else await refuse(text || JSON.stringify(scanned))
  } catch (failure) {
    void showFailure(failure)
  }
}
