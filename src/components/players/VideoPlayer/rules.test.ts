/*
 * Checks the player's rules without a page: which player is chosen, what is read from the
 * company's settings, and how watched time is counted. The clocks get their time as an argument in
 * milliseconds, so minutes pass at once and no timers need faking. Each clock keeps its count
 * between calls, which makes the order of ticks, pauses and resets part of every case.
 */
import { expect, test, vi } from 'vitest'
import type { VideoSource } from '@/contracts/players'
import { choosePlayer, type Situation } from './choosePlayer'
import { readDefinition, readRates, readSwitch } from './playerConfig'
import { makeStudyClock, makeSuperviseClock } from './studyClock'

/**
 * A browser, with nothing special about it; each row below overrides only what it is about.
 */
const situation: Situation = { isLocal: false, isSupervise: false, isMultiRoute: false, alivideoflag: true }
test.each<[string, Partial<Situation>, string | undefined]>([
  ['a browser', {}, 'web'],
  ['an Android phone', { phone: 'android', alivideoflag: false }, 'android'],
  ['HarmonyOS', { phone: 'harmony' }, 'harmony'],
  ['an iPhone where the company streams', { phone: 'ios' }, 'ios'],
  ['an iPhone where it doesn’t', { phone: 'ios', alivideoflag: false }, 'web'],
  [
    'a file on an iPhone, whatever else',
    { phone: 'ios', alivideoflag: false, isLocal: true, isSupervise: true },
    'ios',
  ],
  ['supervised study', { phone: 'android', isSupervise: true }, 'web'],
  ['a page that wants the web player', { phone: 'harmony', playerType: 'h5' }, 'web'],
  ['a photo page over the course, on a phone', { phone: 'android', isMultiRoute: true }, undefined],
  ['a photo page over the course, in a browser', { isMultiRoute: true }, 'web'],
])('%s', (_, more, player) => {
  expect(choosePlayer({ ...situation, ...more })).toBe(player)
})

test('the speeds that the company offers, the fastest first', () => {
  // '2.0' and '1.0' are quoted because a number as key would lose its ".0" and give "2X". `select`
  // holds '1.0', which would pass for an offered rate if it weren't left out by name.
  expect(readRates({ speed: { 1.25: 0, 0.5: 1, '2.0': '1', '1.0': 1, select: '1.0' } })).toEqual({
    speed: ['2.0X', '1.0X', '0.5X'],
    usual: '1.0X',
  })
  expect(readRates({})).toEqual({ speed: [], usual: '1.0X' })
})

const all = { definition: { sd: 1, hd: 1, od: 1 } }
// Row one asks for 'od' without a source of code 11 and gets 2, the next below. In row five 'od'
// isn't among the company's definitions, so its `select` 'hd' counts. The last has no definitions
// at all and ends at 0, although 2 is there.
test.each([
  [all, 'od', [0, 2], 2],
  [all, 'od', [0], 0],
  [all, 'od', [0, 2, 11], 11],
  [all, undefined, [0, 2], 0],
  [{ definition: { sd: 1, select: 'hd' as const } }, 'od', [0, 2], 2],
  [{}, 'hd', [0, 2], 0],
])('quality of %j for someone who chose %s, with %j', (config, wanted, codes, code) => {
  expect(
    readDefinition(
      config,
      codes.map((def) => ({ def }) as VideoSource),
      wanted,
    ),
  ).toBe(code)
})

test('a member’s own switch stands before the company’s', () => {
  expect(readSwitch({ show: '1', open: 1 }, '2')).toEqual({ isShown: true, isOn: false })
  expect(readSwitch({ show: 0, open: 1 }, null)).toEqual({ isShown: false, isOn: true })
})

test('a commit for each minute that was watched, and none for pauses', () => {
  const commit = vi.fn()
  const clock = makeStudyClock(commit)
  let now = 1_000_000
  const watch = (seconds: number) => {
    for (let update = 0; update < seconds * 4; update++) clock.tick((now += 250))
  }
  watch(30)
  clock.tick((now += 1000)) // a stall
  clock.pause()
  now += 500
  watch(31)
  // The updates cover 61 s, but 62.5 s went by with the stall and the pause; one minute is full,
  // so one commit.
  expect([commit.mock.calls.length, clock.seconds()]).toEqual([1, 60])
  // Ten seconds came in while the commit was under way.
  watch(10)
  // Takes off only what the commit carried: 70 less 60 leaves 10, and 50 more fill the second
  // minute.
  clock.reset(60)
  expect(clock.seconds()).toBe(10)
  watch(50)
  expect(commit).toHaveBeenCalledTimes(2)
  clock.reset()
  expect(clock.seconds()).toBe(0)
})

test('supervised play tells about once a second, also after a stall', () => {
  const tell = vi.fn()
  const clock = makeSuperviseClock(tell)
  for (let now = 1000; now <= 9000; now += 250) clock.tick(now)
  expect(tell.mock.calls.length).toBeGreaterThanOrEqual(8)
  tell.mockClear()
  clock.reset()
  clock.tick(20_000)
  clock.tick(25_000)
  // Five seconds without an update bring one call, not five made up for afterwards.
  expect(tell).toHaveBeenCalledTimes(1)
})

test('each start counts from its first moment, but not the time that the video took to load', () => {
  const clock = makeStudyClock(() => undefined)
  for (let play = 0; play < 15; play++) {
    const now = 1_000_000 + play * 60_000
    clock.start(now)
    // Slower than an update now and then.
    for (let update = 1; update <= 8; update++) clock.tick(now + update * 250 + (play % 2) * 3000)
    clock.pause()
  }
  // Eight updates of 250 ms make 2 s, times 15 starts. Seven starts are slow: counting their 3 s
  // of loading would add 21, and dropping their first update altogether would lose 1.75.
  expect(clock.seconds()).toBe(30)
})
