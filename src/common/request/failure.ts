import type { ErrorBody, HttpFailure } from './http.types'

/** The server's code for its refusal; 0 where there is none. */
export const codeOf = (failure: unknown): number =>
  Number((failure as Partial<HttpFailure> | null)?.body?.errorCode ?? 0) || 0

/** The status of the answer; 0 where none came. */
export const statusOf = (failure: unknown): number => (failure as Partial<HttpFailure> | null)?.status ?? 0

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
