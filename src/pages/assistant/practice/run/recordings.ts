import { uploadPcmAsync } from '../sparring.api'

const RATE = 16_000
const HEAD = 44

/** Raw sound (16 bits, one channel) as a file that browsers play. */
export function wavOf(pcm: Uint8Array): Blob {
  const head = new DataView(new ArrayBuffer(HEAD))
  const write = (at: number, text: string) =>
    [...text].forEach((letter, n) => head.setUint8(at + n, letter.charCodeAt(0)))
  write(0, 'RIFF')
  head.setUint32(4, HEAD - 8 + pcm.length, true)
  write(8, 'WAVEfmt ')
  head.setUint32(16, 16, true)
  head.setUint16(20, 1, true)
  head.setUint16(22, 1, true)
  head.setUint32(24, RATE, true)
  head.setUint32(28, RATE * 2, true)
  head.setUint16(32, 2, true)
  head.setUint16(34, 16, true)
  write(36, 'data')
  head.setUint32(40, pcm.length, true)
  return new Blob([head, pcm as Uint8Array<ArrayBuffer>], { type: 'audio/wav' })
}

/** Milliseconds before another try. */
const PAUSES = [0, 3000, 15_000]

/** The words are with the service already; their sound follows, also when the page has been left. */
export async function uploadRecording(answerId: string, pcm: Uint8Array): Promise<void> {
  if (!pcm.length) return
  const file = new Blob([pcm as Uint8Array<ArrayBuffer>])
  for (const pause of PAUSES) {
    await new Promise((resolve) => setTimeout(resolve, pause))
    try {
      return await uploadPcmAsync({ answerId, file })
    } catch (failure) {
      console.warn('recording', failure)
    }
  }
}
