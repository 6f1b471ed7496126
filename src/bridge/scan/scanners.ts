/*
 * Reads a code with the scanner of the current host and brings the answers to one shape. Callers
 * rely on three endings: `text` with the content, an empty `text` when the member cancels, and a
 * rejection when the scan fails. The rejection should carry a value, because `scanQRCode` takes
 * one without a value to mean that there is no scanner here.
 */
import { plugin } from '../container'
import { reportError } from '../device/reportError'
import { messengerSdk } from '../hosts/messengers'

interface ScanOptions {
  prompt: string
  language?: string | null
}
/** `text` is what the code holds, empty when the member has cancelled. */
interface ScanResult {
  text: unknown
  [field: string]: unknown
}

/**
 * One object shared by all cancelled scans, so nobody may change it.
 */
const CANCELLED: ScanResult = { text: '' }

/**
 * The caller's options come last and win over these defaults.
 */
export const onPhone = (options: ScanOptions): Promise<ScanResult> =>
  plugin('scanner').scan({
    preferFrontCamera: false,
    showFlipCameraButton: false,
    showTorchButton: true,
    torchOn: false,
    resultDisplayDuration: 500,
    formats: 'QR_CODE',
    orientation: 'portrait',
    disableAnimations: true,
    disableSuccessBeep: false,
    ...options,
  })

export async function inWechat(): Promise<ScanResult> {
  const sdk = await messengerSdk('wechat')
  return new Promise((resolve, reject) =>
    sdk.scanQRCode({
      needResult: 1,
      scanType: ['qrCode'],
      // `text` follows the spread, so it replaces a field of that name in the answer.
      success: (answer) => resolve({ ...answer, text: answer.resultStr }),
      cancel: () => resolve(CANCELLED),
      fail: reject,
    }),
  )
}

/**
 * DingTalk reports a cancellation as a failure with code -1. It is compared as text, so the number
 * and the string both count.
 */
export async function inDingTalk(): Promise<ScanResult> {
  const sdk = await messengerSdk('dingtalk')
  return new Promise((resolve, reject) =>
    sdk.biz.util.scan({
      type: 'all',
      onSuccess: (answer) => resolve(answer as ScanResult),
      onFail: (error) =>
        String((error as { errorCode?: unknown }).errorCode) === '-1' ? resolve(CANCELLED) : reject(error),
    }),
  )
}

export async function inLanxin(): Promise<ScanResult> {
  const sdk = await messengerSdk('lanxin')
  return new Promise((resolve, reject) =>
    sdk.device.scanCode({
      scanType: ['qrCode'],
      success: (answer) => resolve({ ...answer, text: answer.result }),
      // Lanxin cancels through `fail` too, with code -7; `Number` accepts it as text as well.
      fail: (error) => (Number(error.code) === -7 ? resolve(CANCELLED) : reject(error)),
    }),
  )
}

declare global {
  interface Window {
    /** Put there by the staff app. */
    dovrel?: { exec(action: 'openScanner', options: '', callback: (answer: string) => void): void }
  }
}

/**
 * Without `window.dovrel` the call throws inside the executor, which rejects the promise.
 */
export const inStaffApp = (): Promise<ScanResult> =>
  new Promise((resolve, reject) =>
    window.dovrel!.exec('openScanner', '', (answer) => {
      try {
        const result = JSON.parse(answer) as { code: number; data: unknown }
        // `{"code":0,"data":"a"}` gives the text `a`; with another code the raw answer is the
        // reason for the rejection.
        if (result.code === 0) resolve({ ...result, text: result.data })
        else reject(answer)
      } catch {
        // Also reached by an answer such as `null`, which parses but has no `code` to read.
        void reportError(`QuobinAPP扫码异常：${answer}`)
        reject(answer)
      }
    }),
  )
