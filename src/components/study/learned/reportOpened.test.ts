/*
 * Checks what becomes of the report that a link was opened when its first try fails. That try goes
 * through the dispatched action `first`, while repeats by `tellKept` go through the transport, so
 * `asked` holds repeats only. A lost report stays on the phone for its member; a refused one is
 * dropped.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@/common/bus'
import { serveActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { reportOpened } from './reportOpened'
import { tellKept } from './tellKept'

let asked: string[]
let status: number
const signIn = (id: string) => void (root.global.currentUser = { id } as typeof root.global.currentUser)
beforeEach(() => {
  asked = []
  status = 200
  localStorage.clear()
  useLoginStore().isLogin = true
  signIn('anna')
  setTransport(async ({ url, body }) => {
    if (url.endsWith('/subject-url')) asked.push((JSON.parse(String(body)) as { sectionId: string }).sectionId)
    return { status, body: '{}' }
  })
})
const first = vi.fn()
serveActions({ commitSubjectUrl: async () => ({ commitSubjectUrl: first }) })

test('an opened link whose report got lost is told again, by its own member, until the service has it', async () => {
  const told = vi.fn()
  const end = bus.on('openedSectionTold', told)
  // Status 0 is no refusal, so `reportOpened` resolves and keeps the report.
  first.mockRejectedValueOnce({ status: 0, body: {} })
  await reportOpened('s')
  signIn('ben')
  await tellKept()
  expect(asked).toEqual([])
  signIn('anna')
  status = 503
  await tellKept()
  expect(told).not.toHaveBeenCalled()
  status = 200
  await tellKept()
  await tellKept()
  // Asked once at 503 and once at 200; the last round finds nothing left, hence two requests and
  // one event.
  expect([asked, told.mock.calls.length]).toEqual([['s', 's'], 1])
  end()
})

test('a refusal is told to the page, and not again', async () => {
  const refusal = { status: 422, body: { errorCode: 1 } }
  first.mockRejectedValueOnce(refusal)
  // The page gets the very failure that the action threw.
  await expect(reportOpened('s')).rejects.toBe(refusal)
  await tellKept()
  expect(asked).toEqual([])
})
