import type { ErrorBody, HttpFailure } from './http.types'

export class RequestFailure extends Error implements HttpFailure {
  readonly name = 'RequestFailure'
  readonly data: ErrorBody

  constructor(readonly status: number, readonly body: ErrorBody, message: string, readonly isAborted = false) {
    super(message)
    this.data = body
  }
}
