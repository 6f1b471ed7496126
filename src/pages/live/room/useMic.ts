/*
 * Carries the member's side of speaking in a room. Requests go out through the line, while whether
 * the member speaks comes back through the shared room state, which a watcher turns into messages.
 * An invitation runs against a countdown that accepting, refusing or end() stops; left unanswered,
 * it withdraws the request to speak.
 */
import { ref, watch } from 'vue'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { codeOf } from '@/common/request/failure'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { useCountdown } from '@/components/sign-in/fields/useCountdown'
import { NO_DEVICE, type RoomLine, type RoomNews } from '../shared/roomLine.types'

const TIME_TO_ANSWER = 30

/** The member's way to the microphone: raise the hand, be invited, speak, hang up. The service opens and closes the devices. */
export function useMic(line: () => RoomLine, room: RoomNews) {
  const isHandUp = ref(false)
  const isInvited = ref(false)

  const { seconds, start, stop } = useCountdown(() => {
    isInvited.value = false
    isHandUp.value = false
    toast(t('mrl.259224862910976000'))
    quietly('mic', async () => line().applyForMic(false))
  })
  function end(): void {
    isInvited.value = false
    isHandUp.value = false
    stop()
  }
  watch(
    () => room.isSpeaking,
    (isOn, was) => {
      // Once the member speaks, the request is fulfilled, so the next raiseHand applies anew
      // instead of withdrawing.
      if (isOn) isHandUp.value = false
      // Undefined and false count as the same, so a first reset to false shows no message; nor
      // does a change after the room is over.
      if (Boolean(isOn) !== Boolean(was) && !room.isOver)
        toast(t(isOn ? 'mrl.259224265520451584' : 'mrl.259224305089515520'))
    },
  )

  const { submit: raiseHand, isSubmitting } = useSubmit(async () => {
    try {
      await line().applyForMic(!isHandUp.value)
      // Flipped only after the service has taken the request: a rejected one leaves the hand as it
      // was.
      isHandUp.value = !isHandUp.value
      if (isHandUp.value) toast(t('mrl.186702'))
    } catch (failure) {
      showFailure(failure)
    }
  })
  function invite(): void {
    if (room.isSpeaking || isInvited.value) return
    isInvited.value = true
    start(TIME_TO_ANSWER)
  }
  async function refuse(): Promise<void> {
    end()
    toast(t('mrl.259898540174741504'))
    await line().answerInvitation(false)
  }
  const { submit: accept } = useSubmit(async () => {
    end()
    try {
      await line().answerInvitation(true)
    } catch (failure) {
      if (codeOf(failure) === NO_DEVICE) toast(t('mrl.live.noMicrophone'))
      else showFailure(failure)
    }
  })

  function turn(name: 'hasCamera' | 'hasMicrophone'): void {
    // Devices not yet reported count as on: the first turn of the camera gives hasCamera false and
    // hasMicrophone true.
    const devices = { hasCamera: true, hasMicrophone: true, ...room.devices }
    room.devices = { ...devices, [name]: !devices[name] }
    const wanted = room.devices
    quietly('devices', async () => line().setDevices(wanted))
  }
  const hangUp = () => quietly('mic', async () => line().hangUp())
  return {
    isHandUp,
    isInvited,
    seconds,
    isSubmitting,
    raiseHand,
    invite,
    refuse: () => quietly('mic', refuse()),
    accept,
    turn,
    hangUp,
    end,
  }
}
