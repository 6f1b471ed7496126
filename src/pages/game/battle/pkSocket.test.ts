/*
 * Checks that the battle pages share one socket line and that the competition's rules are kept for
 * one game at a time. The socket library is replaced by a fake that records each line it opens.
 * Line and rules live in module variables that outlast a test, so both are reset before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import * as system from '@/common/api/system.api'
import * as feedback from '@/common/feedback/feedback'
import * as battles from './battle.api'
import { checkPkStore, checkWs, clearConfigData } from './pkConfig'
import { pkSocket } from './pkSocket'

interface Line {
  handlers: Record<string, ((message: unknown) => void) | undefined>
  disconnect: ReturnType<typeof vi.fn>
  emit: ReturnType<typeof vi.fn>
}
/**
 * The mock factory is lifted above the imports, so the array it closes over has to be hoisted too.
 */
const lines = vi.hoisted(() => [] as Line[])
vi.mock('socket.io-client', () => ({
  io: () => {
    const line = {
      handlers: {} as Line['handlers'],
      on: (name: string, handler: (message: unknown) => void) => void (line.handlers[name] = handler),
      // Drops the handlers, so a test can see that a closed line has no listener left.
      off: () => void (line.handlers = {}),
      disconnect: vi.fn(),
      emit: vi.fn(),
    }
    lines.push(line)
    return line
  },
}))
beforeEach(() => {
  pkSocket.close()
  lines.length = 0
  clearConfigData()
})

test('one line for all pages: the last one hears, and a forgotten line is silent', () => {
  const [first, second] = [vi.fn(), vi.fn()]
  checkWs(first)
  checkWs(second)
  expect(lines).toHaveLength(1)
  lines[0]!.handlers.message!({ type: '1010' })
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1])

  // With 0 the listeners go and the socket is forgotten, but the connection itself isn't closed.
  pkSocket.close(0)
  expect(lines[0]!.disconnect).not.toHaveBeenCalled()
  expect([lines[0]!.handlers.message, pkSocket.isConnect()]).toEqual([undefined, false])
  // Without a held socket this returns at once; the next checkWs then has to open a second line.
  pkSocket.send({ type: 1006 })
  checkWs(first)
  expect(lines).toHaveLength(2)
  pkSocket.close()
  pkSocket.close()
  expect(lines[1]!.disconnect).toHaveBeenCalledOnce()
})

test('the rules are those of the game that is played; a failure is told and asked for again', async () => {
  const detail = vi
    .spyOn(battles, 'getCompetitionDetailApi')
    .mockImplementation((id) => Promise.resolve({ id, name: id, status: 1 }))
  vi.spyOn(system, 'getPkIntegralApi').mockResolvedValue([])
  const toast = vi.spyOn(feedback, 'toast')
  const name = async (id: string, checks?: boolean) => {
    const { pkConfigDetails } = await checkPkStore(id, checks)
    return pkConfigDetails && pkConfigDetails.name
  }
  expect([await name('7'), await name('8'), await name('8')]).toEqual(['7', '8', '8'])
  // Three calls make two requests: '8' takes the place of '7', and the second '8' is answered from
  // what is kept.
  expect(detail).toHaveBeenCalledTimes(2)

  detail.mockRejectedValueOnce({ status: 0 })
  await expect(name('9')).rejects.toEqual({ status: 0 })
  expect(await name('9')).toBe('9')

  // The call before has kept '9'; without this the status check would be skipped.
  clearConfigData()
  for (const status of [0, 4, 5, 6]) {
    detail.mockResolvedValueOnce({ id: '9', name: '9', status })
    expect(await name('9', true)).toBe(false)
  }
  // Four refusals give three texts, because 0 and 6 share one.
  expect(new Set(toast.mock.calls.slice(-4).map(([text]) => text)).size).toBe(3)
  expect(await name('9', true)).toBe('9')
})
