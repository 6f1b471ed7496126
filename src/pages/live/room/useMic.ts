import { onScopeDispose, reactive, ref, shallowRef } from 'vue'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { useCountdown } from '@/components/sign-in/fields/useCountdown'
import type { RoomLine } from '../shared/roomLine.types'

const TIME_TO_ANSWER = 30

/** The member's way to the microphone: raise the hand, be invited, speak, hang up. */
export function useMic(line: () => RoomLine) {
  const isHandUp = ref(false)
  const isInvited = ref(false)
  /** Own camera and microphone, while the member speaks. */
  const stream = shallowRef<MediaStream>()
  const devices = reactive({ hasCamera: true, hasMicrophone: true })
  let isLeft = false

  const { seconds, start, stop } = useCountdown(() => {
    isInvited.value = false
    isHandUp.value = false
    toast(t('mrl.259224862910976000'))
    quietly('mic', async () => line().answerInvitation(false))
  })
  const stopDevices = (own = stream.value) => own?.getTracks().forEach((track) => track.stop())

  /** Camera and microphone are off before anybody is told. */
  function end(): void {
    stopDevices()
    stream.value = undefined
    isInvited.value = false
    isHandUp.value = false
    stop()
  }
  onScopeDispose(() => {
    isLeft = true
    end()
  })

  const { submit: raiseHand, isSubmitting } = useSubmit(async () => {
    try {
      await line().applyForMic(!isHandUp.value)
      isHandUp.value = !isHandUp.value
      if (isHandUp.value) toast(t('mrl.186702'))
    } catch (failure) {
      showFailure(failure)
    }
  })
  function invite(): void {
    if (stream.value || isInvited.value) return
    isInvited.value = true
    start(TIME_TO_ANSWER)
  }
  async function refuse(): Promise<void> {
    end()
    toast(t('mrl.259898540174741504'))
    await line().answerInvitation(false)
  }

  /** A phone without a camera can still speak. */
  async function openDevices(): Promise<MediaStream> {
    try {
      return await navigator.mediaDevices.getUserMedia({ audio: true, video: true })
    } catch {
      return await navigator.mediaDevices.getUserMedia({ audio: true })
    }
  }
  const { submit: accept } = useSubmit(async () => {
    stop()
    isInvited.value = false
    let own: MediaStream | undefined
    try {
      own = await openDevices()
    } catch {
      isHandUp.value = false
      if (isLeft) return
      toast(t('mrl.live.noMicrophone'))
      return quietly('mic', async () => line().answerInvitation(false))
    }
    if (isLeft) return stopDevices(own)
    stream.value = own
    Object.assign(devices, { hasCamera: own.getVideoTracks().length > 0, hasMicrophone: true })
    try {
      await line().answerInvitation(true)
      await line().setDevices({ ...devices })
      if (stream.value) toast(t('mrl.259224265520451584'))
    } catch (failure) {
      end()
      if (!isLeft) showFailure(failure)
    }
  })

  function turn(name: 'hasCamera' | 'hasMicrophone'): void {
    const tracks = name === 'hasCamera' ? stream.value?.getVideoTracks() : stream.value?.getAudioTracks()
    if (!tracks?.length) return
    devices[name] = !devices[name]
    for (const track of tracks) track.enabled = devices[name]
    quietly('devices', async () => line().setDevices({ ...devices }))
  }
  function hangUp(): void {
    end()
    toast(t('mrl.259224305089515520'))
    quietly('mic', async () => line().hangUp())
  }
  return { isHandUp, isInvited, seconds, stream, devices, isSubmitting, raiseHand, invite, refuse: () => quietly('mic', refuse()), accept, turn, hangUp, end }
}
