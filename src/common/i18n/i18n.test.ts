import { beforeEach, describe, expect, test, vi } from 'vitest'
import { computed } from 'vue'
import type { Dictionary } from './i18n'

let i18n: typeof import('./i18n')
beforeEach(async () => {
  vi.resetModules()
  i18n = await import('./i18n')
})

const file = (texts: Dictionary) => () => Promise.resolve({ default: texts })

test.each([
  ['{0}条', [3], '3条'],
  ['{0}条', { 0: 3 }, '3条'],
  ['{1}的{0}', { 0: '课程', 1: '小明' }, '小明的课程'],
  ['{name}。', { name: '示例公司' }, '示例公司。'],
  ['{0}/{1}{2}', [0, null, undefined], '0/'],
  ['a@b.cn | {0} {x}', ['$&'], 'a@b.cn | $& {x}'],
])('"%s" takes the values %j', (text, params, shown) => {
  i18n.mergeLocaleMessage('zh_cn', { 'mrl.1': text })
  expect(i18n.t('mrl.1', params)).toBe(shown)
})

test('a key without a text shows itself, a configured label its name', () => {
  const { t, te, labelText, mergeLocaleMessage } = i18n
  expect([t('mrl.9'), te('mrl.9'), t('constructor')]).toEqual(['mrl.9', false, 'constructor'])
  const label = { i18nKey: 'mrl.dynamic.1', name: '首页' }
  expect(labelText(label)).toBe('首页')
  mergeLocaleMessage('zh_cn', { 'mrl.dynamic.1': '主页' })
  expect(labelText(label)).toBe('主页')
})

test('what the service says wins over built-in texts that load later, an untranslated text hides none', async () => {
  i18n.mergeLocaleMessage('zh', { 'mrl.1': '租户', 'mrl.2': '' })
  await i18n.loadTexts(file({ 'mrl.1': '内置', 'mrl.2': '内置' }))
  expect([i18n.t('mrl.1'), i18n.t('mrl.2')]).toEqual(['租户', '内置'])
})

describe('a change of language', () => {
  const both = (key: string) => (language: string) =>
    Promise.resolve({ default: { [key]: language === 'en' ? 'Course' : '课程' } })

  test('changes what stands on the page, also what loads meanwhile', async () => {
    const { t, loadTexts, setLanguage, currentLanguage } = i18n
    await loadTexts(both('mrl.1'))
    const shown = computed(() => t('mrl.1'))
    expect(shown.value).toBe('课程')
    const change = setLanguage('en')
    await loadTexts(both('mrl.2'))
    await change
    expect([shown.value, t('mrl.2'), currentLanguage()]).toEqual(['Course', 'Course', 'en'])
    const { Locale } = await import('vant/es/locale')
    await vi.waitFor(() => expect(Locale.messages().confirm).toBe('Confirm'))
    await setLanguage('ar')
    expect([t('mrl.1'), document.body.dir]).toEqual(['Course', 'rtl'])
  })

  test('that fails changes nothing and can be tried again', async () => {
    const { t, loadTexts, setLanguage } = i18n
    let isOffline = true
    await loadTexts((language) =>
      language === 'en' && isOffline ? Promise.reject(new Error('offline')) : both('mrl.1')(language),
    )
    await expect(setLanguage('en')).rejects.toThrow('offline')
    expect([t('mrl.1'), i18n.i18n.locale]).toEqual(['课程', 'zh_cn'])
    isOffline = false
    await setLanguage('en')
    expect(t('mrl.1')).toBe('Course')
  })
})

test('a folder brings its texts and those of the folders around it, in the chosen language only', async () => {
  const other = vi.fn()
  let tries = 0
  i18n.registerTexts({
    '/src/pages/study/texts/zh_cn.json': file({ 'mrl.study': '学习' }),
    '/src/pages/study/texts/en.json': other,
    '/src/pages/study/course/texts/zh_cn.json': () =>
      tries++ ? file({ 'mrl.course': '课程' })() : Promise.reject(new Error('lost')),
    '/src/pages/exam/texts/zh_cn.json': other,
  })
  await expect(i18n.textsFor('/src/pages/study/course')).rejects.toThrow('lost')
  await i18n.textsFor('/src/pages/study/course')
  expect([i18n.t('mrl.study'), i18n.t('mrl.course'), i18n.t('mrl.105041')]).toEqual(['学习', '课程', '取消'])
  expect(other).not.toHaveBeenCalled()
})
