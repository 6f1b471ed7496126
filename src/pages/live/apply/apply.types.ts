export type ApplyMethod = 'quickstart' | 'reserve'

/** The form as it is filled in. */
export interface LiveApplication {
  subject: string
  /** File id and stored path. */
  cover: string
  coverPath: string
  /** Place in `shareScopeCols`, from 1. */
  shareScope: number
  /** Place in `liveModeCols`, from 1; only on the service that runs in the page. */
  liveMode: number
  /** Milliseconds. */
  startTime: number | null
  /** Minutes. */
  estimateDuration: number | null
  planNumber: number | null
  lecturerDesc: string
  desc: string
}

/** A live as it comes to be changed; each service names some things apart. */
export interface LiveRecord extends Partial<LiveApplication> {
  id: string
  vhallExtendInfo?: { liveMode?: number }
  genseeDesc?: string
}

export interface LiveManageItem {
  id: string
  /** 0 its room is being made, 1 not started, 2 started, 3 ended, 4 waits for the company's answer, 5 refused. */
  status: number
  subject: string
  /** Milliseconds. */
  startTime: number
  planNumber?: number
  attendNumber?: number
  lecturerNames?: string
  /** What can be done with it goes by this; the numbers are those of `status`. */
  actionType: number
  /** The member made it; otherwise they lecture or help. */
  meCreate: boolean
  /** 2: made with the form of the phone's live service. */
  liveType?: number
  liveIsAssistant?: boolean
  /** Why it was refused. */
  reason?: string
}

export interface LiveShareLink {
  title: string
  address: string
  token?: string
}
export interface LiveShare {
  id: string
  subject: string
  coverPath?: string
  status: number
  startTime: number
  links: LiveShareLink[]
  /** What the code holds. */
  qrCodeUrl: string
}
