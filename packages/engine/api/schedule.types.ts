/** A live as the schedules of both live services give it. */
export interface LiveRow {
  id: string
  subject: string
  /** 1 not started, 2 in progress, 3 ended. */
  status: number
  startTime: number
  attendNumber?: number
  /** 1: members can subscribe before it starts. */
  liveType?: number
  /** The member holds it. */
  lecturer?: boolean
  /** 1: the member is subscribed. */
  subStatus?: number
}
