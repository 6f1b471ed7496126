/*
 * Follows a member on the way to a class, from before_goto_class through the requests sent ahead
 * to the page that opens. The transport is stubbed and logs each request, so the tests can tell an
 * answer that was kept from one asked for again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { endSession } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import actions from './actions'
import { before_goto_class } from './openClass'
import { isOpening, takeEarly } from './opening'

/**
 * Mock factories run before the file's ordinary constants exist, so the spy has to be hoisted with
 * them.
 */
const { opened } = vi.hoisted(() => ({ opened: vi.fn() }))
vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  openPage: opened,
  currentPage: () => 'the list',
}))

let asked: string[] = []
/**
 * The member's state in the class: 2 belongs to it, 1 doesn't, and undefined makes the check fail
 * with 503.
 */
let status: number | undefined
beforeEach(() => {
  opened.mockReset()
  serveActions(actions)
  useLoginStore().isLogin = true
  root.global.currentUser = { id: '5' } as never
  asked = []
  setTransport(async ({ url }) => {
    const path = new URL(url, 'http://site').pathname.split('/student/')[1]
    // The session asks for things of its own.
    if (path) asked.push(path)
    // Only this check fails; the other requests still succeed, so the rejection comes from the
    // member's state.
    if (path === 'class-student/check' && !status) return { status: 503, body: {} }
    return { status: 200, body: path === 'class-student/check' ? { classStudent: { status } } : { items: [] } }
  })
})
const open = () => before_goto_class({ key: { id: '7' } })

test('the home of a class takes what was asked on the way there, once, and the next member nothing', async () => {
  status = 2
  await open()
  expect(opened).toHaveBeenCalledWith(expect.objectContaining({ path: '/classdetails/7' }))
  expect([...asked].sort()).toEqual(['class-info/7', 'class-info/7/validate', 'class-student/check', 'teacher/list'])
  await takeEarly('record', { id: '7' })
  // The first taker gets the record already asked for, so the count stays at four; the second
  // causes a fifth request.
  expect(asked).toHaveLength(4)
  await takeEarly('record', { id: '7' })
  expect(asked).toHaveLength(5)
  // Taking the record leaves the answer to "check" in place, and that alone decides isOpening.
  expect(isOpening('7')).toBe(true)
  endSession()
  expect(isOpening('7')).toBe(false)
})

test('who isn’t in the class, or isn’t known to be, is judged anew the next time', async () => {
  status = 1
  await open()
  expect(opened).toHaveBeenCalledWith(expect.objectContaining({ name: 'signup' }))
  // The early answers are dropped both after a "no" and after a failure; otherwise a retry within
  // 30 seconds would read the old one.
  expect(isOpening('7')).toBe(false)
  status = undefined
  await expect(open()).rejects.toMatchObject({ status: 503 })
  expect(isOpening('7')).toBe(false)
})
