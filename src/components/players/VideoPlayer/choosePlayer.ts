export type PlayerKind = 'android' | 'ios' | 'harmony' | 'web'

export interface Situation {
  /** The phone whose container is there; none in a browser, whatever phone it runs on. */
  phone?: Exclude<PlayerKind, 'web'>
  /** The file lies on the phone. */
  isLocal: boolean
  isSupervise: boolean
  playerType?: string
  /** A page of its own has opened over the course page, which stays behind it. */
  isMultiRoute: boolean
  /** The company streams its videos: only then iPhones play them natively. */
  alivideoflag: boolean
}

/** Nothing: a page lies over the place where the phone would draw its player. */
export function choosePlayer({
  phone,
  isLocal,
  isSupervise,
  playerType,
  isMultiRoute,
  alivideoflag,
}: Situation): PlayerKind | undefined {
  if (phone === 'ios' && isLocal) return 'ios'
  if (!phone || isSupervise || playerType === 'h5' || (phone === 'ios' && !alivideoflag)) return 'web'
  return isMultiRoute ? undefined : phone
}
