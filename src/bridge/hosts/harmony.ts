/*
 * Passes recording, position and video requests to the HarmonyOS bridge and turns its text answers
 * into bytes or objects. Recording and position give undefined where the bridge lacks the method.
 */
import { VIDEO_CONST } from '../plugins/videoConst'
import { runOnHarmony } from '../plugins/video'

interface Recording {
  key: number
  successCb(frame: ArrayBuffer): void
  errorCb(error: unknown): void
}

/**
 * atob gives one character per byte, so "YWI=" becomes the two bytes 97 and 98.
 */
const bytesOf = (base64: string): ArrayBuffer => Uint8Array.from(atob(base64), (char) => char.charCodeAt(0)).buffer

/** Frames come as Base64 texts; "end" closes the recording, which callers know by an empty frame. */
export const startRecord = ({ key, successCb, errorCb }: Recording): unknown =>
  window.harmony?.startPcmRecord?.(
    [key],
    (frame) => successCb(frame === 'end' ? new ArrayBuffer(0) : bytesOf(String(frame))),
    errorCb,
  )

export async function getLocation(): Promise<unknown> {
  const position = await window.harmony?.getLocation?.([])
  return typeof position === 'string' ? JSON.parse(position) : position
}

/**
 * The last item of the list is its code, and a barrage list isn't passed on.
 */
export function m3u8VideoBusiness(list: unknown[]): unknown {
  return list[list.length - 1] === VIDEO_CONST.ADD_BARRAGE_LIST ? undefined : runOnHarmony(list)
}
