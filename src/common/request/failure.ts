import { isFlowLimitCode } from './codeClasses'
import type { ErrorBody, HttpFailure } from './http.types'

/** The server's code for its refusal; 0 where there is none. */
export const codeOf = (failure: unknown): number =>
  Number((failure as Partial<HttpFailure> | null)?.body?.errorCode ?? 0) || 0

/** The status of the answer; 0 where none came. */
export const statusOf = (failure: unknown): number => (failure as Partial<HttpFailure> | null)?.status ?? 0

/** A sign-in that has run out, a line too slow, more than the host lets through, too many at once. */
const AT_THE_DOOR = [401, 408, 413, 429]
/** Turned away at the door, by a service that is full too: nobody has read what was sent. */
const isUnread = (failure: unknown): boolean =>
  AT_THE_DOOR.includes(statusOf(failure)) || isFlowLimitCode(codeOf(failure))
/**
 * The service has read what was sent, and said no. Of all else (no answer, a service in trouble or full, a sign-in that
 * has run out) nothing is known, or it may be taken later: what the member has done stays, to be sent again.
 */
export function isRefused(failure: unknown): boolean {
  const status = statusOf(failure)
  return status !== 0 && status < 500 && !isUnread(failure)
}

export class RequestFailure extends Error implements HttpFailure {
  readonly name = 'RequestFailure'
  readonly data: ErrorBody

  constructor(
    readonly status: number,
    readonly body: ErrorBody,
    message: string,
    readonly isAborted = false,
  ) {
    super(message)
    this.data = body
  }
}
