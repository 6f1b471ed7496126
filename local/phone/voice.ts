/*
 * Plays the phone's speech recognition and its microphone. Recognised text comes from `listen`,
 * while sound comes from a timer that makes the frames. Module variables hold what is under way,
 * so there is one recognition flag and one recording at a time.
 */
import type { Answer } from './device'
import { listen, state } from './state'

let isHearing = false

/** Recognition gives what it understood so far, then the whole sentence. */
export async function recognise(action: string, success: Answer): Promise<void> {
  if (action.endsWith('Wakeup')) state.hearsWakeWord = action === 'startWakeup'
  if (action === 'stopAsr') isHearing = false
  if (action !== 'startAsr') return
  isHearing = true
  const content = await listen()
  // A stop may have come while the text was awaited; an empty text gets no answer either.
  if (!isHearing || !content) return
  success({ data: { code: '1', content: content.slice(0, Math.ceil(content.length / 2)) } })
  success({ data: { code: '0', content } })
}

const FRAME_MS = 100
/** 16 bits, 16 kHz, one channel: a quiet tone. */
function frame(): ArrayBuffer {
  // 16 samples a millisecond make 1600 in a frame, or 3200 bytes.
  const samples = new Int16Array(16 * FRAME_MS)
  samples.forEach((_, n) => {
    samples[n] = 800 * Math.sin(n / 6)
  })
  return samples.buffer
}

let recording: ReturnType<typeof setInterval> | undefined
let finish = () => {}
export function record(onFrame: (frame: ArrayBuffer | 'end') => void, onError: Answer): void {
  // The former recording ends first, and its own listener gets the 'end', because `finish` still
  // points to it.
  stopRecord()
  if (state.microphone !== 3) return onError('no permission')
  recording = setInterval(() => onFrame(frame()), FRAME_MS)
  finish = () => onFrame('end')
}
export function stopRecord(): void {
  if (recording === undefined) return
  clearInterval(recording)
  recording = undefined
  finish()
}
