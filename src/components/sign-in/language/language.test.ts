/*
 * Mounts the language list over a faked transport and picks Arabic twice, first with no texts
 * arriving and then with them. Both rounds go through `choose`, which reads back the stored
 * choice, the text direction, both language fields and the pressed button, so a switch that is
 * only half undone shows up.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { i18nSdk } from '@/common/i18n/dictionaries'
import { i18n, mergeLocaleMessage, t } from '@/common/i18n/i18n'
import { setTransport } from '@/common/request/http'
import ProfileSettingLanguage from './ProfileSettingLanguage.vue'

beforeEach(() => localStorage.clear())

test('a language whose texts can’t be loaded leaves everything as it was', async () => {
  setTransport(async () => ({
    status: 200,
    body: [
      { id: '1', name: '简体中文', code: 'zh' },
      { id: '2', name: 'العربية', code: 'ar' },
    ],
  }))
  serveActions({ showBox: () => Promise.resolve({ showBox: async () => true }) })
  // The language is already set to the new code when the empty texts come back, so the second
  // 'zh_cn' expected below holds only if it is put back afterwards.
  const changeLang = vi.spyOn(i18nSdk, 'changeLang').mockImplementation(async (code) => {
    i18nSdk.lang = code
    return {}
  })
  const list = mount(ProfileSettingLanguage)
  await vi.waitFor(() => expect(list.findAll('button')).toHaveLength(2))
  let choices = 0
  const choose = async () => {
    // A failed choice has to emit the event too, so the expected number grows with each click.
    choices++
    await list.findAll('button')[1]!.trigger('click')
    await vi.waitFor(() => expect(list.emitted('updateLanguage')).toHaveLength(choices))
    return [
      localStorage.getItem('LanguageSelection'),
      document.body.dir,
      i18n.locale,
      i18nSdk.lang,
      list
        .findAll('[aria-pressed=true]')
        .map((button) => button.text())
        .join(),
    ]
  }
  expect(await choose()).toEqual([null, 'ltr', 'zh_cn', 'zh_cn', '简体中文'])
  expect(document.querySelector('[role=status]')?.textContent).toBeTruthy()
  changeLang.mockImplementation(async (code) => {
    i18nSdk.lang = code
    const texts = { 'mrl.105041': 'إلغاء' }
    mergeLocaleMessage(code, texts)
    return texts
  })
  expect(await choose()).toEqual(['ar', 'rtl', 'ar', 'ar', 'العربية'])
  expect(t('mrl.105041')).toBe('إلغاء')
})
