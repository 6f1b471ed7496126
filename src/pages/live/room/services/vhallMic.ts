import { errorMessage } from '@/common/feedback/errorCodes'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { PLACES, type RoomListener, type Speaker } from '../../shared/roomLine.types'
import type { StreamInfo, VhallSdk } from './vhallSdk.types'

const HOST = 1
/** Streams that the host inserts take the host's place. */
const INSERTED = [3, 4]
/** The service needs a moment between announcing a stream and handing it out. */
const SUBSCRIBE_AFTER = 500
const DEVICE_DELAY = 300
const PLAY_AFTER = 600

const isHost = (role?: number | string) => Number(role) === HOST
const tileOf = (streamId: string) => document.getElementById(`stream-item-${streamId}`)

/** The service's way to the microphone: invitation, streams of those who speak, camera and microphone of one's own. */
export function followMicrophone(
  sdk: VhallSdk,
  on: VhallSdk['$on'],
  news: RoomListener['news'],
  call: RoomListener['call'],
) {
  const timers = new Map<string, ReturnType<typeof setTimeout>>()
  let inviter = ''
  let isCallIn = false
  /** The member's name at the service, while they are on the microphone. */
  let own: string | undefined
  let devices = { hasCamera: true, hasMicrophone: true }

  /** One timer for each name: what comes later replaces what waits. */
  function soon(name: string, wait: number, run: () => void): void {
    clearTimeout(timers.get(name))
    timers.set(name, setTimeout(run, wait))
  }
  /** Some web views leave it to the page to start a stream. */
  const play = (streamId: string) =>
    soon(`play ${streamId}`, PLAY_AFTER, () =>
      quietly('stream', async () => (document.getElementById(`stream${streamId}`) as HTMLVideoElement | null)?.play()),
    )
  /** Nobody gets here before the script has told of microphones. */
  const interact = () => sdk.interact!
  const setCallIn = (isOn: boolean) => news({ isCallIn: (isCallIn = isOn) })

  function show(streamId: string, place: string): void {
    document.getElementById(place)?.replaceChildren()
    soon(place, 0, () => interact().subscribe(streamId, place))
  }
  function add({ streamId, streamType, videoMuted, attributes }: StreamInfo): void {
    if (INSERTED.includes(streamType)) return show(streamId, PLACES.inserted)
    if (isHost(attributes?.roleName)) return show(streamId, PLACES.host)
    if (!streamId || tileOf(streamId)) return
    const tile = Object.assign(document.createElement('div'), { id: `stream-item-${streamId}`, className: 'guest' })
    tile.classList.toggle('hidden', Boolean(videoMuted))
    tile.append(Object.assign(document.createElement('div'), { id: `stream-${streamId}` }))
    document.getElementById(PLACES.guests)?.append(tile)
    soon(streamId, SUBSCRIBE_AFTER, () => {
      if (!tile.isConnected) return
      interact().subscribeRemoteStream(streamId, `stream-${streamId}`)
      play(streamId)
    })
  }
  function remove(streamId: string, streamType: number): void {
    clearTimeout(timers.get(streamId))
    tileOf(streamId)?.remove()
    if (INSERTED.includes(streamType)) document.getElementById(PLACES.inserted)?.replaceChildren()
  }
  /** Back to the player. */
  function reset(): void {
    for (const timer of timers.values()) clearTimeout(timer)
    // A script that can't reach its service may leave them on.
    for (const video of document.querySelectorAll<HTMLVideoElement>(`#${PLACES.own} video`))
      (video.srcObject as MediaStream | null)?.getTracks().forEach((track) => track.stop())
    for (const id of [PLACES.own, PLACES.guests, PLACES.host, PLACES.inserted])
      document.getElementById(id)?.replaceChildren()
    devices = { hasCamera: true, hasMicrophone: true }
    setCallIn(false)
    news({ isSpeaking: false, devices })
  }

  /** At once, whatever the service answers. */
  function hangUp(): void {
    // The script may tell of the end while it is asked for it.
    own = undefined
    quietly('mic', (async () => sdk.interact?.speakOff())())
    reset()
  }

  async function enter(): Promise<void> {
    const { joinInfo, remoteSpeakers } = interact().getMicData()
    own = joinInfo.third_party_user_id
    const { no_delay_webinar, webinarStatus } = sdk.config.common
    if (no_delay_webinar !== 1 && webinarStatus === 1) {
      sdk.player.destroyPlayer()
      setCallIn(true)
    }
    await interact().checkStartPush(PLACES.own)
    // Off again before camera and microphone were open.
    if (own === undefined) return hangUp()
    for (const speaker of remoteSpeakers) {
      setCallIn(true)
      add({ ...speaker, attributes: { roleName: speaker.roleName } })
    }
  }
  on(
    'mic_ready',
    () =>
      void enter().catch((failure: unknown) => {
        hangUp()
        call({
          kind: 'tip',
          text: failure instanceof DOMException ? t('mrl.live.noMicrophone') : errorMessage(failure),
        })
      }),
  )
  on('vrtc_connect_success', () => news({ isSpeaking: true }))
  // The host takes the microphone: the script waits to be told as well.
  on('vrtc_disconnect_success', () => (own === undefined ? reset() : hangUp()))
  on('remoteAddStream', ({ streamInfo }) => {
    setCallIn(true)
    add(streamInfo)
  })
  on('remoteRemoveStream', ({ stream }) => remove(stream.streamId, stream.streamType))
  on('vrtc_connect_invite', ({ senderId }) => {
    inviter = senderId
    call({ kind: 'invited' })
  })
  on('EVENT_STREAM_PLAYABORT', ({ data }) => play(data.streamId))
  const openHands = (isMicOpen: boolean) => (isTold: unknown) => {
    news({ isMicOpen })
    if (isTold && !isCallIn) call({ kind: 'tip', text: t(isMicOpen ? 'mrl.186775' : 'mrl.186774') })
  }
  on('vrtc_connect_open', openHands(true))
  on('vrtc_connect_close', openHands(false))
  on('EVENT_REMOTESTREAM_MUTE', ({ data: { accountId, streamId, muteStream } }) => {
    if (accountId !== own) return void tileOf(streamId)?.classList.toggle('hidden', Boolean(muteStream.video))
    devices = { hasCamera: !muteStream.video, hasMicrophone: !muteStream.audio }
    news({ devices })
  })

  return {
    applyForMic: (isOn: boolean) => (isOn ? interact().useApplyMic() : interact().userCancelApply()),
    answerInvitation: (isAccepted: boolean) =>
      isAccepted ? interact().userAgreeInvite(inviter) : interact().refuseInviteConnect(inviter),
    setDevices(wanted: Pick<Speaker, 'hasCamera' | 'hasMicrophone'>): void {
      // One timer for each device: camera and microphone switched off together both reach the service.
      for (const [name, device] of [
        ['hasCamera', 'video'],
        ['hasMicrophone', 'audio'],
      ] as const) {
        if (wanted[name] === devices[name]) clearTimeout(timers.get(device))
        else
          soon(device, DEVICE_DELAY, () => {
            // The service confirms late: what the member taps meanwhile is measured by what was sent.
            devices = { ...devices, [name]: wanted[name] }
            quietly('device', () => interact().setDeviceStatus(device, wanted[name]))
          })
      }
    },
    hangUp,
  }
}
