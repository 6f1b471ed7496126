/*
 * Empties both storages before each test, where the environment has them, so that no test sees
 * what another stored.
 */
import { beforeEach } from 'vitest'

beforeEach(() => {
  globalThis.localStorage?.clear()
  globalThis.sessionStorage?.clear()
})
