// @vitest-environment node
import { expect, test } from 'vitest'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { answer, makeMemory, makeToken, stateOf } from './backend'

test('who has just registered has no past', async () => {
  // Events go nowhere, as no socket server runs here.
  const memory = makeMemory(() => undefined)
  const { members } = memory.company
  // Apart from id, name and createTime this is a copy of the first member, so an empty past can't
  // come from a bare record.
  const newcomer = { ...members[0]!, id: 'newcomer', name: 'newcomer', createTime: Date.now() }
  members.push(newcomer)
  const headers = { authorization: `Bearer__${makeToken(newcomer).access_token}` }
  // Calls the back-end directly, without HTTP; the empty buffer is a request without a body.
  const ask = async (path: string) => {
    const url = new URL(`/api/v1/${path}`, 'http://site')
    return JSON.parse(String((await answer(memory, { method: 'GET', url, headers, bytes: Buffer.alloc(0) })).content))
  }
  expect(await ask('aggregation/student/summary')).toMatchObject({
    studyTime: 0,
    credit: 0,
    courseHour: 0,
    integral: 0,
  })
  const { english } = memory.company.courses
  // A course never begun is still listed, with status 0, not left out.
  expect(await ask(`course-study/course-front/course-info-progress?ids=${english.id}`)).toEqual([
    { courseId: english.id, finishStatus: 0 },
  ])
  expect((await ask('system/certificate-record/front/all')).items).toEqual([])
  expect(await ask('course-study/study-billing/mine')).toEqual({})
})

test('each figure of a member is the sum of the list behind it, before and after a lesson', async () => {
  const memory = makeMemory(() => undefined)
  const member = memory.company.members[0]!
  const headers = { authorization: `Bearer__${makeToken(member).access_token}` }
  const ask = async (path: string, query: Record<string, string> = {}) => {
    // Lists are cut to 10 items by default, which would make the sums too small. A list longer
    // than 500 would still fall short; `query` comes last and may override the size.
    const url = new URL(
      `/api/v1/${path}?${new URLSearchParams({ pageSize: '500', ...query }).toString()}`,
      'http://site',
    )
    const { content } = await answer(memory, { method: 'GET', url, headers, bytes: Buffer.alloc(0) })
    return JSON.parse(String(content))
  }
  const sum = (list: { items: Record<string, number>[] }, field: string) =>
    list.items.reduce((all, item) => all + item[field]!, 0)
  // Checks each total of the summary against its details and returns the summary, so that two
  // moments can be compared.
  async function figures() {
    const whole = await ask('aggregation/student/summary')
    const courses = await ask('course-study/course-study-progress/person-courselog')
    expect(whole.studyTime).toBe(sum(courses, 'studyTotalTime'))
    expect(whole.studyTime).toBe((await ask('course-study/person/study-time-summary')).studyTime)
    const { studyTime: shown } = await ask('course-study/course-study-progress/other/history-and-now-duration', {
      memberId: member.id,
    })
    // The duration comes in two parts, which only together make the total.
    expect(whole.studyTime).toBe(shown[0] + shown[1])
    const ranked = await ask('aggregation/rank/study-time/total')
    const { dataTotal } = ranked.items.find(({ id }: { id: string }) => id === member.id)
    // The ranking counts whole minutes, the summary seconds: 659 seconds rank as 10.
    expect(dataTotal).toBe(Math.floor(whole.studyTime / 60))
    expect(whole.credit).toBe(sum(await ask('system/credit/front/records', { type: 'credit' }), 'score'))
    // Hours are listed by standard, one request each; the summary counts all three together.
    const hours = ['0', '1', '2'].map((standard) => ask('system/credit/front/records', { type: 'hour', standard }))
    expect(whole.courseHour).toBe((await Promise.all(hours)).reduce((all, list) => all + sum(list, 'score'), 0))
    expect(whole.integral).toBe(sum(await ask('system/integral-detail/person-list-record'), 'score'))
    return whole
  }
  const before = await figures()
  // The same book that the answers read, as state is shared by name: what is added here shows in
  // the next request.
  const book = stateOf(memory, 'study', makeStudyBook)
  // Study time counts for each course that holds the section, so the exact sum below needs a
  // section that belongs to one course only.
  const { id } = book.courses[0]!.courseChapters[0]!.courseChapterSections[0]!
  book.add(book.open(member.id, 'phone', id), { logId: '', studyTime: 600 })
  // Calling `figures` again also repeats every comparison with the new log included: 600 seconds
  // more must show in the course list and as 10 more minutes in the ranking.
  expect((await figures()).studyTime).toBe(before.studyTime + 600)
})
