/*
 * Reports a video as fully watched from a phone and follows how much of it counts while two face
 * checks, at seconds 60 and 120, are still open, then passed, failed and passed.
 */
import { expect, test } from 'vitest'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { makeMemory, stateOf } from '~/local/site/backend'

test('whatever a phone tells, nothing behind an open check counts before the face was seen', () => {
  const memory = makeMemory(() => undefined)
  const book = stateOf(memory, 'study', makeStudyBook)
  book.finishedSections.clear()
  book.companyRules = { FACE_CONFIG: { faceContrastCourse: 1 } }
  const { id: member } = memory.company.members[0]
  const [
    {
      courseChapterSections: [section],
    },
  ] = book.courses.find(({ id }) => id === memory.company.courses.machine.id)!.courseChapters
  const log = book.open(member, 'phone', section.id, true)
  const study = book.add(log, {
    logId: log.id,
    studyTime: 200,
    lessonLocation: 199,
    completedLocation: '[[0,199]]',
    useNewRule: true,
  })
  // Stretches are a start and a span. The open point at 60 cuts the told [0, 199] to [0, 59]; the
  // rest is held back as [60, 139].
  expect(study).toMatchObject({ finishStatus: 1, lessonLocation: 59, stretches: [[0, 59]] })
  // Watched without a network: both checks are due at once.
  expect(book.faces.listed(member, section.id).map(({ compensateGatherHours }) => compensateGatherHours)).toEqual([
    [60],
    [120],
  ])

  const [first, second] = book.faces.of(member, section.id).points
  book.faces.settle(first, true)
  // The empty list tells nothing new: the call only lets the held seconds be counted again, now up
  // to the point at 120.
  book.watched(member, section.id, [])
  expect(study.stretches).toEqual([[0, 119]])
  book.faces.settle(second, false)
  expect(book.rate(section, member)).toBe(60)
  book.faces.settle(second, true)
  book.watched(member, section.id, [])
  expect(study.stretches).toEqual([[0, 199]])
})
