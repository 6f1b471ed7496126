import { computed, onScopeDispose, ref } from 'vue'
import { getMp3Path } from '../sparring.api'
import { PLAYSTATUS, type PlayStatus } from '../sparring.types'
import { setPlayInstance, stopPlayInstance } from '../sparringDialogueState'
import { silence, speak } from './speaker'

interface Sound {
  filePath?: string
  fileId?: string | number
}

/** Where a recording plays: a full address as it is, any other is asked for by the file's id. */
export async function addressOf({ filePath, fileId }: Sound): Promise<string | undefined> {
  if (!filePath && !fileId) return undefined
  if (filePath && (!fileId || /^(https?|blob):/.test(filePath))) return filePath
  return (await getMp3Path(String(fileId))).previewUrl
}

/** A message that speaks; whatever else spoke falls silent. */
export function useVoice(sound: () => Sound | undefined) {
  const status = ref<PlayStatus>()
  const playing = computed(() => status.value === PLAYSTATUS.PLAYING)
  let isWanted = false
  let tellEnd = () => {}

  function end(): void {
    isWanted = false
    status.value = PLAYSTATUS.PAUSED
    tellEnd()
  }
  const message = {
    pause(): void {
      if (!isWanted) return
      silence()
      end()
    },
  }
  /** Resolves when it has spoken, was stopped, or can't: the message can still be tapped. */
  async function play(): Promise<void> {
    if (isWanted) return
    stopPlayInstance()
    setPlayInstance(message)
    isWanted = true
    const whenEnded = new Promise<void>((resolve) => (tellEnd = resolve))
    try {
      const address = await addressOf(sound() ?? {})
      if (!isWanted) return
      if (!address) return end()
      await speak(address, end)
      if (isWanted) status.value = PLAYSTATUS.PLAYING
    } catch (failure) {
      console.info('voice', failure)
      if (isWanted) end()
    }
    await whenEnded
  }
  onScopeDispose(message.pause)
  return { status, playing, play, pause: message.pause }
}
