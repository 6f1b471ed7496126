/*
 * Turns texts into sound and plays one at a time. `speak` silences what came before and notes the
 * value of `asked`; if that has moved on by the time the sound arrives, the sound is dropped. The
 * token is shared by all calls until it expires or the session changes.
 */
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { onSessionChange } from '@/common/session/session'
import { readText } from '@/common/stored'
import { getAccessToken, synthesise } from './dialogue.api'

let token = ''
onSessionChange(() => (token = ''))
let audio: HTMLAudioElement | undefined
let asked = 0

const EXPIRED = '502'
async function sound(text: string): Promise<Blob> {
  token ||= (await getAccessToken()).token
  const answer = await synthesise({ tex: text, tok: token, spd: 5, pit: 5, vol: 15, per: 4 })
  // A refusal arrives as JSON in place of a sound. Its `err_no` becomes a text, so that both 502
  // and "502" match `EXPIRED`.
  if (answer.type.startsWith('audio')) return answer
  throw Object.assign(new Error('speech'), {
    code: String(readText<{ err_no?: unknown }>(await answer.text(), {}).err_no ?? ''),
  })
}

/** Says a text. A token that ran out is renewed once. The page shows the text too: browsers may refuse to play. */
export async function speak(text: string): Promise<void> {
  stopSpeech()
  const own = asked
  try {
    const spoken = await sound(text).catch((failure: { code?: string }) => {
      if (failure.code !== EXPIRED) throw failure
      token = ''
      return sound(text)
    })
    // Another text or a stop came in during the wait; going on would play two sounds at once.
    if (own !== asked) return
    audio = new Audio(URL.createObjectURL(spoken))
    audio.volume = 0.3
    audio.addEventListener('ended', stopSpeech)
  } catch (failure) {
    console.warn('speech', failure)
    if (own === asked) toast(t('mrl.102039'), { position: 'middle' })
    return
  }
  await audio.play().catch((failure: unknown) => console.info('speech', failure))
}

/** Also drops what is still to come. */
export function stopSpeech(): void {
  // Raised even when nothing plays, since a sound may still be loading.
  asked++
  if (!audio) return
  audio.pause()
  // The object URL holds the sound in memory until it is revoked.
  URL.revokeObjectURL(audio.src)
  audio = undefined
}
