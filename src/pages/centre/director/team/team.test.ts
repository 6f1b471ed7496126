/*
 * Checks how reminders get their words and that a retry isn't taken for a new reminder. The first
 * tests cover the pure functions for type, template and text; the last one puts a fake transport
 * under the real request functions and compares the marks they send.
 */
import { afterEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { batchCxApi, oneCxApi, studyReminderApi } from '../team.api'
import { readTemplate, reminderType, templateOf } from './reminder'

test.each([
  ['12', 6, 'study_reminder', '周衡,mrl.common.property.resourcetype.06,A&B; C'],
  [13, 8, 'study_reminder', '周衡,mrl.1065688,A&B; C'],
  [15, 15, 'study_reminder', '周衡,,A&B; C'],
  ['16', 16, 'post_learn_urged', '%E5%91%A8%E8%A1%A1,A%26B%2C%20C'],
  [20, 20, 'tag_learn_urged', '%E5%91%A8%E8%A1%A1,A%26B%2C%20C'],
])('a task of type %s asks for its own template', (given, type, templateCode, contentParams) => {
  // `String` stands in for the translation and returns the key itself. Type 15 has no label, so
  // its middle value stays empty.
  expect(reminderType(given)).toBe(type)
  expect(templateOf(type, '周衡', 'A&B, C', String)).toEqual({ templateCode, contentParams })
})

test.each([
  [16, '%E5%AD%A6', '学'],
  [16, '完成 80% 了', '完成 80% 了'],
  [1, '%E5%AD%A6', '%E5%AD%A6'],
])('type %i: "%s" reads "%s"', (type, content, text) => expect(readTemplate(type, content)).toBe(text))

// The fake transport is shared by the whole module, so it has to be reset after each test.
afterEach(() => setTransport())
test.each([
  ['all', (content: string, from: object) => studyReminderApi({ businessId: '1', content }, from)],
  ['one', (content: string, from: object) => oneCxApi({ memberId: '2', taskId: '1', content, textContent: '' }, from)],
  [
    'of several',
    (content: string, from: object) => batchCxApi({ memberId: '2', taskIds: '1,3', content, textContent: '' }, from),
  ],
])('after a lost answer other words don’t remind %s again', async (_whom, remind) => {
  const marks: unknown[] = []
  setTransport(async ({ url, body }) => {
    // Looks in both address and body, and accepts form fields as well as JSON.
    marks.push(/requestId"?[=:]"?([^&"]+)/.exec(`${url} ${String(body)}`)?.[1])
    if (marks.length === 1) throw new Error('lost')
    return { status: 200, body: '{}' }
  })
  const page = {}
  await remind('soon', page).catch(() => undefined)
  await remind('today', page)
  await remind('today', {})
  // Each mark is replaced by the place where it first appeared: marks a, a, b give 0, 0, 2.
  expect(marks.map((mark) => marks.indexOf(mark))).toEqual([0, 0, 2])
  // Two missing marks would also count as equal, so they are ruled out here.
  expect(marks).not.toContain(undefined)
})
