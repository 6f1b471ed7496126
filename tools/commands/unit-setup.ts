import { beforeEach } from 'vitest'

/** Unit tests have no network: what asks for it all the same fails at once, and not when its test is long over. */
const refuse = () => {
  throw new TypeError('unit tests have no network')
}
const { happyDOM } = globalThis as unknown as { happyDOM?: { settings: { fetch: { interceptor: object | null } } } }
if (happyDOM)
  happyDOM.settings.fetch.interceptor = { beforeAsyncRequest: async () => refuse(), beforeSyncRequest: refuse }

beforeEach(() => {
  globalThis.localStorage?.clear()
  globalThis.sessionStorage?.clear()
})
