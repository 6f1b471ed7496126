/*
 * Checks the texts and levels of the lecturer's dashboard: teaching time, satisfaction, and the
 * facts of a row by its type.
 */
import { expect, test } from 'vitest'
import { addTexts } from '@/common/i18n/i18n'
import shared from '@/common/texts/zh_cn.json'
import family from '../texts/zh_cn.json'
import { dashboardRow, satisfactionLevel, teachingTimeText } from './dashboardRow'
import texts from './texts/zh_cn.json'

// Must come before the cases, which expect Chinese words. On equal keys the later spread wins.
addTexts({ zh_cn: { ...shared, ...family, ...texts }, en: {} })

test.each([
  [0, '0'],
  [-5, '0'],
  [45, '+45分钟'],
  [60, '+1小时'],
  [90, '+1小时30分钟'],
])('%i minutes read %s', (minutes, text) => expect(teachingTimeText(minutes)).toBe(text))

// 30 and 60 already belong to the higher level; above 100 there is none.
test.each([
  [-5, 'low'],
  [29.99, 'low'],
  [30, 'middle'],
  [60, 'high'],
  [100, 'high'],
  [100.01, ''],
])('%d per cent are %s', (percent, level) => expect(satisfactionLevel(percent)).toBe(level))

/**
 * Fee and satisfaction come in hundredths: 12345 reads 123.45 and 9250 reads 92.50.
 */
const lesson = { id: '1', businessName: '精益', cost: 12_345, satisfaction: 9250, joinNumber: 30 }
// The live has a fee as well but tells only who came; missing numbers of a course read as 0.
test.each([
  ['a lesson in a classroom tells its fee', 2, { ...lesson, businessType: 1 }, ['课酬：123.45元', '满意度：92.50']],
  ['a live tells who came', 2, { ...lesson, businessType: 4 }, ['参与人数：30']],
  ['a class that isn’t known', 3, lesson, ['培训班：-']],
  ['a course without ratings', 7, { id: '1', studyCount: 3 }, ['3人学习', '0人收藏', '评分 0.0', '0人评分']],
])('%s', (_, type, item, facts) => expect(dashboardRow(type, item).facts).toEqual(facts))
