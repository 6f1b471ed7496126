import type { ActionPayload, EventBinding, EventExtraData, PageAction } from '@/contracts/lowCode'
import type { EventValues } from './EventValues'

/** Lists that one answer of `false` stops together. */
export interface Run {
  isStopped: boolean
  /** One of them asks whether all is filled in well: the others wait for what comes of it. */
  judged?: Promise<boolean>
}

/** The event that an action belongs to. */
export interface EventRun extends EventValues {
  /** The page that stood over this one when the event began; the last one that it has opened itself. */
  opening?: number
  /** Where the event began. */
  address: string
  /** It has closed its page itself: the address below, where what follows is meant for. */
  backAt?: string
  /** The member has gone elsewhere meanwhile. */
  isLeft: () => boolean
  /** Answers false when an action has stopped the list; `payload` is the answer that its actions work on. */
  runActions(actions: PageAction[] | undefined, payload?: ActionPayload, run?: Run): Promise<false | void>
  /** Runs a list beside the one that goes on. */
  start(actions: PageAction[] | undefined, payload?: ActionPayload, run?: Run): void
  /** For lists that a dialog or another page starts after the event: whatever stopped its list doesn't stop these. */
  runLater(actions: PageAction[] | undefined, payload: ActionPayload | undefined): Promise<void>
  /** Starts an event of the page itself. */
  raise(eventType: string, bindings: EventBinding[], extraData: EventExtraData): Promise<void>
}

/** What an action answers may be awaited; false stops its list. */
export type ActionHandler = (
  manager: EventRun,
  action: PageAction,
  payload: ActionPayload | undefined,
  run: Run,
) => unknown
