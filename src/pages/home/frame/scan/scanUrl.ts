import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { paramsOf, selectUrl, type BusinessParams } from '@/common/navigation/businessRoutes'
import { isOwnHost, readAddress } from '@/common/navigation/services'
import { leadsOutside } from '@/common/session/afterSignIn'
import { filterRouterPath } from '@/common/settings/links'
import type { QrBusiness } from '@/contracts/device'
import { parseRecord, scanParams } from './scanParams'

/** Class sessions and lotteries are no pages: their codes act like records. */
function recordOf(
  type: number,
  { businessId, classId, signId, timeStamp, signType, lotteryId }: BusinessParams,
): QrBusiness | undefined {
  const known = (value?: string | null) => value ?? undefined
  if (type === 8)
    return {
      businessType: 6,
      businessId: known(signId),
      classId: known(businessId || classId),
      timeStamp: known(timeStamp),
      signType: known(signType),
    }
  if (type === 9) return { businessType: 6, businessId: known(businessId || classId) }
  if (type === 7 || type === 10) return { businessType: 7, businessId: known(businessId || lotteryId) }
  return undefined
}

/** Posters and shared links hold the address of a page of this very app. */
export function ownPage(text: string): string | undefined {
  const url = /^https?:/i.test(text) ? readAddress(text) : undefined
  const path = url && isOwnHost(url) ? url.hash.slice(1) : ''
  return path.startsWith('/') && !leadsOutside(path) ? path : undefined
}

/** Opens what an address names by its business type, or the page that it leads to itself; any other opens nothing. Push messages name theirs in a record. */
export async function scanUrl(text: string): Promise<void> {
  const named = parseRecord(text)
  if (named) return scanParams(named)
  const params = paramsOf(text)
  const type = parseInt(params.businessType ?? '', 10)
  const record = recordOf(type, params)
  if (record) return scanParams(record)
  const url = selectUrl(type, params) ?? ownPage(text)
  // A push message has nobody else to tell it.
  if (url) await filterRouterPath({ type: 'url', url }, () => void openPage(url)).catch(showFailure)
}
