/*
 * Checks labels against the loaded Chinese texts, and that the keys in both tables resolve.
 */
import { expect, test } from 'vitest'
import { te } from '@/common/i18n/i18n'
import sharedTexts from '@/common/texts/zh_cn.json'
import { sectionTypeLabel, sectionTypeMap } from './labels'
import { ruleMap } from './ruleTexts'

test('labels keep what follows "+", and an outside course is no mere link', async () => {
  // Importing the labels starts loading their texts without waiting for them, hence the poll.
  await expect.poll(() => te('mrl.study.type.outside')).toBe(true)
  expect(sectionTypeLabel({ sectionType: 4 })).toBe('课件 SCORM')
  expect(sectionTypeLabel({ sectionType: 3, isCloud: 2 })).toBe('外部课程')
  expect(sectionTypeLabel({ sectionType: 99 })).toBe('')
})

test('every label has a text', async () => {
  await expect.poll(() => te('mrl.study.type.outside')).toBe(true)
  // Stringifying reaches the nested keys, and the pattern stops before suffixes such as "+ SCORM".
  const keys = [...Object.values(sectionTypeMap), JSON.stringify(ruleMap)].join(' ').match(/mrl\.[\w.]+/g) ?? []
  expect(keys.filter((key) => !te(key) && !(key in sharedTexts))).toEqual([])
})
