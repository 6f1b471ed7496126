/*
 * Covers how a live's number leads to its service, and which number the store holds when the
 * settings can't be loaded.
 */
import { expect, test, vi } from 'vitest'
import { serviceOf } from './service'
import { loadLiveSettings, useLiveStore } from './settings.store'

/**
 * Hoisted because vi.mock is moved above the imports, and its factory needs this function by then.
 */
const lost = vi.hoisted(() => () => Promise.reject(new Error('no answer')))
vi.mock('./settings.api', () => ({ getSupplier: lost, getApproval: lost }))

test.each([
  [undefined, 'gensee'],
  ['', 'gensee'],
  [0, 'gensee'],
  ['3', 'gensee'],
  [7, 'vhall'],
  ['12', 'vhall'],
  [4, 'vhall'],
  // Numbers that both kinds of lives are given: the room itself must be asked.
  [14, undefined],
  ['9', undefined],
])('kind %s of a live tells the service %s', (code, service) => {
  expect(serviceOf(code)).toBe(service)
})

test('lives are looked for at the company’s own service, also where it can’t be asked which one that is', async () => {
  await expect(loadLiveSettings()).rejects.toThrow()
  expect(useLiveStore().newliveType).toBe(7)
})
