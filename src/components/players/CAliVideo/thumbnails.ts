/*
 * Turns a thumbnail track into styles that show the right picture for a second of the video. The
 * track is fetched again whenever its address changes.
 */
import { shallowRef, watch } from 'vue'
import { getUrl } from '@/common/api/url.api'
import { secondsOf } from './clock'

interface Thumbnail {
  start: number
  end: number
  style: Record<string, string>
}

const WIDTH = 120
/**
 * The dot doesn't match a carriage return, so line ends must be made plain first or no cue would
 * be found.
 */
const CUE = /^([\d:.]+) --> ([\d:.]+).*\n(.+)/gm

/** Each cue of the track names a picture, or a part of one ("…#xywh=0,0,160,90"). */
export function readThumbnails(track: string, address: string): Thumbnail[] {
  return [...track.replace(/\r\n?/g, '\n').matchAll(CUE)].map(([, start = '', end = '', target = '']) => {
    const [file = '', area] = target.trim().split('#xywh=')
    // Without an area the box is 120 by 67.5 pixels, which is 16:9.
    const [x, y, width, height] = area ? area.split(',').map(Number) : [0, 0, WIDTH, (WIDTH * 9) / 16]
    const style: Record<string, string> = {
      width: `${width}px`,
      height: `${height}px`,
      background: `url("${new URL(file, address).href}") -${x}px -${y}px`,
    }
    return { start: secondsOf(start), end: secondsOf(end), style: area ? style : { ...style, backgroundSize: 'cover' } }
  })
}

/** The small picture that belongs to a second; none while the track loads, and none without it. */
export function useThumbnails(address: () => string): (second: number) => Record<string, string> | undefined {
  const thumbnails = shallowRef<Thumbnail[]>([])
  watch(
    address,
    async (track) => {
      // Emptied before the request, so pictures of the previous track don't show meanwhile.
      thumbnails.value = []
      if (!track) return
      try {
        const text = await getUrl<string>(track)
        // An answer that comes after the address has changed again is dropped. Relative picture
        // names are resolved against the track's own full address.
        if (track === address()) thumbnails.value = readThumbnails(String(text), new URL(track, location.href).href)
      } catch (failure) {
        console.warn('thumbnails', failure)
      }
    },
    { immediate: true },
  )
  return (second) => thumbnails.value.find(({ start, end }) => start <= second && second < end)?.style
}
