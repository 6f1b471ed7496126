import { now } from '@/common/clock'
import { dispatch } from '@/common/dispatch'
import { root } from '@/common/root'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { RequestFailure } from '@/common/request/failure'
import type { LiveRoom } from '../../shared/live.types'
import type { RoomLine, RoomListener, StageRole, TalkEntry } from '../../shared/roomLine.types'
import { loadLiveScript } from './liveScripts'
import { type LiveMember, readKeys, signedOptions, updateProfile } from './vhallOptions'
import { followMicrophone } from './vhallMic'
import type { VhallEvents, VhallMessage, VhallSdk } from './vhallSdk.types'

const PATIENCE_FOR_PROFILE = 2000
/** Errors of a script that end the live for the member; all others are told while it goes on. */
const NO_ENTRY = [10007, 20005]
/** Not every script has an end: picture and microphone that come when the member has gone are ended once more. */
const COMES_LATE: (keyof VhallEvents)[] = ['playerReady', 'mic_ready', 'vrtc_connect_success']

/** `source_status` of gifts that the company has added; the service's own have 0. */
const OWN_GIFT = 1
const LONGEST_GIVER = 10
const shorten = (name: string) => (name.length > LONGEST_GIVER ? `${name.slice(0, LONGEST_GIVER)}...` : name)

/** Lines come as markup; the room shows them as text. */
const toText = (markup: string) =>
  !/[<&]/.test(markup)
    ? markup
    : (new DOMParser().parseFromString(markup.replace(/<br\s*\/?>/gi, '\n'), 'text/html').body.textContent ?? '')
const toMarkup = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;')

const ROLES: Record<string, StageRole> = {
  host: 'host',
  1: 'host',
  assistant: 'assistant',
  3: 'assistant',
  guest: 'guest',
  4: 'guest',
}
const roleOf = (role: string | number = '') => ROLES[role]
/** The service's own picture stands for none. */
const portraitOf = (address?: string | null) => (!address || address.includes('static/images') ? '' : address)

const readEntry = (one: VhallMessage): TalkEntry => ({
  // A line of another client may bear no name: it is known by what it says.
  id: one.client_id || one.id || `${one.nick_name} ${one.created_at} ${one.content}`,
  memberId: one.account_id,
  name: one.nick_name,
  text: toText(one.content),
  time: one.created_at,
  role: roleOf(one.user_role),
  portrait: portraitOf(one.avatar),
  pictures: one.img_urls,
  answers: one.subs?.map((answer) => ({
    name: answer.nick_name,
    text: toText(answer.content),
    time: answer.created_at,
    role: roleOf(answer.role_name),
    isPrivate: answer.is_open !== 1,
  })),
})

/** The service refuses with a code and a text, and fails with anything else when it can't be reached. */
async function asRequest(send: () => unknown): Promise<void> {
  try {
    await send()
  } catch (error) {
    const { errorCode, message } = (error ?? {}) as { errorCode?: string; message?: string }
    throw error instanceof RequestFailure
      ? error
      : errorCode
        ? new RequestFailure(422, { errorCode, message }, message ?? '')
        : new RequestFailure(0, {}, String(error))
  }
}

/** A room of the second live service, played in the page by its script. */
export async function joinVhallRoom(
  live: LiveRoom,
  { news, call, connected, isHere }: RoomListener,
): Promise<RoomLine> {
  const { id = '', fullName = '' } = root.global.currentUser ?? {}
  const member: LiveMember = { id, fullName }
  const told = (error: unknown) => console.warn('live profile', error)
  const record = dispatch('getMemberDetail').catch(told)
  const [keys, VhallSDK] = await Promise.all([readKeys(), loadLiveScript('vhall')])
  // Others should see the member's name and picture from the first line on; the live itself doesn't need them.
  const profile = record
    .then((known) => known && updateProfile({ ...member, portrait: known.memberDetail?.headPortraitPath }, keys))
    .catch(told)
  await Promise.race([profile, new Promise((resolve) => setTimeout(resolve, PATIENCE_FOR_PROFILE))])
  if (!isHere()) throw new Error('left before the room was open')
  const sdk = new VhallSDK(signedOptions(live.webCastId || live.id, member, keys))
  const on: VhallSdk['$on'] = (event, listener) =>
    sdk.$on(event, (payload) => {
      if (isHere()) listener(payload)
      else if (COMES_LATE.includes(event)) quietly('live', leave)
    })

  let notices = 0
  /** The room says in the chat what the host changes. */
  const noteChange = (key: string, name?: string) => {
    if (name)
      news({
        chat: [
          {
            id: `notice-${notices++}`,
            memberId: '',
            name: '',
            text: t(key, [name]),
            time: Math.floor(now() / 1000),
            isNotice: true,
          },
        ],
      })
  }
  let isPlaying = false
  on('error', ({ type, data }) => {
    if (NO_ENTRY.includes(type)) return call({ kind: 'refused', code: type, text: data })
    call({ kind: 'tip', text: data })
    // The player may come all the same.
    if (!isPlaying) connected(false)
  })
  on('connection', ({ isOn }) => connected(isOn))
  on('playerReady', () => {
    isPlaying = true
    connected(true)
    sdk.player.setBarrageInfo({ alpha: 100 })
    // The document fits its place only after it has been drawn anew.
    sdk.doc.zoomIn()
    sdk.doc.zoomOut()
  })
  on('onlinePopulation', ({ uv }) => news({ people: uv }))
  on('question_answer_open', (payload) => {
    news({ isAskingOpen: true })
    noteChange('mrl.live.askingOpened', payload?.data?.nick_name)
  })
  on('question_answer_close', (payload) => {
    news({ isAskingOpen: false })
    noteChange('mrl.live.askingClosed', payload?.data?.nick_name)
  })
  on('messages', (messages) => news({ chat: messages.map(readEntry) }))
  on('questions', (questions) => news({ questions: questions.map(readEntry) }))
  on('EVENT_GIFT_SEND_SUCCESS', ({ data }) =>
    news({
      chat: [
        {
          id: `gift-${notices++}`,
          memberId: '',
          name: shorten(data.gift_user_name ?? ''),
          text: '',
          time: Math.floor(now() / 1000),
          gift: {
            id: data.gift_id,
            name: data.gift_name,
            picture: data.gift_image_url,
            isOwn: data.source_status === OWN_GIFT,
          },
        },
      ],
    }),
  )
  on('gift_switch', ({ isOn }) => news({ hasNoGifts: !isOn }))
  on('withdrawn', ({ ids, account_id }) => news({ withdrawn: { ids, memberId: account_id } }))
  on('banned', ({ isAll, isOn }) =>
    news(isAll ? { isAllMuted: isOn, isAllAskingMuted: isOn } : { isMuted: isOn, isAskingMuted: isOn }),
  )
  on('announcement', ({ content }) => news({ announcement: toText(content) }))
  on('sign_in', ({ title, sign_show_time, sign_id }) =>
    call({ kind: 'signIn', id: sign_id, seconds: Math.floor(sign_show_time), title }),
  )
  on('kickout', (by) => call({ kind: 'kickedOut', isByHost: Boolean(by) }))
  on('speakers', (speakers) =>
    news({
      speakers: speakers.map((one) => ({
        id: one.account_id,
        name: one.nick_name,
        hasCamera: !one.muteStream.video,
        hasMicrophone: !one.muteStream.audio,
      })),
    }),
  )
  on('live_over', () => {
    sdk.player.pause()
    news({ isOver: true })
  })
  const microphone = followMicrophone(sdk, on, news, call)
  function leave(): void {
    microphone.hangUp()
    if (sdk.destroy) sdk.destroy()
    else sdk.player.destroyPlayer()
  }

  return {
    say: ({ id: client_id, text }) => asRequest(() => sdk.sendMessage({ client_id, content: toMarkup(text) })),
    ask: ({ id: client_id, text }) => asRequest(() => sdk.sendQuestion({ client_id, content: toMarkup(text) })),
    applyForMic: (isOn) => asRequest(() => microphone.applyForMic(isOn)),
    answerInvitation: (isAccepted) => asRequest(() => microphone.answerInvitation(isAccepted)),
    setDevices: async (wanted) => microphone.setDevices(wanted),
    hangUp: async () => microphone.hangUp(),
    signIn: (signId) => asRequest(() => sdk.sendSign(signId)),
    getGifts: async () =>
      (await sdk.getGifts()).map(({ id: giftId, name, image_url, source_status }) => ({
        id: giftId,
        name,
        picture: image_url,
        isOwn: source_status === OWN_GIFT,
      })),
    sendGift: (giftId) => asRequest(() => sdk.sendGift(giftId)),
    leave,
  }
}
