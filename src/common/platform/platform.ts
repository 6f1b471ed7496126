const agent = typeof window === 'undefined' ? '' : navigator.userAgent
const matches = (pattern: RegExp): boolean => pattern.test(String(UA || ''))
const has = (text: string): boolean => String(UA || '').includes(text)

export const inBrowser = typeof window !== 'undefined'
/** The lower-cased user agent. */
export const UA: string | false = inBrowser && agent.toLowerCase()
export const isEdge = matches(/.edge\//)
/** Also true on Windows desktops. */
export const isAndroid = matches(/.android|windows nt/)
export const isIOS = matches(/iphone|ipad|ipod|ios/)
export const isWechat = has('micromessenger')
export const isDingTalk = has('dingtalk')
export const isWXWork = has('wxwork')
export const isFeishu = has('feishu')
/** With the "i": that is how the messenger names itself. */
export const isWelink = has('weilink')
export const isHarmony = has('harmony')
export const isDovrel = has('dovrel')
export const isQing = has('qing')
export const isChrome = matches(/chrome\/\d+/) && !isEdge
/** Null, not false, on phones and on Linux: to learn whether a native container is there, ask `hasContainer()`. */
export const isBrowser: boolean | null = inBrowser && (/Linux|iPhone|iPad/.test(navigator.platform) ? null : true)

export const isPC = (): boolean => !/Android|iPhone|SymbianOS|Windows Phone|iPad|iPod/.test(navigator.userAgent)
export const isHttpsUrl = (url?: string | null): boolean => (url ?? '').toLowerCase().startsWith('https://')
export const isHttpUrl = (url?: string | null): boolean => (url ?? '').toLowerCase().startsWith('http://')

// Pages and outside scripts that don't know HarmonyOS take its phones for iPhones.
if (isHarmony) {
  const asPhone =
    'Mozilla/5.0 (phone; CPU iPhone OS 16_6 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/16.6 Mobile/15E148 Safari/604.1'
  Object.defineProperty(navigator, 'userAgent', { get: () => asPhone, configurable: true })
}

// No page needs these yet.

export const isIE = matches(/msie|trident/)
export const isIE9 = matches(/.msie 9\.0/)
