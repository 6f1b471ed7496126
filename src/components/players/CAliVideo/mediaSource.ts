import type Hls from 'hls.js/light'
import { asksService, isOwnHost, readAddress } from '@/common/navigation/services'

/** The library's own patience keeps a member without a network waiting for minutes. */
const fragLoadPolicy = {
  default: {
    maxTimeToFirstByteMs: 10_000,
    maxLoadTimeMs: 60_000,
    timeoutRetry: { maxNumRetry: 2, retryDelayMs: 0, maxRetryDelayMs: 0 },
    errorRetry: { maxNumRetry: 3, retryDelayMs: 500, maxRetryDelayMs: 2000 },
  },
}

/** The back-end writes these playlists itself, and may keep the keys to them with any of its services. */
const STREAM =
  /^[\w/-]*\/(api|gwapi)\/v\d+\/[\w-]+\/(file|file-cloud)(\/(guest|cloud|course|preview-limit))*\/index\.m3u8$/
function isOwnStream(address: string): boolean {
  const url = readAddress(address)
  return Boolean(url && isOwnHost(url) && STREAM.test(url.pathname))
}
/** Any other may be a colleague's, and name a service as its next piece: it would act for whoever plays it. */
function xhrSetup(_: XMLHttpRequest, address: string): void {
  if (asksService(address)) throw new Error('a playlist names a service')
}

/** Gives a media element its address; playlists go through a library that loads on first use. */
export function makeMediaSource(onFailure: (error: unknown) => void) {
  let hls: Hls | undefined
  let latest = ''

  function release(): void {
    latest = ''
    hls?.destroy()
    hls = undefined
  }

  async function load(media: HTMLMediaElement, address: string): Promise<void> {
    release()
    latest = address
    if (address.includes('.m3u8')) {
      const { default: Library } = await import('hls.js/light')
      if (latest !== address) return
      // Asked first: some web views only claim to read playlists themselves.
      if (Library.isSupported()) {
        const own = (hls = new Library({ fragLoadPolicy, xhrSetup: isOwnStream(address) ? undefined : xhrSetup }))
        let canRecover = true
        own.on(Library.Events.ERROR, (_event, error) => {
          if (!error.fatal || own !== hls) return
          // Not the whole record: its address holds the member's token, and failures are logged.
          if (error.type !== Library.ErrorTypes.MEDIA_ERROR || !canRecover) return onFailure(new Error(error.details))
          canRecover = false
          own.recoverMediaError()
        })
        own.loadSource(address)
        own.attachMedia(media)
        return
      }
    }
    media.src = address
  }
  return { load, release }
}
