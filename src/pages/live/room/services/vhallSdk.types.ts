/** What the second live service's script offers the page, as far as the room uses it. */
export interface SignedOptions {
  account: string
  app_key: string
  email: string
  roomid: string
  signedat: string
  username: string
  sign: string
  docContent: string
  videoContent: string
  plugins: string[]
  x5_video_fullscreen: boolean
  x5_video_type: boolean
  sign_type: 0
}

/** 3 and 4 are streams that the host inserts: a shared screen, a film. */
export interface StreamInfo {
  streamId: string
  streamType: number
  videoMuted?: boolean
  attributes?: { roleName?: number | string }
}
export interface Muted {
  video?: boolean
  audio?: boolean
}

export interface VhallMessage {
  id?: string
  /** Made by the page that sent it. */
  client_id?: string
  account_id: string
  nick_name: string
  /** Address of the writer's picture. */
  avatar?: string | null
  /** HTML. */
  content: string
  /** Seconds. */
  created_at: number
  /** "host" or 1, "assistant" or 3, "guest" or 4. */
  user_role?: string | number
  img_urls?: string[]
  /** `created_at`: the time of day. `is_open` 1: everybody reads the answer. */
  subs?: { nick_name: string; role_name?: string | number; content: string; created_at: string; is_open?: number }[]
}
export interface VhallGift {
  id: string
  name: string
  image_url: string
  source_status: number
}

export interface VhallEvents {
  error: { type: number; data: string }
  playerReady: undefined
  live_over: undefined
  kickout: unknown
  onlinePopulation: { uv: number }
  question_answer_open: { data?: { nick_name?: string } } | undefined
  question_answer_close: { data?: { nick_name?: string } } | undefined
  EVENT_GIFT_SEND_SUCCESS: {
    data: {
      gift_user_name?: string | null
      gift_image_url: string
      gift_name: string
      gift_id: string
      source_status: number
    }
  }
  gift_switch: { isOn: boolean }
  mic_ready: undefined
  vrtc_connect_open: unknown
  vrtc_connect_close: unknown
  vrtc_connect_invite: { senderId: string }
  vrtc_connect_success: undefined
  vrtc_disconnect_success: undefined
  remoteAddStream: { streamInfo: StreamInfo }
  remoteRemoveStream: { stream: Pick<StreamInfo, 'streamId' | 'streamType'> }
  /** A stream stands still: the web view didn't let it start by itself. */
  EVENT_STREAM_PLAYABORT: { data: { streamId: string } }
  EVENT_REMOTESTREAM_MUTE: { data: { accountId: string; streamId: string; muteStream: Muted } }
  /** Lines as they come; all of them when the member enters or comes back. */
  messages: VhallMessage[]
  questions: VhallMessage[]
  withdrawn: { ids?: string[]; account_id?: string }
  banned: { isAll: boolean; isOn: boolean }
  announcement: { content: string }
  sign_in: { title: string; sign_show_time: number; sign_id: string }
  speakers: { account_id: string; nick_name: string; muteStream: Muted }[]
  connection: { isOn: boolean }
}

/** What its functions answer counts only where it is read: a call may say nothing, or throw. */
export interface VhallSdk {
  $on: <K extends keyof VhallEvents>(event: K, listener: (payload: VhallEvents[K]) => void) => void
  player: { pause: () => void; setBarrageInfo: (look: { alpha: number }) => void; destroyPlayer: () => void }
  doc: { zoomIn: () => void; zoomOut: () => void }
  config: { common: { no_delay_webinar: number; webinarStatus: number } }
  /** Comes later than the rest, and never where nobody but the host may speak. */
  interact?: {
    useApplyMic: () => unknown
    userCancelApply: () => unknown
    userAgreeInvite: (senderId: string) => unknown
    refuseInviteConnect: (senderId: string) => unknown
    speakOff: () => unknown
    getMicData: () => {
      joinInfo: { third_party_user_id: string }
      remoteSpeakers: (StreamInfo & { roleName: number | string })[]
    }
    /** Opens camera and microphone, shows them in that element and sends them. */
    checkStartPush: (elementId: string) => unknown
    subscribe: (streamId: string, elementId: string) => void
    subscribeRemoteStream: (streamId: string, elementId: string) => void
    setDeviceStatus: (device: 'video' | 'audio', isOn: boolean) => unknown
  }
  sendSign: (signId: string) => unknown
  sendMessage: (message: { client_id: string; content: string }) => unknown
  sendQuestion: (question: { client_id: string; content: string }) => unknown
  getGifts: () => Promise<VhallGift[]>
  sendGift: (giftId: string) => unknown
  /** Ends the connection too. Not every script has it. */
  destroy?: () => void
}
export type VhallConstructor = new (options: SignedOptions) => VhallSdk
