import { edition } from '@/common/settings/site'

interface ApiScript {
  src: string
  integrity?: string
}

/** Page scripts of the messengers: their addresses are settings, https only, with a digest where the version is fixed. */
export function loadMessengerApi(name: 'dingtalk' | 'qing' | 'welink'): Promise<void> {
  const { src, integrity } = edition<Record<string, ApiScript | undefined>>('signOnScripts', {})[name] ?? { src: '' }
  if (!src.startsWith('https://')) return Promise.reject(new Error(`no address for the script of ${name}`))
  return new Promise((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), {
      src,
      async: true,
      onload: () => resolve(),
      onerror: () => reject(new Error(`the script of ${name} can't be loaded`)),
    })
    if (integrity) Object.assign(script, { integrity, crossOrigin: 'anonymous' })
    document.head.append(script)
  })
}

interface DingTalk {
  ready: (act: () => void) => void
  error?: (act: (error: unknown) => void) => void
  runtime: {
    permission: {
      requestAuthCode: (ask: {
        corpId: string
        onSuccess: (answer: { code: string }) => void
        onFail: (error: unknown) => void
      }) => void
    }
  }
}
interface Qing {
  call: (name: string, ask: Record<string, unknown>) => void
}
interface WeLink {
  getAuthCode: () => Promise<{ code: string }>
}
declare global {
  interface Window {
    dd?: DingTalk
    qing?: Qing
    HWH5?: WeLink
  }
}

export const dingTalkCode = (corpId: string): Promise<string> =>
  new Promise((resolve, reject) => {
    const api = window.dd
    if (!api) return reject(new Error('no DingTalk'))
    api.error?.(reject)
    api.ready(() =>
      api.runtime.permission.requestAuthCode({ corpId, onSuccess: ({ code }) => resolve(code), onFail: reject }),
    )
  })

export const qingTicket = (lightAppId: string): Promise<string> =>
  new Promise((resolve, reject) => {
    if (!window.qing) return reject(new Error('no Yunzhijia'))
    window.qing.call('validate', {
      type: 'password',
      lightAppId,
      prompt: '为保证数据安全',
      ignoreYzjPwd: true,
      success: ({ data }: { data: { ticket: string } }) => resolve(data.ticket),
      error: reject,
    })
  })
