import { dispatch } from '@/common/dispatch'
import { errorMessage } from '@/common/feedback/errorCodes'
import { confirmBox, isTold, markTold, toast } from '@/common/feedback/feedback'
import { t, te } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import type { HttpFailure } from '@/common/request/http.types'
import type { PaasReply } from '@/contracts/lowCode'
import { openPages, pageOf } from '../openPages'
import { getI18nText } from '../texts'

const NO_DATA = 9011214
const SIGNED_OUT = 9000000
const SILENT = 9000002
/** The services say so when they don't know themselves what has happened; their message is for developers. */
const UNKNOWN = [1, 9999999]
const LONG = 200

export const codeOf = ({ errorCode, code }: PaasReply): number | string | undefined => errorCode ?? code
/** Some services answer with the bare record. */
export const isFailed = (reply: PaasReply | null | undefined): boolean =>
  reply?.code !== undefined && reply.code !== null && Number(reply.code) !== 0
export const isUnknown = (reply: PaasReply): boolean => UNKNOWN.includes(Number(codeOf(reply)))
/** The sign-in is over, though the answer came. */
export const isSignedOut = (reply: PaasReply | null | undefined): boolean =>
  Boolean(reply) && Number(codeOf(reply!)) === SIGNED_OUT
/** Services outside the platform have codes of their own, and their records may have a field of that name. */
export const isRefusedOutside = (reply: PaasReply | null | undefined): boolean =>
  isFailed(reply) && Number(reply!.code) !== 200 && Boolean(reply!.message)

/** As the services refuse: the view shows the message, and another try would hear the same. Its code is nobody else's. */
export function refusal(message: string): HttpFailure {
  const body = { errorCode: 'lowCodePage', message }
  return Object.assign(new Error(message), { status: 422, body, data: body })
}

/** Fills "{name}" and "{0}" from the reply. */
const filled = (text: string, reply: PaasReply) =>
  text.replace(/\{(\w+)\}/g, (place, name: string) => {
    const value = reply[name] ?? (reply.params as Record<string, unknown> | undefined)?.[name]
    return value === undefined || typeof value === 'object' ? place : String(value)
  })

/** What the company says about a code, in the page that asked, else in any page that knows the company's messages. */
function tableText(reply: PaasReply, pageId?: string): string {
  const tables = [pageOf(pageId), ...openPages].map((page) => page?.errorCodeMessage ?? {})
  const table = tables.find((known) => Object.keys(known).length) ?? {}
  const key = reply.messageI18n
  const text = (key && te(key) ? t(key) : '') || getI18nText(table[String(codeOf(reply))])
  return text && filled(text, reply)
}

/** Why a service refused. */
export function replyText(reply: PaasReply, pageId?: string): string {
  const text = tableText(reply, pageId)
  if (text) return text
  return isUnknown(reply) || !reply.message ? errorMessage(undefined) : reply.message
}

const AT_ONCE = 500
let reason = { text: '', at: 0 }
/** What a page's author says to a failure stands below the reason that was told just now, not in its place. */
export function besideReason(text: string): string {
  const isTold = Date.now() - reason.at < AT_ONCE && !text.includes(reason.text)
  return isTold ? `${reason.text}\n${text}` : text
}

function show(text: string): void {
  reason = { text: text.slice(0, LONG), at: Date.now() }
  if (text.length <= LONG) return toast(text, { duration: 2500 })
  void confirmBox({ message: `${text.slice(0, LONG)}......`, confirmButtonText: t('mrl.lowCode.copyAll') }).then(
    async (isWanted) => {
      if (!isWanted) return
      await dispatch('copyText', text)
      toast(t('mrl.lowCode.copied'))
    },
  )
}

/** Tells the member about an answer that says no. */
export function tellRefusal(reply: PaasReply, pageId?: string): void {
  const code = Number(codeOf(reply))
  if (code === SILENT) return
  if (code === NO_DATA)
    return void openPage({
      name: 'app-data-error',
      params: { errUrl: 'engine/images/404.png', errMessage: reply.message ?? '' },
    })
  if (isSignedOut(reply)) return show(errorMessage({ status: 401 }))
  show(replyText(reply, pageId))
}

/** Tells about a request or an action that went wrong, each failure once. */
export function tellFailure(failure: unknown, pageId?: string): void {
  if (isTold(failure)) return
  markTold(failure)
  const { status, body } = (failure ?? {}) as Partial<HttpFailure>
  const isReply = body && [400, 403, 422].includes(status ?? 0)
  show(isReply ? replyText(body as PaasReply, pageId) : errorMessage(failure))
}
