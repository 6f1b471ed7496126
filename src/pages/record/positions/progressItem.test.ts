/*
 * Checks the four texts that `describeItem` gives for a progress item, including "-" for unknown
 * numbers.
 */
import { expect, test } from 'vitest'
import { textsFor } from '@/common/i18n/i18n'
import { describeItem } from './progressItem'

// Homework scores are divided by 10 and exam scores by 100; a score of 0 still shows as "0".
test.each([
  [{ businessType: 3, require: 1, score: 85, finishStatus: 2 }, ['作业', '必修', '已完成', '8.5']],
  [{ businessType: 4, require: 0, score: 8500, finishStatus: 1 }, ['考试', '选修', '进行中', '85']],
  [{ businessType: 4, require: 1, score: 0 }, ['考试', '必修', '未开始', '0']],
  [{ businessType: 1, score: 85 }, ['课程', '-', '未开始', '-']],
  [{ businessType: 9, finishStatus: 7 }, ['-', '-', '-', '-']],
])('%j', async (item, texts) => {
  // The texts must be loaded before `describeItem` looks them up.
  await textsFor('')
  const { businessText, requireText, statusText, scoreText } = describeItem({ name: 'a', ...item })
  expect([businessText, requireText, statusText, scoreText]).toEqual(texts)
})
