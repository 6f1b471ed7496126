import { t } from '../i18n/i18n'
import { RequestFailure } from '../request/failure'

/** For what the app itself can't go on with: it says why, and another try would hear the same. */
export function refusal(key: string): RequestFailure {
  const message = t(key)
  // The table of codes doesn't know the key, so the message is what the member reads.
  return new RequestFailure(422, { errorCode: key, message }, message)
}
