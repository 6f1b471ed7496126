import { onScopeDispose } from 'vue'

/** Two short notes, up or down. */
const NOTES = { right: [660, 990], wrong: [330, 220] }
const LENGTH = 0.12

/** Tells by ear how an answer was; falls silent with its page. */
export function useSounds(): (name: keyof typeof NOTES) => void {
  let context: AudioContext | undefined
  onScopeDispose(() => void context?.close().catch(() => undefined))
  return (name) => {
    try {
      context ??= new AudioContext()
      const [own, start] = [context, context.currentTime]
      const volume = own.createGain()
      volume.gain.value = 0.08
      volume.connect(own.destination)
      NOTES[name].forEach((pitch, place) => {
        const tone = own.createOscillator()
        tone.frequency.value = pitch
        tone.connect(volume)
        tone.start(start + place * LENGTH)
        tone.stop(start + (place + 1) * LENGTH)
      })
    } catch (error) {
      console.warn('sound', error)
    }
  }
}
