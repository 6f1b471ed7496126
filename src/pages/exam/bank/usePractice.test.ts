import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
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
  expect([answerCount.value, rightCount.value]).toEqual([6, 4])
  await whenSaved()
  expect([index.value, answerCount.value, rightCount.value]).toEqual([0, 5, 3])
  submit()
  await whenSaved()
  expect([answerCount.value, rightCount.value]).toEqual([6, 4])
  expect(save.mock.calls.map(([, { questionId }]) => questionId)).toEqual(['a', 'b', 'a'])
})
