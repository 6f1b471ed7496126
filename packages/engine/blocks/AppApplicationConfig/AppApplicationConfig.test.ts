/*
 * Drives the settings panel of the application block as an editor would and looks at what it
 * emits, which messages it raises and what it writes to the dictionary. Timers are fake, so after
 * an edit a test calls settle before it reads the emitted updates. The dictionary calls and the
 * window's message box are replaced by spies that the tests share and that need clearing between
 * cases.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ApplicationBlockSettings } from '../AppApplication/application.types'
import AppApplicationConfig from './AppApplicationConfig.vue'
import { withoutEmoji } from './applications'

/**
 * Hoisted together with the mock below, whose factory needs the spy before the imports run.
 */
const updateDict = vi.hoisted(() => vi.fn(async () => undefined))
vi.mock('@/common/i18n/dictionaries', () => ({ i18nSdk: { newDict: async () => 'mrl.dynamic.1', updateDict } }))
const error = vi.fn()
beforeEach(() => {
  vi.useFakeTimers()
  updateDict.mockClear()
  Object.assign(window, { mrlQuellor: { message: { error } } })
})
afterEach(() => {
  vi.useRealTimers()
  Object.assign(window, { mrlQuellor: undefined })
})
/**
 * Under fake timers a delayed update would never come by itself: the clock is moved 400 ms on,
 * then the promises still open are worked off.
 */
const settle = async () => {
  await vi.advanceTimersByTimeAsync(400)
  await flushPromises()
}
const open = (extraParam?: ApplicationBlockSettings) =>
  mount(AppApplicationConfig, { props: { config: { newID: 'b1', name: '0x3-0x3', extraParam } } })
const lines = '[role=radiogroup]'

test('what is edited reaches the block on the canvas, and only icons spread over lines', async () => {
  const panel = open({ name: 'Apps', style: '1', applist: [{ key: 'my-matchs', name: 'Contests' }] })
  expect(panel.find(lines).exists()).toBe(true)
  await panel
    .findAll('.chips button')
    .find((chip) => chip.text() === 'mrl.107689')!
    .trigger('click')
  await panel.get('[role=switch]').setValue(true)
  await settle()
  expect(panel.find(lines).exists()).toBe(false)
  const updates = panel.emitted('canvas-component-config')!
  // Several updates may have been emitted on the way; only the last one has to hold both edits,
  // style 2 and the shown name, along with the untouched name.
  expect(updates[updates.length - 1]).toEqual([
    expect.objectContaining({ newID: 'b1', canvasKey: '0x3-0x3', style: '2', nameShow: true, name: 'Apps' }),
  ])
})

// The callback hears true when something is wrong. In the third case no message is raised, so the
// first argument found is undefined and equals the expected fault; one assertion serves both
// outcomes.
test.each([
  [undefined, '您未添加任何应用'],
  [{ name: 'Apps', applist: [{ key: 'my-matchs', name: '' }] }, '应用名称不能为空'],
  [{ name: 'Apps', applist: [{ key: 'my-matchs', name: 'Contests' }] }, undefined],
])('the settings %o are refused with "%s"', async (settings, fault) => {
  error.mockClear()
  const heard = vi.fn()
  await (
    open(settings).vm as unknown as { validate: (callback: (isWrong: boolean) => void) => Promise<void> }
  ).validate(heard)
  expect(heard).toHaveBeenCalledWith(Boolean(fault))
  expect(error.mock.calls.flat()[0]).toBe(fault)
})

// A key that has its own model entry in i18n is kept, and the new name is written to the
// dictionary under it. The fixed key is taken off the application instead and the dictionary stays
// untouched, so that the typed name is not covered by the old translation.
test.each([
  ['mrl.app.center.application.my.order', undefined, undefined],
  ['mrl.dynamic.7', '17', 'mrl.dynamic.7'],
])('an application renamed under the key %s is called so on the page', async (i18nKey, model, kept) => {
  const panel = open({
    name: 'Apps',
    style: '1',
    applist: [{ key: 'my-matchs', name: 'Contests', i18nKey, model }],
    i18n: model ? { [model]: { i18nKey } } : {},
  })
  await panel.get('[maxlength="6"]').setValue('Cups')
  await settle()
  const updates = panel.emitted<[ApplicationBlockSettings]>('canvas-component-config')!
  expect(updates[updates.length - 1]![0].applist).toEqual([expect.objectContaining({ name: 'Cups', i18nKey: kept })])
  expect(updateDict.mock.calls).toEqual(kept ? [[{ key: kept, details: [{ code: 'zh_cn', content: 'Cups' }] }]] : [])
})

// The family is three pictographs held together by joiners and the flag is two regional
// indicators, so all those code points must go. The # and the 1 stay, though Unicode counts them
// as emoji characters too.
test('names lose their emoji and nothing else', () => expect(withoutEmoji('我的👨‍👩‍👧大赛🇨🇳 #1')).toBe('我的大赛 #1'))
