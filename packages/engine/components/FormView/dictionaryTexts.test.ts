import { beforeEach, expect, test, vi } from 'vitest'
import { dictionaryTexts } from './dictionaryTexts'
import type { FormSettings } from './formSchema'

const sdk = vi.hoisted(() => ({ newDict: vi.fn(), updateDict: vi.fn() }))
vi.mock('@/common/i18n/dictionaries', () => ({ i18nSdk: sdk }))
beforeEach(() => {
  let made = 0
  sdk.newDict.mockReset().mockImplementation(() => new Promise((done) => setTimeout(done, 20, `mrl.dynamic.${++made}`)))
  sdk.updateDict.mockReset().mockResolvedValue(undefined)
})

test('texts typed while the first is being written make no second entry, and the last one stays', async () => {
  const settings: FormSettings = {}
  const write = dictionaryTexts(() => settings)
  await Promise.all(['安', '安全', '安全月'].map((text) => write(text, 'name')))
  expect(sdk.newDict).toHaveBeenCalledTimes(1)
  expect(sdk.updateDict).toHaveBeenLastCalledWith({
    key: 'mrl.dynamic.1',
    details: [{ code: 'zh_cn', content: '安全月' }],
  })
  expect(settings.i18n).toEqual({ name: { i18nKey: 'mrl.dynamic.1', zh_cn: '安全月' } })
})

test('an entry that could not be made is tried again; a key of the platform is never written', async () => {
  const settings: FormSettings = { i18n: { name: { i18nKey: 'mrl.107656' }, 'd-title': 'mrl.dynamic.7' } }
  const write = dictionaryTexts(() => settings)
  sdk.newDict.mockResolvedValueOnce('')
  await write('应用', 'name')
  expect(settings.i18n!.name).toEqual({ i18nKey: '', zh_cn: '应用' })
  await write('应用', 'name')
  await write('标题', 'title')
  expect(settings.i18n).toEqual({ name: { i18nKey: 'mrl.dynamic.1', zh_cn: '应用' }, 'd-title': 'mrl.dynamic.7' })
  expect(sdk.updateDict.mock.calls.map(([{ key }]) => key)).toEqual(['mrl.dynamic.7'])
})

test('a lost write takes nothing along that was typed after it', async () => {
  const write = dictionaryTexts(() => ({}))
  sdk.newDict.mockRejectedValueOnce({ status: 0 })
  await Promise.allSettled(['安', '安全'].map((text) => write(text, 'name')))
  expect(sdk.newDict).toHaveBeenLastCalledWith({ details: [{ code: 'zh_cn', content: '安全' }] })
})
