// @vitest-environment node
import { expect, test } from 'vitest'
import { ABOUT_LECTURERS, makeResearchBook } from '@/pages/activity/site/researchBook'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { answer, makeMemory, makeToken, stateOf } from '~/local/site/backend'
import type { Member } from '~/local/site/company'
import { makeClassBook } from './classBook'

const memory = makeMemory(() => undefined)
const { company } = memory
async function ask(member: Member, method: string, path: string, body?: object) {
  const { status, content } = await answer(memory, {
    method,
    url: new URL(`/api/v1/${path}`, 'http://site'),
    headers: { authorization: `Bearer__${makeToken(member).access_token}`, 'content-type': 'application/json' },
    bytes: Buffer.from(body ? JSON.stringify(body) : ''),
  })
  return { status, body: content ? JSON.parse(String(content)) : undefined }
}

test('what is finished is finished everywhere: in the list of courses, in what was learned and in the class', async () => {
  const member = company.members[0]!
  const { lean } = company.courses
  const { foreman } = company.classes
  const study = stateOf(memory, 'study', makeStudyBook)
  // Asks the server anew on each call, so the same function shows the list before and after the
  // answers are added.
  const due = async () =>
    (await ask(member, 'GET', `training/student/task/list?classId=${foreman.id}&activityStatus=2`)).body.items.map(
      ({ businessId }: { businessId: string }) => businessId,
    )
  expect(await due()).toContain(ABOUT_LECTURERS)
  stateOf(memory, 'research', makeResearchBook).add(ABOUT_LECTURERS, member, [], foreman.id)
  expect(await due()).not.toContain(ABOUT_LECTURERS)

  const sections = study.courses
    .find(({ id }) => id === lean.id)!
    .courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  // Each section is opened, but only the required ones are set to finished (2). The course must
  // then report 2 as well, although its optional sections were merely opened.
  for (const { id, required } of sections) {
    study.open(member.id, 'phone', id)
    if (required) study.studyOf(member.id, id).finishStatus = 2
  }
  const listed = await ask(member, 'GET', `course-study/course-front/course-info-progress?ids=${lean.id}`)
  expect(listed.body).toEqual([{ courseId: lean.id, finishStatus: 2 }])
  const steps = await ask(member, 'GET', `training/student/assessment/step-list?classId=${foreman.id}`)
  expect(steps.body[0].studentAssessment).toBe(2)
  const learned = await ask(member, 'GET', 'course-study/course-study-progress/person-courselog?pageSize=500')
  expect(learned.body.items.find(({ courseId }: { courseId: string }) => courseId === lean.id).finishStatus).toBe(2)

  // So too what the supervisor hears, and when.
  const boss = company.members.find(({ roles }) => roles.includes('director'))!
  const credits = await ask(member, 'GET', 'system/credit/front/records?type=credit&pageSize=500')
  const told = await ask(boss, 'GET', 'human/task-complete-record?pageSize=500')
  const ofCourses = told.body.items.filter(
    ({ businessType, memberName }: { businessType: number; memberName: string }) =>
      businessType === 1 && memberName === member.fullName,
  )
  // Without this the loop below would also pass on an empty list.
  expect(ofCourses.length).toBeGreaterThan(1)
  const times = credits.body.items.map(({ createTime }: { createTime: number }) => createTime)
  // Each completion the supervisor is told of must carry exactly the `createTime` of one of the
  // member's credits.
  for (const { completeTime } of ofCourses) expect(times).toContain(completeTime)
})

test('a class that is over keeps its notices and draws, whatever class the change names', async () => {
  const teacher = company.members.find(({ roles }) => roles.includes('teacher'))!
  const { foreman, lecturer } = company.classes
  const notices = 'training/student/class-teacher/notices'
  const { id } = (await ask(teacher, 'GET', notices)).body.items.find(
    ({ classId }: { classId: string }) => classId === foreman.id,
  )
  // The body names another class than the one the notice belongs to. A check that trusted
  // `classId` from the body would let the change through while foreman is over.
  const words = { classId: lecturer.id, title: '新标题', content: '新内容' }
  stateOf(memory, 'classes', makeClassBook).changes.set(foreman.id, { status: 7 })
  expect((await ask(teacher, 'PUT', `${notices}/${id}`, words)).status).toBe(422)
  // `memory` is shared by the whole file, so the change is taken back here; the same request then
  // passes, which shows that the class status alone caused the 422.
  stateOf(memory, 'classes', makeClassBook).changes.clear()
  expect((await ask(teacher, 'PUT', `${notices}/${id}`, words)).status).toBeLessThan(300)
})
