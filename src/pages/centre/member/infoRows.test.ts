/*
 * Checks the wording of study lengths and news ages at their limits, with labels taken from `t` so
 * that no language is fixed.
 */
import { expect, test } from 'vitest'
import { t } from '@/common/i18n/i18n'
import { newsAge, studyLength } from './infoRows'

const [hour, minute] = [t('mrl.105241'), t('mrl.105080')]
test.each([
  [0, '0'],
  [60, ''],
  [61, `1${minute}`],
  [3600, `60${minute}`],
  [3700, `1${hour}1${minute}`],
  [7260, `2${hour}1${minute}`],
])('%i seconds of study', (seconds, text) => {
  expect(studyLength(seconds)).toBe(text.trim())
})

// 0.8 days back is already yesterday, so it reads as one day; 45 and 400 days round down to one
// month and one year.
test('the age of news', () => {
  const now = new Date(2026, 4, 20, 14, 0).getTime()
  const day = 86_400_000
  const ages = [
    now - 120_000,
    new Date(2026, 4, 20, 9, 5).getTime(),
    now - 0.8 * day,
    now - 45 * day,
    now - 400 * day,
  ].map((time) => newsAge(time, now))
  expect(ages).toEqual([t('mrl.186637'), '9:05', `1${t('mrl.203098')}`, `1${t('mrl.203099')}`, `1${t('mrl.203100')}`])
})
