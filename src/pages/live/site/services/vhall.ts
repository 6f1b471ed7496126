/** Stands for the script of the second live service: its rooms are the site's own. */
import type {
  Muted,
  SignedOptions,
  VhallConstructor,
  VhallEvents,
  VhallMessage,
  VhallSdk,
} from '../../room/services/vhallSdk.types'
import type { RoomNews, Speaker, TalkEntry } from '../../shared/roomLine.types'
import { giftsIn } from './gifts'
import { clear, drawPage, drawStream, type Refusal, type Seat, takeSeat, toMarkup, toText } from './seat'

/**
 * The id of the host's stream and the sender of invitations; the host isn't among the room's
 * `speakers`.
 */
const HOST = 'host'
/** Any error but those that shut somebody out. */
const TROUBLE = 30001
const find = (selector: string) => document.querySelector<HTMLElement>(selector)
/**
 * The room says what a speaker has on, this service what is muted, so both flags are turned round.
 */
const muteOf = ({ hasCamera, hasMicrophone }: Pick<Speaker, 'hasCamera' | 'hasMicrophone'>): Muted => ({
  video: !hasCamera,
  audio: !hasMicrophone,
})
const isEnglish = () => document.documentElement.lang.startsWith('en')
const twoDigits = (part: number) => String(part).padStart(2, '0')
/**
 * In the browser's time zone, with each part padded: five past nine is 09:05:00.
 */
function timeOfDay(seconds: number): string {
  const day = new Date(seconds * 1000)
  return [day.getHours(), day.getMinutes(), day.getSeconds()].map(twoDigits).join(':')
}
/**
 * Texts leave as markup, so they are escaped here. A line keeps its time in seconds, while its
 * answers carry a time of day; a line without a role gets 2.
 */
const message = ({ id, memberId, name, text, time, role, portrait, answers }: TalkEntry): VhallMessage => ({
  client_id: id,
  account_id: memberId,
  nick_name: name,
  avatar: portrait,
  content: toMarkup(text),
  created_at: time,
  user_role: role ?? 2,
  subs: answers?.map((answer) => ({
    nick_name: answer.name,
    content: toMarkup(answer.text),
    created_at: timeOfDay(Number(answer.time)),
    role_name: 'host',
    is_open: 1,
  })),
})

/**
 * One visit to a room. `enter` gets a ticket and takes the seat, then `hear` turns the room's news
 * into events of this service. In the other direction `send` passes a failure on to the caller,
 * while `tell` raises it as an `error` event.
 */
class StandIn implements VhallSdk {
  private listeners = new Map<string, ((payload: never) => void)[]>()
  /**
   * Unset until `enter` has succeeded; `send` throws before that.
   */
  private seat?: Seat
  private isLeft = false
  /**
   * Empty until the first news names the film. From then on it also shows that the member has been
   * in.
   */
  private stream = ''
  private people: Speaker[] = []
  private devices = { hasCamera: true, hasMicrophone: true }
  private isSpeaking = false
  /** Comes once the host lets others speak. */
  interact?: VhallSdk['interact']
  config = { common: { no_delay_webinar: 0, webinarStatus: 1 } }

  /**
   * Entering begins at once but raises nothing before its request has ended, so listeners added
   * right after construction are in time.
   */
  constructor(private options: SignedOptions) {
    void this.enter()
  }
  $on: VhallSdk['$on'] = (event, listener) =>
    void this.listeners.set(event, [...(this.listeners.get(event) ?? []), listener as (payload: never) => void])
  private raise<K extends keyof VhallEvents>(event: K, payload: VhallEvents[K]): void {
    this.listeners.get(event)?.forEach((listener) => listener(payload as never))
  }

  /** The service lets in who knows the company's secret. */
  private async enter(): Promise<void> {
    const answer = await fetch('live-services/vhall/enter', {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(this.options),
    }).catch(() => undefined)
    // A failed request and a body that isn't JSON both become an empty object, and so an `error`
    // of type 0 without text.
    const {
      ticket,
      room,
      type = 0,
      message: text = '',
    } = ((await answer?.json().catch(() => undefined)) ?? {}) as {
      ticket?: string
      room?: string
      type?: number
      message?: string
    }
    // The player may have been destroyed during the request; a seat taken now would never be left.
    if (this.isLeft) return
    if (!ticket || !room) return this.raise('error', { type, data: text })
    this.seat = takeSeat(
      { room, ticket },
      {
        news: (news) => this.hear(news),
        call: (call) => {
          if (call.kind === 'invited') this.raise('vrtc_connect_invite', { senderId: HOST })
          if (call.kind === 'kickedOut') this.raise('kickout', {})
          if (call.kind === 'signIn')
            this.raise('sign_in', { title: call.title, sign_show_time: call.seconds, sign_id: call.id })
        },
        connected: (isOn) => {
          this.raise('connection', { isOn })
          // A lost connection is an error only for somebody who was in and hasn't left. One that
          // never came about raises `connection` alone.
          if (!isOn && this.stream && !this.isLeft) this.raise('error', { type: TROUBLE, data: '' })
        },
      },
    )
  }

  /**
   * Handles each field on its own; a missing one means no change. `stream` marks the first news of
   * a connection, which tells how things stand and not what has just happened.
   */
  private hear(news: RoomNews): void {
    // After a reconnection the film is named again, but the one that plays is left alone.
    if (news.stream && !this.stream) {
      this.stream = news.stream
      this.play()
    }
    if (news.page) drawPage(find(this.options.docContent), news.page)
    if (news.people !== undefined) this.raise('onlinePopulation', { uv: news.people })
    // The room keeps gifts among the chat lines; here they are an event of their own and would
    // otherwise show as empty messages.
    if (news.chat) this.raise('messages', news.chat.filter(({ gift }) => !gift).map(message))
    // Gifts of the past aren't shown again.
    for (const { gift, name } of news.stream ? [] : (news.chat ?? [])) {
      if (gift)
        this.raise('EVENT_GIFT_SEND_SUCCESS', {
          data: {
            gift_user_name: name,
            gift_image_url: gift.picture,
            gift_name: gift.name,
            gift_id: gift.id,
            source_status: Number(gift.isOwn),
          },
        })
    }
    if (news.questions) this.raise('questions', news.questions.map(message))
    if (news.withdrawn) this.raise('withdrawn', { ids: news.withdrawn.ids, account_id: news.withdrawn.memberId })
    // Whoever comes in learns how things stand; the host is named only when they change.
    const by = news.stream ? undefined : { data: { nick_name: news.by } }
    if (news.isAskingOpen !== undefined)
      this.raise(news.isAskingOpen ? 'question_answer_open' : 'question_answer_close', by)
    if (news.hasNoGifts !== undefined) this.raise('gift_switch', { isOn: !news.hasNoGifts })
    // Set before the event is raised, so that its listener finds it. It stays when the host closes
    // the microphones again, so whoever speaks can still use `speakOff`.
    if (news.isMicOpen) this.interact ??= this.microphones
    if (news.isMicOpen !== undefined) this.raise(news.isMicOpen ? 'vrtc_connect_open' : 'vrtc_connect_close', by)
    if (news.isMuted !== undefined) this.raise('banned', { isAll: false, isOn: news.isMuted })
    if (news.isAllMuted !== undefined) this.raise('banned', { isAll: true, isOn: news.isAllMuted })
    if (news.announcement !== undefined) this.raise('announcement', { content: news.announcement })
    if (news.speakers) this.follow(news.speakers)
    if (news.isOver) this.raise('live_over', undefined)
  }
  private play(): void {
    drawStream(find(this.options.videoContent), this.stream)
    this.raise('playerReady', undefined)
  }

  /** Who speaks gets the streams of the others who do; everybody else hears them in the live picture. */
  private follow(people: Speaker[]): void {
    // The old list is needed for the comparison below. The new one is stored before anything is
    // raised, so a listener that calls `getMicData` sees the present speakers.
    const before = this.people
    this.people = people
    this.raise(
      'speakers',
      people.map((one) => ({ account_id: one.id, nick_name: one.name, muteStream: muteOf(one) })),
    )
    if (!this.isSpeaking) return
    // The member is off the list without having hung up here, for instance because the host ended
    // it.
    if (!people.some(({ id }) => id === this.options.account)) return this.stopSpeaking()
    // If A and this member spoke before and now this member and B do, B is added, both present
    // speakers get a mute event, and A is removed at the end.
    for (const one of people) {
      if (one.id !== this.options.account && !before.some(({ id }) => id === one.id))
        this.raise('remoteAddStream', {
          streamInfo: { streamId: one.id, streamType: 2, videoMuted: !one.hasCamera, attributes: { roleName: 2 } },
        })
      this.raise('EVENT_REMOTESTREAM_MUTE', { data: { accountId: one.id, streamId: one.id, muteStream: muteOf(one) } })
    }
    for (const { id } of before)
      if (!people.some((one) => one.id === id))
        this.raise('remoteRemoveStream', { stream: { streamId: id, streamType: 2 } })
  }
  /**
   * The flag falls before anything is raised, so a second call does nothing. The film comes back
   * unless the member has left.
   */
  private stopSpeaking(): void {
    if (!this.isSpeaking) return
    this.isSpeaking = false
    this.seat?.closeDevices()
    this.raise('vrtc_disconnect_success', undefined)
    if (!this.isLeft) this.play()
  }
  private async send(name: string, data?: unknown): Promise<void> {
    if (!this.seat) throw new Error('not in the room')
    await this.seat.send(name, data)
  }
  /** Calls that answer nothing: what goes wrong comes as an error of its own. */
  private begin(work: () => Promise<void>): void {
    work().catch((failure: Partial<Refusal>) => this.raise('error', { type: TROUBLE, data: failure.message ?? '' }))
  }
  private tell(name: string, data?: unknown): void {
    this.begin(() => this.send(name, data))
  }
  /** Each stream's element bears its name. */
  private draw = (streamId: string, elementId: string) => {
    // All streams show the same film, so only the host's has sound; the others play silently by
    // themselves.
    drawStream(document.getElementById(elementId), this.stream, {
      id: `stream${streamId}`,
      muted: streamId !== HOST,
      autoplay: streamId !== HOST,
    })
  }

  player = {
    pause: () => find(this.options.videoContent)?.querySelector('video')?.pause(),
    setBarrageInfo: () => undefined,
    // While `isSpeaking` is set only the film goes and the seat stays. `userAgreeInvite` therefore
    // sets the flag before it raises `mic_ready`, whose listener may drop the film.
    destroyPlayer: () => {
      clear(find(this.options.videoContent))
      // Who neither watches nor speaks has left.
      if (this.isSpeaking) return
      // Set before leaving, so that the disconnection isn't raised as an error.
      this.isLeft = true
      this.seat?.leave()
    },
  }
  doc = { zoomIn: () => undefined, zoomOut: () => undefined }
  sendSign = (id: string) => this.tell('signIn', id)
  /**
   * The caller names the line, so one sent again under the same `client_id` is stored once by the
   * room.
   */
  sendMessage: VhallSdk['sendMessage'] = ({ client_id, content }) =>
    this.send('say', { id: client_id, text: toText(content) })
  sendQuestion: VhallSdk['sendQuestion'] = ({ client_id, content }) =>
    this.send('ask', { id: client_id, text: toText(content) })
  private gifts = giftsIn(isEnglish())
  getGifts = () => Promise.resolve(this.gifts)
  sendGift: VhallSdk['sendGift'] = async (giftId) => {
    const gift = this.gifts.find(({ id }) => id === giftId)
    // An unknown id ends quietly. The room goes by the id alone and takes name and picture from
    // its own list.
    if (gift) await this.send('give', { id: gift.id, name: gift.name, picture: gift.image_url })
  }
  /**
   * Kept back until `hear` hands it out as `interact`.
   */
  private microphones: VhallSdk['interact'] = {
    useApplyMic: () => this.tell('applyForMic', true),
    userCancelApply: () => this.tell('applyForMic', false),
    refuseInviteConnect: () => this.tell('answerInvitation', false),
    userAgreeInvite: () =>
      this.begin(async () => {
        await this.send('answerInvitation', true)
        // Only after the room has agreed. The devices are still closed; `checkStartPush` opens
        // them.
        this.isSpeaking = true
        this.raise('mic_ready', undefined)
      }),
    speakOff: () => {
      if (!this.isSpeaking) return
      // Comes before the message, so the speakers' list that follows finds the flag down and ends
      // nothing a second time.
      this.stopSpeaking()
      this.tell('hangUp')
    },
    // Gives those who spoke before this member joined in, since `follow` announces only newcomers.
    // The host is added by hand.
    getMicData: () => ({
      joinInfo: { third_party_user_id: this.options.account },
      remoteSpeakers: [
        { streamId: HOST, streamType: 2, roleName: 1 },
        ...this.people
          .filter(({ id }) => id !== this.options.account)
          .map(({ id, hasCamera }) => ({ streamId: id, streamType: 2, videoMuted: !hasCamera, roleName: 2 })),
      ],
    }),
    // Opens the devices and tells the room what there is. If either fails, the member gives up
    // speaking altogether, and `begin` raises the new message as an `error`.
    checkStartPush: (elementId) =>
      this.begin(async () => {
        try {
          this.devices = await this.seat!.openDevices(document.getElementById(elementId))
          await this.send('setDevices', this.devices)
          this.raise('vrtc_connect_success', undefined)
        } catch {
          this.stopSpeaking()
          this.tell('hangUp')
          throw new Error(isEnglish() ? 'No camera or microphone' : '无法打开摄像头或麦克风')
        }
      }),
    subscribe: this.draw,
    subscribeRemoteStream: this.draw,
    setDeviceStatus: (device, isOn) => {
      // Changes one flag but sends both, because the room overwrites both each time.
      this.devices[device === 'video' ? 'hasCamera' : 'hasMicrophone'] = isOn
      this.seat?.turn(this.devices)
      this.tell('setDevices', this.devices)
    },
  }
}
Object.assign(window, { VhallSDK: StandIn satisfies VhallConstructor })
