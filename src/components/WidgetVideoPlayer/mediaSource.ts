import type Hls from 'hls.js/light'

/** Gives a media element its address; playlists that the web view can't read go through a library that loads on first use. */
export function useMediaSource(onFailure: (error: unknown) => void): { load: (media: HTMLMediaElement, address: string) => Promise<void>; release: () => void } {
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
        hls = new Library()
        hls.on(Library.Events.ERROR, (_event, error) => {
          if (error.fatal) onFailure(error)
        })
        hls.loadSource(address)
        hls.attachMedia(media)
        return
      }
    }
    media.src = address
  }
  return { load, release }
}
