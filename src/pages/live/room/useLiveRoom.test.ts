/*
 * Checks that stopping the scope of a joined room drops the line and empties the page's elements
 * even when the line's own leave throws.
 */
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import type { LiveRoom } from '../shared/live.types'
import { PLACES } from '../shared/roomLine.types'
import { useLiveRoom } from './useLiveRoom'

const leave = vi.fn(() => {
  throw new TypeError('the script lacks something')
})
vi.mock('./services/joinRoom', () => ({ joinRoom: async () => ({ leave }) }))

test('a live is left whatever its script throws, and nothing goes on in the page', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  document.body.innerHTML = `<div id="${PLACES.player}"></div>`
  const scope = effectScope()
  const room = scope.run(() => useLiveRoom('vhall', {}, () => undefined))!
  await room.join({ id: '7' } as LiveRoom)
  // Put in only after joining, since join empties these places itself; an earlier video would be
  // gone before the scope stops.
  document.getElementById(PLACES.player)!.append(document.createElement('video'))
  scope.stop()
  expect(leave).toHaveBeenCalledTimes(1)
  expect([room.line.value, document.querySelector('video')]).toEqual([undefined, null])
})
