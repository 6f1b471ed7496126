/** What the first live service's script offers the page, as far as the room uses it. */
interface Line {
  id: string
  content: string
  sender: string
  senderUid: string
  /** Seconds. */ utctime: string
  isHost?: boolean
}
interface Question {
  id: string
  submitor: string
  submitorUid: string
  question: string
  submitTime: string
  isCanceled?: boolean
  answers: { answerBy: string; answer: string; answerTime: string }[]
}

export interface GenseeEvents {
  connection: { isOn: boolean }
  /** Lines as they come; all of them when the member enters or comes back. */
  chat: Line[]
  questions: Question[]
  withdrawn: { ids?: string[]; senderUid?: string }
  ban: { isAll: boolean; isOn: boolean }
  online: { count: number }
  /** What the host has opened. */
  switches: { questions?: boolean; handsUp?: boolean }
  signIn: { id: string; time: number; title: string }
  announcement: { content: string }
  invitation: undefined
  speakers: { id: string; name: string; hasCamera: boolean; hasMicrophone: boolean }[]
  /** The member's own. */
  microphone: { isOn: boolean; hasCamera: boolean; hasMicrophone: boolean }
  kickedOut: undefined
  over: undefined
}
export interface GenseeCalls {
  submitChat: { content: string; richtext: string }
  submitQuestion: { content: string }
  raiseHand: { isOn: boolean }
  answerInvitation: { isAccepted: boolean }
  setDevices: { hasCamera: boolean; hasMicrophone: boolean }
  hangUp: Record<string, never>
  signIn: { id: string }
}
/** `data.id`: the line's id at the service; `error` instead, when it was refused. */
export interface GenseeAnswer {
  data: { id?: string }
  error?: { errorCode: string; message: string }
}

export interface GenseeChannel {
  on: <K extends keyof GenseeEvents>(event: K, listener: (payload: GenseeEvents[K]) => void) => void
  send: <K extends keyof GenseeCalls>(name: K, data: GenseeCalls[K], done: (answer: GenseeAnswer) => void) => void
  close: () => void
}
export interface GenseeSdk {
  openChannel: (options: {
    room: string
    /** What the platform's server gave the member to enter with, and the member's id at the service. */
    ticket: string
    uid: string
    /** Ids of the elements to draw into. */
    places: { player: string; documents: string; own: string }
  }) => GenseeChannel
}
