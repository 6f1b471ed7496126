import type Hls from 'hls.js/light'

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
        const own = hls = new Library()
        let canRecover = true
        own.on(Library.Events.ERROR, (_event, error) => {
          if (!error.fatal || own !== hls) return
          if (error.type !== Library.ErrorTypes.MEDIA_ERROR || !canRecover) return onFailure(error)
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
