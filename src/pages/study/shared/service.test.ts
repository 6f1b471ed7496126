import { beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { VideoProgressCommit } from '@/contracts/studyProgress'
import { answer, editionGlobals, makeMemory, makeToken, stateOf } from '~/local/site/backend'
import { registerStudy } from './course.api'
import { getCourseInfo, updateCourseProgress } from './courseInfo'
import { validateCourseInfo } from './openCourse'
import { commitDocProgress, commitVideoProgress, startProgress } from './progress.api'
import { makeStudyBook } from './site/studyBook'

const opened = vi.hoisted(() => vi.fn())
vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  currentPage: () => 'here',
  openPage: opened,
}))

// The app's requests go straight to the local site's answers, without a port between them.
let memory: ReturnType<typeof makeMemory>
const asked = vi.fn()
beforeEach(() => {
  memory = makeMemory(() => undefined)
  Object.assign(window, editionGlobals(memory.company, 'http://site.test'))
  signIn()
  useStudyStore().$reset()
  asked.mockClear()
  opened.mockClear()
  setTransport(async ({ url, method, headers, body }) => {
    asked(`${method} ${new URL(url, 'http://site.test').pathname}`)
    const { status, content } = await answer(memory, {
      method,
      url: new URL(url, 'http://site.test'),
      bytes: Buffer.from(String(body ?? '')),
      headers: Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value])),
    })
    return { status, body: String(content) }
  })
})
/** Each call is another device. */
const signIn = () => {
  useLoginStore().authorization = `Bearer__${makeToken(memory.company.members[0]).access_token}`
}

const book = () => stateOf(memory, 'study', makeStudyBook)
const me = () => memory.company.members[0].id
const open = (name: keyof typeof memory.company.courses) => getCourseInfo({ courseId: memory.company.courses[name].id })
const commit = (logId: string, studyTime: number, more: Partial<VideoProgressCommit> = {}) =>
  commitVideoProgress({
    encrypt: true,
    logId,
    studyTime,
    lessonLocation: studyTime,
    resourceTotalTime: 200,
    accessWay: 1,
    ...more,
  })
async function begin(name: keyof typeof memory.company.courses = 'safety') {
  const {
    courseChapters: [
      {
        courseChapterSections: [video, document],
      },
    ],
  } = await open(name)
  await startProgress(video.id)
  return { video, document, log: useStudyStore().logIds[video.id] }
}

test('a course fills the store, and the member is registered once', async () => {
  const { courseChapters, id } = await open('safety')
  const study = useStudyStore()
  expect(study.courseInfo.name).toBe(memory.company.courses.safety.name)
  expect(
    courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections).map(({ sectionType }) => sectionType),
  ).toEqual([6, 1, 2, 5, 3, 1, 7, 3, 4, 15, 16, 9, 12, 8])
  expect([study.courseAttachments.length, study.courseTopics.length, study.course.isRegisterCourse]).toEqual([
    2,
    1,
    false,
  ])
  await registerStudy({ courseId: id })
  await open('safety')
  expect(study.course.isRegisterCourse).toBe(true)
})

test('an answer that comes late leaves the course alone that was opened since', async () => {
  const first = open('safety')
  await open('lean')
  await first
  expect(useStudyStore().courseInfo.id).toBe(memory.company.courses.lean.id)
})

test('within a log the largest time counts, and a section has the sum of its logs', async () => {
  const { video, log } = await begin()
  await commit(log, 20, { useNewRule: true, completedLocation: '[[0,19]]' })
  await commit(log, 45, { useNewRule: true, completedLocation: '[[0,19],[60,24]]' })
  await commit(log, 30)
  await startProgress(video.id)
  const { completedLocation } = await commit(useStudyStore().logIds[video.id], 10, {
    useNewRule: true,
    completedLocation: '[[15,10]]',
    flush: true,
  })
  expect(completedLocation).toBe('[[0,25],[60,24]]')
  expect(book().seconds(me(), video.id)).toBe(55)
  await updateCourseProgress()
  expect(useStudyStore().courseChapters[0].courseChapterSections[0]).toMatchObject({
    finishStatus: 1,
    studyTotalTime: 55,
    completedRate: 25,
    lessonLocation: 10,
  })
})

test('a section is finished by its rule, and opens the next one of an ordered chapter', async () => {
  const { log } = await begin('lean')
  const locks = () =>
    useStudyStore()
      .courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
      .map(({ lockIcon }) => lockIcon)
  expect(locks()).toEqual([false, true, true, true])
  expect((await commit(log, 158, { useNewRule: true, completedLocation: '[[0,157]]' })).finishStatus).toBe(1)
  expect((await commit(log, 160, { useNewRule: true, completedLocation: '[[0,159]]' })).finishStatus).toBe(2)
  await updateCourseProgress()
  expect(locks()).toEqual([false, false, true, true])
})

test.each([
  [40907, false],
  [40909, true],
  [40910, true],
  [40911, false],
  [40913, true],
  [40920, false],
])('refusal %i names a new log: %s', async (errorCode, isNew) => {
  const { video, log } = await begin()
  await commit(log, 20)
  book().refusals.push(errorCode)
  const { body } = (await commit(log, 30).catch((failure: unknown) => failure)) as {
    body: { errorCode: number; studyTempLogId?: string }
  }
  expect(body.errorCode).toBe(errorCode)
  expect(Boolean(body.studyTempLogId)).toBe(isNew)
  expect(book().seconds(me(), video.id)).toBe(20)
  await commit(body.studyTempLogId ?? log, 25)
  expect(book().seconds(me(), video.id)).toBe(isNew ? 45 : 25)
})

test('documents are timed by the service, and offline study that is sent twice counts once', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const { document } = await begin()
  await startProgress(document.id)
  const study = useStudyStore()
  const read = (more = {}) =>
    commitDocProgress({ encrypt: true, logId: study.logIds[document.id], accessWay: 1, lessonLocation: 3, ...more })
  vi.setSystemTime(Date.now() + 12_000)
  await read()
  vi.setSystemTime(Date.now() + 3_600_000)
  await read()
  expect(book().seconds(me(), document.id)).toBe(12 + 90)
  study.SET_LOCAL_CREATE_TIME(1)
  await startProgress(document.id)
  for (const again of [1, 2]) await read({ studyTime: 40, flush: again === 2 })
  expect(book().seconds(me(), document.id)).toBe(102 + 40)
  vi.useRealTimers()
})

test('with the rule of one device the earlier one is refused', async () => {
  const { log } = await begin()
  const first = useLoginStore().authorization
  signIn()
  const { log: second } = await begin()
  memory.rules.ANTI_BRUSH_COURSE_MECHANISM = { enableUnique: '1' }
  await expect(commit(second, 10)).resolves.toBeTruthy()
  useLoginStore().authorization = first
  await expect(commit(log, 20)).rejects.toMatchObject({ body: { errorCode: 40920 } })
})

test('a course is opened with one request, and one that is gone is refused where the member is', async () => {
  useLoginStore().isLogin = true
  const courseId = memory.company.courses.safety.id
  await validateCourseInfo({
    courseId,
    type: 6,
    sourceId: '9',
    entrance: 10,
    sourceCourseOptions: { attachmentId: '3', startPosition: 20 },
    isSupervise: true,
  })
  expect(opened).toHaveBeenCalledWith(
    {
      name: 'course-detail-index',
      params: { id: courseId, type: 6, sourceId: '9', attachmentId: '3', startPosition: 20 },
      query: { entrance: 10, isSupervise: 'true' },
    },
    { replace: undefined },
  )
  expect(useStudyStore().courseInfo.id).toBeUndefined()
  await getCourseInfo({ courseId, type: '6', sourceId: '9' })
  expect(asked).toHaveBeenCalledTimes(1)

  await validateCourseInfo({ courseId: '404' })
  expect(opened).toHaveBeenCalledTimes(1)
  expect(document.body.textContent).toContain('课程不存在')
})
