/*
 * Checks the certificate rules that can be tested without opening a page: filling old and new
 * templates, finding the kind, labelling outside certificates and choosing their action, keeping
 * days across time zones, and verifying and sending the form. The template tests parse the result
 * again with DOMParser, so they judge what a browser would make of it and not the raw text.
 */
import { expect, test, vi } from 'vitest'
import { companyDay } from '@/common/format/shownTimes'
import { fillOld } from './old/fillOld'
import { resetHTML } from './view/boxes'
import { emptyForm, formVerify, toForm, toSent } from './outside/certificateForm'
import { kindOf } from './kinds'
import { getCourseCert } from './view/values'
import { actionOf, getDistanceMonth, ocStatusMap } from './outside/outsideStatus'

/**
 * Holds a tag, an entity and the number of a place, so a value that is parsed, mended or filled a
 * second time shows up as a difference.
 */
const EVIL = '<img src=x onerror=alert(1)> &gt; {1}'

test("old style: values are text, each in its first place; the editor's slips are mended before", () => {
  const html = fillOld(
    '<br&gt;<u style="text-decoration:underline;">{0}</u> {0} {1} {8} {9}',
    [EVIL, 'A & B'],
    '<b>linxia</b>',
  )
  const page = new DOMParser().parseFromString(html, 'text/html')
  expect(page.querySelectorAll('img, b')).toHaveLength(0)
  // The second {0} and the valueless {9} leave nothing behind, and the {1} inside the name stays
  // as written because filling runs once over the markup.
  expect(page.body.textContent).toBe(`${EVIL}  A & B <b>linxia</b> `)
  expect(page.querySelector('u')!.getAttribute('style')).toBe('font-size: 0;')
})

test('new style: a value takes the words of its place and keeps their look', () => {
  const place = (code: string, inner: string) =>
    `<label class="celt-pc" data-code="${code}" data-val="8">${inner}</label>`
  // The values go by index: 0 is the name, 8 the account and 9 the picture. Index 5 is a hole and
  // must empty its label instead of leaving the sample 8.
  const [text, picture] = resetHTML(
    JSON.stringify([
      {
        type: 'text',
        text: `No. ${place('{8}', '\u200b<strong><em>8</em></strong>\u200b')} ${place('{0}', '8')} ${place('{5}', '8')}`,
      },
      { type: 'image', control: { paramCode: '{9}', file: 'example.png' } },
    ]),
    [EVIL, , , , , , , , 'linxia', 'head.png'] as string[],
  )
  const page = new DOMParser().parseFromString(text!.text!, 'text/html')
  expect(page.querySelector('strong em')!.textContent).toBe('linxia')
  expect([...page.querySelectorAll('label')].map(({ textContent }) => textContent)).toEqual(['linxia', EVIL, ''])
  expect(page.querySelector('img, [data-val]')).toBeNull()
  expect(picture!.control!.file).toBe('head.png')
  // Boxes that aren't valid JSON give an empty list instead of an error.
  expect(resetHTML('{damaged', [])).toEqual([])
})

// Tab 3 wins over template type 1, and tab 8 needs no type. Tab 0 leaves it to the type, where 8
// means an exam, so 4. Tab 5 with the unlisted type 9 finds nothing.
test('the tab tells what kind of certificate a row is, else its template; others open nothing', () => {
  expect(
    (
      [
        [3, 1],
        [8, undefined],
        [0, 5],
        [0, 8],
        [5, 9],
        [0, undefined],
      ] as const
    ).map(([tab, type]) => kindOf(tab, type)),
  ).toEqual([3, 5, 5, 4, undefined, undefined])
})

/**
 * Twenty days ahead falls in this month or the next, whatever the day of the run.
 */
const soon = Date.now() + 20 * 86_400_000
// Each row holds the certificate, the filter, the expected label and the action that follows from
// that label; the last has no label and so no action.
test.each([
  [{ status: 1, auditStatus: 0 }, 0, 0, 'withdraw'],
  [{ status: 0, auditStatus: 0 }, 1, 3, 'resubmit'],
  [{ status: 1, auditStatus: 2 }, 0, 2, 'refuse'],
  [{ status: 2, auditStatus: 1 }, 0, 4, 'renewal'],
  [{ status: 2, auditStatus: 1 }, 2, 1, 'renewal'],
  [{ status: 1, auditStatus: 1 }, 5, undefined, undefined],
])('%o under filter %i: label %s, then %s', (row, filter, label, action) => {
  expect(ocStatusMap(row, filter)?.status).toBe(label)
  expect(actionOf(label, { expirationType: 0, expirationTime: soon })).toBe(action)
})

test.each(['America/Los_Angeles', 'Asia/Shanghai', 'Pacific/Auckland'])(
  'in %s a certificate bears the day on which it was issued',
  (zone) => {
    vi.stubEnv('TZ', zone)
    // This is 01:00 UTC, still 30 April in Los Angeles, so a day taken from the phone's own zone
    // would be wrong there.
    const issueTime = Date.parse('2026-05-01T09:00+08:00')
    expect(getCourseCert({ issueTime, finishTime: '2026-05-01' } as never).slice(3, 6)).toEqual(['2026', '5', '1'])
    // A number, the same number as text, and a plain day all give one day; a missing time gives
    // empty text.
    expect([issueTime, String(issueTime), '2026-05-01', undefined].map((time) => companyDay(time))).toEqual([
      ...Array(3).fill('2026-05-01'),
      '',
    ])
    // Changed and sent from there, it keeps its days.
    const days = {
      issueTime: Date.parse('2026-05-01T00:00+08:00'),
      expirationTime: Date.parse('2027-05-01T00:00+08:00'),
    }
    // Both times are midnight at +08:00; going through the form and back in the phone's zone would
    // shift them.
    expect(toSent(toForm({ ...emptyForm(), ...days }), 'resubmit', true)).toMatchObject(days)
    vi.unstubAllEnvs()
  },
)

test('months until the end: a day earlier in the same month is -1; without an end nothing is renewed', () => {
  // The months alone would give 0 here; -1 marks an end that has already passed.
  expect(getDistanceMonth('2026-05-09', new Date(2026, 4, 10, 8))).toBe(-1)
  expect(getDistanceMonth('2026-07-10 09:00', new Date(2026, 4, 10, 8))).toBe(2)
  // Type 1 rules out a renewal even with a date set, and type 0 needs a date.
  expect(actionOf(1, { expirationType: 1, expirationTime: soon })).toBeUndefined()
  expect(actionOf(1, { expirationType: 0, expirationTime: null })).toBeUndefined()
})

test('the form says what is wrong; a renewal needs a new end and always goes to be checked', () => {
  const form = {
    ...emptyForm(),
    name: 'a',
    organizationName: ' ',
    code: '1😀',
    issueTime: '2026-05-01',
    expirationTime: '2026-05-01',
    coverPath: 'x',
  }
  // formVerify answers with a text per field, empty where all is well; this keeps the names of the
  // fields that have one.
  const wrong = (given: typeof form, oldEnd?: string) =>
    Object.entries(formVerify(given, oldEnd))
      .filter(([, text]) => text)
      .map(([field]) => field)
  // A name of blanks counts as missing, the end may not be the day of issue, and the emoji spoils
  // the code.
  expect(wrong(form)).toEqual(['organizationName', 'expirationTime', 'code'])
  const right = { ...form, organizationName: 'b', code: '1', expirationTime: '2027-05-01' }
  expect(wrong(right)).toEqual([])
  // The same form passes without an old end, but a renewal that keeps the old end is refused.
  expect(wrong(right, '2027-05-01')).toEqual(['expirationTime'])
  expect(toSent(right, 'renewal', true)).toMatchObject({
    status: 1,
    auditStatus: 0,
    issueTime: Date.parse('2026-05-01T00:00+08:00'),
  })
  // Type 1 drops the end although the form still holds one, and adding keeps status 0 where the
  // renewal above got 1.
  expect(toSent({ ...right, expirationType: 1 }, 'add', true)).toMatchObject({ status: 0, expirationTime: '' })
})
