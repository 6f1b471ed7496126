/*
 * Describes the page APIs of WeChat, DingTalk and Lanxin as far as they are used, and finds them
 * at run time. messengerSdk looks for the messenger's global, loads the script named by the
 * edition if the global is missing, and looks once more. Callers get the typed API or a rejected
 * promise, never undefined.
 */
import { loadScript } from '@/common/platform/pageResources'
import { edition } from '@/common/settings/settings'

/** The parts of the messengers' page APIs that the app uses. */
interface Share {
  title: string
  desc: string
  link: string
  type: string
  dataUrl: string
  success?(): void
  cancel?(): void
  fail?(): void
  complete?(): void
}
export interface WechatSdk {
  config(options: {
    debug: boolean
    appId: string
    timestamp: number | string
    nonceStr: string
    signature: string
    jsApiList: string[]
  }): void
  ready(run: () => void): void
  scanQRCode(options: {
    needResult: 0 | 1
    scanType: string[]
    success(answer: { resultStr: string }): void
    cancel(): void
    fail(error: unknown): void
  }): void
  onMenuShareTimeline(share: Partial<Share> & { imgUrl?: string }): void
  onMenuShareAppMessage(share: Partial<Share> & { imgUrl?: string }): void
  onMenuShareQQ(share: Partial<Share> & { imgUrl?: string }): void
  onMenuShareQZone(share: Partial<Share> & { imgUrl?: string }): void
}
/**
 * The outcome comes through the two callbacks in the options, not as a return value.
 */
type DingTalkCall = (
  options: Record<string, unknown> & { onSuccess(answer: unknown): void; onFail(error: unknown): void },
) => void
export interface DingTalkSdk {
  device: { screen: { rotateView: DingTalkCall; resetView: DingTalkCall } }
  biz: { util: { scan: DingTalkCall }; navigation: { setTitle: DingTalkCall } }
}
interface LanxinSdk {
  device: {
    scanCode(options: {
      scanType: string[]
      /**
       * The scanned text is called result here, but resultStr in WeChat.
       */
      success(answer: { result: string }): void
      fail(error: { code?: number | string }): void
    }): void
  }
}
interface Sdks {
  wechat: WechatSdk
  dingtalk: DingTalkSdk
  lanxin: LanxinSdk
}
/**
 * Names of the window properties under which the messengers' scripts put their APIs.
 */
const GLOBALS = { wechat: 'wx', dingtalk: 'dd', lanxin: 'lx' } as const

/** The messenger's API of the page. Its script comes from the address that the edition names under `messengerScripts`, unless the messenger has put the API there itself. */
export async function messengerSdk<K extends keyof Sdks>(name: K): Promise<Sdks[K]> {
  // A function rather than a value, because the global is read again after the script has run.
  const find = () => (window as unknown as Record<string, Sdks[K] | undefined>)[GLOBALS[name]]
  const src = edition<Partial<Record<K, string>>>('messengerScripts', {})[name]
  // An API that is already on the page wins, and the edition's script is then not loaded.
  if (!find() && src) await loadScript({ id: `messenger-${name}`, src })
  const sdk = find()
  // Reached when the edition names no script, or when the script ran without defining the global.
  if (!sdk) throw new Error(`the ${name} API is not on the page (edition setting "messengerScripts")`)
  return sdk
}
