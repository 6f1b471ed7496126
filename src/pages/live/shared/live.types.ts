/** The platform runs lives on two services; a company uses one, older lives may stand on the other. */
export type ServiceName = 'gensee' | 'vhall'

export const NOT_STARTED = 1
export const LIVE = 2
export const ENDED = 3

export interface LiveRoom {
  id: string
  subject: string
  /** Rich text; the services name it apart. */
  genseeDesc?: string
  desc?: string
  coverPath?: string
  cover?: string
  /** Milliseconds. */
  startTime: number
  endTime?: number
  /** Minutes. */
  estimateDuration?: number
  status: number
  isRecord?: number
  /** Of ended rooms: how many replays there are. */
  courseNumber?: number
  /** In tenths of a point; ten points are the most. */
  avgScore?: number
}

export interface Replay {
  id: string
  name: string
  /** Stored path or address of the film. */
  path: string
}

/** What the member has to do with a room. */
export interface OwnRecord {
  /** 1: wants to be told when it starts. */
  subStatus?: number
  /** Points given, two a star. */
  score?: number
}
