let audio: HTMLAudioElement | undefined
let ended = () => {}

/** One element for the whole dialogue: iPhones let it speak by itself once a tap has started it. */
function element(): HTMLAudioElement {
  if (!audio) {
    audio = new Audio()
    audio.addEventListener('ended', () => ended())
    audio.addEventListener('error', () => ended())
  }
  return audio
}

/** Resolves when it begins to speak, rejects when the browser refuses. */
export async function speak(address: string, onEnd: () => void): Promise<void> {
  const own = element()
  ended = onEnd
  own.src = address
  await own.play()
}
export function silence(): void {
  ended = () => {}
  audio?.pause()
}

const NOTHING = 'data:audio/wav;base64,UklGRiQAAABXQVZFZm10IBAAAAABAAEAQB8AAEAfAAABAAgAZGF0YQAAAAA='
/** Right in a tap: what follows may speak by itself. */
export function prepareSpeaker(): void {
  const own = element()
  own.src = NOTHING
  own.play().catch(() => undefined)
}
