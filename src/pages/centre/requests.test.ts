/*
 * Pins down the requests that the package and team functions send, and that they resolve with the
 * parsed body. A fake transport notes each request as one line in a shared list, which a test then
 * compares with the line it expects.
 */
import { afterEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import * as packages from './packages/packages.api'
import * as team from './director/team.api'

const sent: string[] = []
setTransport(async ({ method, url, body }) => {
  const { pathname, search } = new URL(url, 'http://site.test')
  // The path stays escaped while the query is decoded: a%2Fb shows that the id remains one
  // segment, and examIds=1,2 stays readable. `trim` drops the space left over when there is no
  // body.
  sent.push(
    `${method} ${pathname.replace(/^.*api\/v1\//, '')}${decodeURIComponent(search)} ${String(body ?? '')}`.trim(),
  )
  return { status: 200, body: '{"id":"7"}' }
})
// Empties the very array the transport writes to; otherwise the next row would find the requests
// of the last.
afterEach(() => void (sent.length = 0))

test.each([
  [() => packages.studyPushCountApi('a/b', 2), 'GET course-study/study-push/front/push-count/a%2Fb?status=2'],
  [() => packages.editLearningPackageApi('5', { name: 'A' }), 'PUT course-study/study-push/front/5 name=A'],
  [() => packages.deleteStudyPack('5'), 'DELETE course-study/study-push/front/5'],
  [
    () => team.classInfoByIdApi({ id: '3', page: 1 }),
    'GET training/student/class-activity/staff-view/my-task-list/3?id=3&page=1',
  ],
  [
    () => team.findMemberExamsApi({ memberId: 'm', ids: '1,2' }),
    'GET exam/exam/front/find-member-exams?examIds=1,2&memberId=m',
  ],
  [
    () => team.findMemberResearchsApi({ memberId: 'm', ids: '1' }),
    'GET exam/research-activity/find-member-researchs?researchIds=1&memberId=m',
  ],
  [() => team.courseInfoByIdsApi({ ids: '1' }), 'POST course-study/course-info/front/find-by-ids ids=1'],
  [() => team.examSimpleDataApi('a/b'), 'GET exam/exam/front/simple-data/a%2Fb'],
])('%# asks as the services expect it, and resolves with the body', async (ask, request) => {
  expect(await ask()).toEqual({ id: '7' })
  expect(sent).toEqual([request])
})

test('a path for downloads asks nothing', () => {
  expect(packages.exportStudyProgress()).toBe('course-study/study-push/front/push-record-obj-export')
  expect(sent).toEqual([])
})
