/*
 * Runs `usePractice` against a mocked server. The first test follows the figures through a failed
 * save, the second the choice of questions, the starting place and the total of a last paper.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { encrypt } from '@/common/platform/cipher'
import * as readFile from '@/common/settings/readFile'
import { readItem } from '@/components/questions/practise/judge'
import { questionBankApi } from '../shared/questionBank.api'
import { usePractice } from './usePractice'

test('a save that fails after the member went on brings its question back, and counts once', async () => {
  vi.spyOn(questionBankApi, 'getPracticeEnterApi').mockResolvedValue({
    id: 'r',
    answerCount: 4,
    answerRightCount: 2,
    questionAllNum: 7,
  })
  // The server knows its own count; of an empty answer the phone counts on.
  const save = vi
    .spyOn(questionBankApi, 'practiceSaveApi')
    .mockRejectedValueOnce({ status: 0 })
    .mockResolvedValueOnce({ answerCount: 5, answerRightCount: 3 })
    .mockResolvedValue(null)
  const { questions, index, answerCount, rightCount, enter, submit, whenSaved } = effectScope().run(() =>
    usePractice({ practiceId: 'p', depotId: '' }),
  )!
  await enter()
  questions.value = ['a', 'b', 'c'].map((id) => ({
    ...readItem({ id, type: 1, content: '', questionAttrCopies: [{ id: 'o', name: 1, value: 'x', type: '0' }] }),
    questionId: id,
    chosen: ['1'],
    isSubmitted: false,
  }))

  submit()
  index.value++
  submit()
  // Read before any save has settled: 4 answers and 2 right ones from the server plus two unsaved
  // right ones.
  expect([answerCount.value, rightCount.value]).toEqual([6, 4])
  await whenSaved()
  // The failed save takes back its question and sets the index to 0; the second save then brings
  // the server's 5 and 3.
  expect([index.value, answerCount.value, rightCount.value]).toEqual([0, 5, 3])
  submit()
  await whenSaved()
  // This save answers null, so the phone adds one to each known figure.
  expect([answerCount.value, rightCount.value]).toEqual([6, 4])
  expect(save.mock.calls.map(([, { questionId }]) => questionId)).toEqual(['a', 'b', 'a'])
})

test('a paper drawn from a large bank ends with its last question that can be answered here', async () => {
  window.mrlEdition = { key: 'sixteen letters.' }
  const options = [{ id: 'o', name: 1, value: 'x', type: '0' }]
  const questionCopys = [1, 6, 3, 5].map((type) => ({
    id: `${type}`,
    type,
    content: '',
    questionAttrCopies: type === 6 ? [] : options,
  }))
  // Hands the reader encrypted text, so the paper passes through the real decrypting and parsing.
  vi.spyOn(readFile, 'getJson').mockImplementation(async (_, read) => read(encrypt(JSON.stringify({ questionCopys }))))
  const entered = {
    id: 'r',
    answerCount: 0,
    answerRightCount: 0,
    questionAllNum: 200,
    paper: { filePath: 'paper.json', restInstanceNum: 0 },
  }
  // A computer has got as far as the composite.
  vi.spyOn(questionBankApi, 'getPracticeEnterApi')
    .mockResolvedValueOnce({ ...entered, lastQuestionId: '6' })
    .mockResolvedValue(entered)
  // The spy of the test above may still be in place; the reset drops its recorded calls, which
  // would otherwise show up in the last expectation.
  const save = vi.spyOn(questionBankApi, 'practiceSaveApi').mockReset().mockResolvedValue(null)
  const { questions, index, current, total, answerCount, enter, submit, whenSaved } = effectScope().run(() =>
    usePractice({ practiceId: 'p', depotId: '' }),
  )!
  await enter()
  // Up to and including '6' the paper holds '1' and '6'. Only '1' can be answered, so the index
  // becomes 1, which is question '3'.
  expect(current.value!.id).toBe('3')
  // Without a `lastQuestionId` nothing counts as answered and the visit starts at index 0.
  await enter()
  for (; index.value < questions.value.length; index.value++) {
    // `restInstanceNum` is 0, so the 200 of the bank don't matter: first 0 answered and 2 to come,
    // then 1 and 1.
    expect(total.value).toBe(2)
    current.value!.chosen = ['1']
    submit()
  }
  await whenSaved()
  expect([answerCount.value, total.value]).toEqual([2, 2])
  // Only the save of the last answerable question carries its id as `instanceEnd`, although '5'
  // follows it in the file.
  expect(save.mock.calls.map(([, { instanceEnd }]) => instanceEnd)).toEqual([0, '3'])
})
