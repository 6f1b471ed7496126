/*
 * Checks how rules, aspects and large figures are turned into what is shown of points.
 */
import { expect, test } from 'vitest'
import { t } from '@/common/i18n/i18n'
import { getThousand, inOrder, ruleParts } from './pointTexts'

/**
 * Count and points differ, so that a row shows which of them is told first.
 */
const rule = { descFirst: 'a', descSecond: 'b', descThird: 'c', ruleNum: 3, ruleScore: 20 }
test.each([
  [{ ...rule, ruleKey: 'lib_view' }, ['a', 3, 'b', 20, 'c']],
  [{ ...rule, ruleKey: 'study_course' }, ['a', 20, 'b', 3, 'c']],
  [{ ...rule, ruleKey: 'user_get_most', descThird: undefined }, ['a', 20, 'b']],
  [{ ...rule, ruleKey: 'user_get_most', ruleScore: null }, [t('mrl.102478')]],
])('a rule in words: %o', (line, parts) => expect(ruleParts(line)).toEqual(parts))

test('aspects in their order, figures cut and not rounded', () => {
  expect(
    inOrder(['study', 'unknown', 'bar'].map((aspectType) => ({ aspectType, aspectDesc: '', ruleList: [] }))).map(
      ({ aspectType }) => aspectType,
    ),
  ).toEqual(['bar', 'study'])
  // 10000 isn't above the bound and stays plain; 19999 is cut to 199 hundreds and gives 1.99,
  // where rounding would give 2.
  expect([getThousand(10_000), getThousand(19_999), getThousand(), getThousand(null)]).toEqual([
    '10000',
    `1.99${t('mrl.common.112504')}`,
    '0',
    '0',
  ])
})
