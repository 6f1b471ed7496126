/*
 * Checks how `useTutor` assigns judgements to questions when answers come late, break off or are
 * stopped. The requests are replaced: `streams` collects the handlers of every answer sent, and
 * the tests call them in the place of the service. Marks and dots are read from the store that the
 * tutor fills.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { AiChatStreamMessage } from '../../shared/chat.types'
import * as api from '../chat.api'
import { useAigcStore } from './aigc.store'
import { useTutor } from './useTutor'

interface Stream {
  onMessage: (message: AiChatStreamMessage) => void
  onErrorOrClose: () => void
}
const streams: Stream[] = []
/**
 * An open question has no mark yet; an answered one has 900, which is 9 points.
 */
const question = (id: string, red = true) => ({ id, content: id, red, score: red ? 0 : 900 })

beforeEach(() => {
  // Emptied in place, because the constant is shared by all tests and an index must begin at 0.
  streams.length = 0
  vi.spyOn(api, 'getTutorGuideAnswerApi').mockImplementation((stream) => {
    streams.push(stream)
    return new AbortController()
  })
  vi.spyOn(api, 'geGuideQuestionListApi').mockResolvedValue({
    guideQuestionList: [{ children: [question('a'), question('b', false)] }],
    red: true,
  })
})

test('a judgement counts for the question that was answered, with its own best mark', async () => {
  // Lets the test decide when the earlier answers arrive, here after another question has been
  // chosen.
  let bring!: (answers: object[]) => void
  vi.spyOn(api, 'getGuideAnswerListApi').mockReturnValue(new Promise((resolve) => (bring = resolve as never)))
  const tutor = effectScope().run(() => useTutor(vi.fn(), vi.fn()))!
  await tutor.getTutorList(2, 'k')
  const store = useAigcStore()
  // Taken from the store, so that the marks checked below are those the tutor changes.
  const [first, second] = store.tutorList[0]!.children
  tutor.toTutor(second!)
  tutor.toTutor(first!)
  // The earlier answers of the other question come only now.
  bring([{ answer: '旧', evaluation: '好', score: 900 }])
  await vi.waitFor(() => expect(tutor.questionList.value.map(({ content }) => content)).toEqual(['b', '旧', '好', 'a']))
  tutor.submitTutorQue('新')
  // Tapped again in the list meanwhile.
  tutor.toTutor(first!)
  const [stream] = streams
  // A piece with another code than 200 adds nothing: the judgement ends up without the 'x'.
  stream!.onMessage({ code: 500, data: { delta: 'x' } })
  stream!.onMessage({ code: 200, data: { delta: '不' } })
  stream!.onMessage({ code: 200, data: { delta: '错', finished: true, score: 850 } })
  // The line also closes after a finished judgement, which must not mark it as broken.
  stream!.onErrorOrClose()
  expect(tutor.questionList.value.at(-1)).toEqual({ type: 'evaluation', content: '不错', score: 850 })
  // The first goes from 0 to 850 and the second keeps 900. With no open question left, the dot of
  // the tab goes out.
  expect([first!.red, first!.score, second!.score, store.tabsDots['teacher-guide']]).toEqual([false, 850, 900, false])
})

test.each(['breaks', 'is stopped'])('an answer whose judgement %s can be sent again, or another one', (how) => {
  const giveBack = vi.fn()
  const tutor = effectScope().run(() => useTutor(vi.fn(), giveBack))!
  tutor.toTutor(question('a'))
  tutor.submitTutorQue('一')
  if (how === 'breaks') streams[0]!.onErrorOrClose()
  else tutor.stop()
  expect(tutor.questionList.value.at(-1)).toMatchObject({ type: 'evaluation', isBroken: true })
  // The answer is handed back exactly once, so the member needn't write it again.
  expect(giveBack.mock.calls).toEqual([['一']])
  tutor.submitTutorQue('二')
  // A late piece of the first stream must not touch the list, whose last entry is the second
  // answer by now.
  streams[0]!.onMessage({ code: 200, data: { delta: '迟到' } })
  expect([streams.length, tutor.questionList.value.at(-1)!.content]).toEqual([2, '二'])
})
