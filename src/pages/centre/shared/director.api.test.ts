/*
 * Pins down the requests that the supervisors' functions send and the two forms in which they
 * answer. A fake transport notes each request as one line and gives the same answer to all, so a
 * test calls a function and compares the list. That list is shared and has to be emptied between
 * tests.
 */
import { afterEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import * as director from './director.api'

const sent: string[] = []
setTransport(async ({ method, url, body }) => {
  const { pathname, search } = new URL(url, 'http://site.test')
  // Decoding the query but not the path keeps 1,2 readable while a%2Fb still proves that the id
  // was escaped.
  sent.push(
    `${method} ${pathname.replace(/^.*api\/v1\//, '')}${decodeURIComponent(search)} ${String(body ?? '')}`.trim(),
  )
  return { status: 200, body: '{"id":"7"}' }
})
afterEach(() => void (sent.length = 0))

test.each([
  [() => director.studyPushCountApi('a/b', 2), 'GET course-study/study-push/front/push-count/a%2Fb?status=2'],
  [
    () => director.classInfoByIdApi({ id: '3', page: 1 }),
    'GET training/student/class-activity/staff-view/my-task-list/3?id=3&page=1',
  ],
  [
    () => director.findMemberExamsApi({ memberId: 'm', ids: '1,2' }),
    'GET exam/exam/front/find-member-exams?examIds=1,2&memberId=m',
  ],
  [
    () => director.findMemberResearchsApi({ memberId: 'm', ids: '1' }),
    'GET exam/research-activity/find-member-researchs?researchIds=1&memberId=m',
  ],
  [() => director.studyPushUpdateApi('5', { name: 'A' }), 'PUT course-study/study-push/front/5 name=A'],
  [() => director.sendUrgeLearning({ taskId: '1' }), 'POST human/task/one-urge-study {"taskId":"1"}'],
  [() => director.deleteStudyPack('5'), 'DELETE course-study/study-push/front/5'],
])('%# asks as the services expect it', async (ask, request) => {
  await ask()
  expect(sent).toEqual([request])
})

test('some answer with the body, some with the whole response, and a path for downloads asks nothing', async () => {
  expect(await director.getTeamTree()).toEqual({ id: '7' })
  // Made by `calls`, this one keeps the status and has the body under `data`; `getTeamTree` comes
  // from `asks`.
  expect(await director.memberListApi()).toMatchObject({ status: 200, data: { id: '7' } })
  expect((await director.studyPushAddApi({ name: 'A' })).data).toEqual({ id: '7' })
  // The calls above were noted as well; once cleared, the list speaks for the download path alone.
  sent.length = 0
  expect(director.exportStudyProgress()).toBe('course-study/study-push/front/push-record-obj-export')
  expect(sent).toEqual([])
})
