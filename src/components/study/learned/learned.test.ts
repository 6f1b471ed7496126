/*
 * Checks that learned seconds outlast a closed section, a failing service and a change of member.
 * `study` writes time down and lets go of it, `later` moves the clock on and has it told, and the
 * transport notes every progress commit in `asked` while taking its answer from `answers`. The
 * tests then compare what was asked with what is still kept. Each starts with empty storage and
 * with anna signed in.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { VideoProgressCommit } from '@/contracts/studyProgress'
import { keptKeys, type KeptTime, readKept } from './keptTime'
import { makeLearnedTime } from './learnedTime'
import { tellKept } from './tellKept'

vi.mock('@/common/platform/cipher', async (original) => ({
  ...(await original<object>()),
  // Plain text here lets the transport below parse `data` as JSON.
  encrypt: (text: string) => text,
}))

/** What the service is asked for, and what it says to the next commits; an error code or a status refuses. */
let asked: string[]
/**
 * Used up from the front; once it is empty, commits are answered with 200.
 */
let answers: number[]
beforeEach(() => {
  asked = []
  answers = []
  localStorage.clear()
  useLoginStore().isLogin = true
  signIn('anna')
  setTransport(async ({ url, body }) => {
    if (url.endsWith('/study-log')) return { status: 200, body: JSON.stringify({ id: 'own' }) }
    const { data } = JSON.parse(String(body)) as { data: string }
    const { logId, studyTime } = JSON.parse(data) as KeptTime['commit']
    asked.push(`${logId} ${studyTime}`)
    const code = answers.shift() ?? 200
    // A code above 599 can't be a status, so it travels as `errorCode` in a 422. 999001 is
    // therefore also a 422, and only its code can tell that the time has to stay.
    return { status: code > 599 ? 422 : code, body: code > 599 ? JSON.stringify({ errorCode: code }) : '{}' }
  })
})
const signIn = (id: string) => void (root.global.currentUser = { id } as typeof root.global.currentUser)
const commit = (logId: string, studyTime: number): VideoProgressCommit => ({
  encrypt: true,
  logId,
  studyTime,
  lessonLocation: 0,
  resourceTotalTime: 0,
  accessWay: 1,
})
const kept = (member = 'anna') => keptKeys(member).map((key) => readKept(key)!.commit.studyTime)

/** A section that was open for so long, and whose page has gone. */
function study(logId: string, seconds: number): void {
  const learned = makeLearnedTime('video')
  learned.read(seconds)
  learned.keep(commit(logId, learned.totalOf(logId)), 's')
  // Until the section lets go, its key is in hand and `tellKept` passes over it.
  learned.release()
}
async function later(studiesHere = false, passed = 20_000): Promise<void> {
  // Records younger than 10 s are left waiting, so 20 s make them due.
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + passed)
  await tellKept(studiesHere)
  now.mockRestore()
}

test.each([
  ['accepted', 200, []],
  ['refused for good', 40909, []],
  ['refused by a service that is down', 503, [12]],
  ['refused by a service that is full', 999001, [12]],
  ['refused for a sign-in that has run out', 401, [12]],
  ['refused because of another device', 40920, [12]],
])('time that is %s', async (_, answer, left) => {
  answers = [answer]
  study('log', 12)
  await later()
  expect([asked, kept()]).toEqual([['log 12'], left])
})

test('time that another device held back is told in a log of its own when the member studies here again', async () => {
  answers = [40920]
  study('log', 12)
  await later()
  // Held back, the record has no log and is marked as studied elsewhere, so this round asks
  // nothing. Only `later(true)` opens the log `own` for it.
  await later()
  expect(asked).toEqual(['log 12'])
  await later(true)
  await later()
  expect([asked, kept()]).toEqual([['log 12', 'own 12'], []])
})

test('time is told also after the phone’s clock was set back', async () => {
  study('log', 12)
  // Age is the absolute difference: a record written an hour "ahead" counts as 3600 s old, not as
  // too young.
  await later(false, -3_600_000)
  expect([asked, kept()]).toEqual([['log 12'], []])
})

test('a service that fails is asked until it takes the time', async () => {
  // Has to come before `study`, whose release starts the 10 s timer. The tries then fall at about
  // 10, 20 and 30 s.
  vi.useFakeTimers()
  study('log', 12)
  answers = [503, 503]
  await vi.advanceTimersByTimeAsync(60_000)
  vi.useRealTimers()
  expect([asked, kept()]).toEqual([['log 12', 'log 12', 'log 12'], []])
})

test('nobody tells what another member has learned', async () => {
  study('log', 12)
  signIn('ben')
  study('other', 5)
  await later()
  expect([asked, kept('anna'), kept('ben')]).toEqual([['other 5'], [12], []])
})

test('a new log begins with what no other was told, and a late answer says nothing of what came after', () => {
  const learned = makeLearnedTime('video')
  learned.read(10)
  const first = commit('a', learned.totalOf('a'))
  learned.keep(first, 's')
  learned.read(14)
  // Log `a` holds 10 and 4 are untold: 10 + 4 for `a`, 0 + 4 for `b`.
  expect([learned.totalOf('a'), learned.totalOf('b')]).toEqual([14, 4])
  learned.keep(commit('a', 14), 's')
  learned.accepted(first)
  // The late answer covers 10 of 14, so the record stays and the section is still behind.
  expect([kept(), learned.isBehind()]).toEqual([[14], true])
  learned.playerRestarts()
  learned.read(3)
  expect(learned.totalOf('b')).toBe(3)
})

test('time without a log counts once', () => {
  const learned = makeLearnedTime('video')
  const tell = (seconds: number) => {
    learned.read(seconds)
    learned.keep(commit('', learned.totalOf('')), 's')
  }
  tell(10)
  tell(12)
  // Without a log the seconds stay untold and the same draft is overwritten: 12, not 10 + 12. Log
  // `a` then takes over the 12 and the draft goes.
  expect(kept()).toEqual([12])
  learned.keep(commit('a', learned.totalOf('a')), 's')
  expect(kept()).toEqual([12])
})
