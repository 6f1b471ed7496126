import type { ApiInfo, PaasReply } from '@/contracts/lowCode'
import type { LowCodePage } from '../page'
import { isFailed, isRefusedOutside, refusal, replyText } from '../request/failures'
import { isEmptyValue } from '../values/paths'
import { isDirect, requestInterface, type InterfaceCall } from '../request/interface.api'

type Query = Omit<InterfaceCall, 'apiInfo' | 'outerPageId'>

/** Asks for records; it rejects when the service refuses, too. Whoever shows them says so, with a way to try again. */
export async function askRecords(apiInfo: ApiInfo, query: Query, page: LowCodePage): Promise<PaasReply> {
  const call = { ...query, apiInfo, outerPageId: page.pageId }
  const reply = await requestInterface(call, { noPopupMessage: true })
  if ((isDirect(apiInfo) ? isRefusedOutside : isFailed)(reply)) throw refusal(replyText(reply, page.pageId))
  return reply
}

/** A number of records as services send it, also as text; undefined for anything else. */
export function readCount(value: unknown): number | undefined {
  const count = isEmptyValue(value) ? NaN : Number(value)
  return count >= 0 ? count : undefined
}

/** How many records there are; undefined when the service doesn't say. */
export async function countRecords(apiInfo: ApiInfo, query: Query, page: LowCodePage): Promise<number | undefined> {
  try {
    const { data } = await askRecords({ ...apiInfo, reqUri: `${apiInfo.reqUri}/count` }, query, page)
    return readCount(data)
  } catch (failure) {
    // A list stands without its count.
    console.warn('count of a list', failure)
    return undefined
  }
}
