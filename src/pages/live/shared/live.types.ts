/** The platform runs lives on two services; a company uses one, older lives may stand on the other. */
export type ServiceName = 'gensee' | 'vhall'

export const NOT_STARTED = 1
export const LIVE = 2
export const ENDED = 3
/** A live that the second service only knows by name: its room stands on the first. */
export const OLDER_KIND = 2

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
  /** What taking part counts for; texts from the server. */
  courseHour?: string | number
  credit?: string | number
  /** How many members have been there. */
  userJoinCountDistinct?: number | string
  businessTopics?: { topicId: string }[] | null
  /** The room's page on the web. */
  url?: string
  liveType?: number
  /** The room's id at the second service. */
  webCastId?: string
}

export interface Replay {
  id: string
  name: string
  /** Stored path or address of the film. */
  path: string
}

/** An exam, questionnaire, assessment or course that goes with a live. */
export interface RelatedBusiness {
  genseeBusiness: { businessType: number; businessId: string }
  /** Above 0: the member has done it. */
  finishStatus?: number
}

/** What the member has to do with a room. */
export interface OwnRecord {
  /** 1: wants to be told when it starts. */
  subStatus?: number
  /** Points given, two a star. */
  score?: number
}
