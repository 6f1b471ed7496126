/*
 * Exercises the helpers behind the fields without mounting anything: rules, options, numbers,
 * progress, the placing of help, dates, rich text, and the conversion between stored records and
 * the values of a form. Most tests send a row of inputs through one function and compare the whole
 * row, so the position in the expected list tells which input it belongs to.
 */
import { expect, test } from 'vitest'
import type { CompAttr, PageComponent } from '@/contracts/lowCode'
import { numberFault, numberIn, numberLimits, signedText } from './numbers'
import { chosenOptions, maxChosen, optionsOf } from './options'
import { placeHelp } from './placeHelp'
import { percentOf } from './progress'
import { formValue2saasValue, saasValue2formValue } from './records'
import { isBlankText, lengthFault, withUnderlines } from './richText'
import { brokenRule, rulesOf } from './rules'
import { dateRangeOf } from './time/dateRange'
import { kindOf, pickedTime } from './time/timeForms'

/**
 * All attributes share this uid, which is also the key under which actions give options to the
 * field.
 */
const attr = (more: Partial<CompAttr>): CompAttr => ({ uid: 'fld00001', ...more })

test('rules are judged in their order, 0 is a value, and what is empty breaks only the first', () => {
  const rules = rulesOf(
    attr({
      requiredMessage: '要填',
      rules: [
        { type: 'MIN_VALUE', value: 1, message: '太小' },
        { type: 'MAX_FILE_SIZE_LIMIT', value: 1 },
        { type: 'MAX_LENGTH', value: '3', message: '太长' },
      ],
    }),
    true,
  )
  // REQUIRED isn't among the rules above; it comes from the second argument. The length is judged
  // before the value, although it is listed after it.
  expect(rules.map(({ type }) => type)).toEqual(['REQUIRED', 'MAX_LENGTH', 'MIN_VALUE', 'MAX_FILE_SIZE_LIMIT'])
  // Spaces and null are both empty and break REQUIRED. 0 is below the minimum of 1, '1234' has
  // four characters where three are allowed, and 5 breaks nothing.
  expect(['   ', null, 0, '1234', 5].map((value) => brokenRule(rules, value)?.message)).toEqual([
    '要填',
    '要填',
    '太小',
    '太长',
    undefined,
  ])
  // A switch that nobody has touched stands off.
  expect(brokenRule(rules, undefined, false)).toBeUndefined()
})

test('a stored choice is read by key or label; options of actions come first', () => {
  const own = attr({
    rules: [{ type: 'MAX_CHOOSE', value: '2' }],
    options: [
      { key: 1, label: '早班' },
      { key: 3, label: '夜班' },
    ],
  })
  const options = optionsOf(own, { dynamicCompAttr: {} })
  // '早班' is found by its label and '3' by its key, although that key is a number; '没有' matches
  // nothing and is dropped.
  expect(chosenOptions('早班,3,没有', options).map(({ key }) => key)).toEqual([1, 3])
  expect(maxChosen(own)).toBe(2)
  const given = { fld00001: { options: [{ key: 'a', value: '甲' }] } }
  // The given options replace the field's own entirely, and one without a label shows its value
  // instead.
  expect(optionsOf(own, { dynamicCompAttr: given })).toEqual([{ key: 'a', label: '甲', text: '甲' }])
})

test('0 is a bound of a number; where numbers below it are allowed, they are numbers while they are being written', () => {
  // Both bounds are 0, so a check that took 0 for "not set" would let -1 and 1 through.
  const limits = numberLimits(attr({ fieldDetail: { attrVals: { min: 0, max: 0, precision: 1 } } }), () => undefined)
  expect([-1, 0, 1, ''].map((value) => Boolean(numberFault(value, limits)))).toEqual([true, false, true, false])
  // One decimal is allowed, so '1.25' becomes '1.2', while '1.0' keeps its zero, since the member
  // may still be typing. What isn't a number becomes empty.
  const texts = ['-', '-0', '-0.', '-0.5', '1.25', '1.0', 'x', ''].map((typed) => signedText(typed, 1))
  expect(texts).toEqual(['-', '-0', '-0.', '-0.5', '1.2', '1.0', '', ''])
  // A lone minus stays text because no number can stand for it yet. The expected -0 is deliberate:
  // toEqual tells it from 0.
  expect(texts.map(numberIn)).toEqual(['-', -0, -0, -0.5, 1.2, 1, null, null])
})

test('a progress is stored as a fraction and shown without binary remainders', () => {
  // 0.29 * 100 is 28.999999999999996 in binary arithmetic, and must show as 29. What lies above 1
  // is held at 100.
  expect([0.29, 1.2, 0, '', 0.5].map(percentOf)).toEqual([29, 100, 0, 0, 50])
})

test('a help text stands where there is room', () => {
  const icon = (left: number, top: number) => ({ left, right: left + 20, top, bottom: top + 20 })
  const screen = { width: 375, height: 600 }
  const size = { width: 200, height: 80 }
  // Centred under the first icon, a box 200 wide would reach from 250 to 450 on a screen of 375,
  // so it aligns to the end. Under the last icon it would need 545 + 80 = 625 of 600, so it goes
  // above, where 10 to 210 leaves room for centring.
  const places = [icon(340, 100), icon(10, 100), icon(180, 100), icon(340, 590), icon(100, 525)]
  expect(places.map((place) => placeHelp(place, size, screen))).toEqual([
    'bottom-end',
    'bottom-start',
    'bottom',
    'top-end',
    'top',
  ])
})

test('dates keep within their bounds, which may come from the page', () => {
  // A fixed moment keeps the expected years independent of the day on which the test runs.
  const now = new Date(2026, 5, 1).getTime()
  const custom = (startDate: object) => attr({ dateRange: { dateType: 'custom', startDate } })
  const context = { saasData: { from0001: '2026-03-05' } }
  const yearOf = (time: number) => new Date(time).getFullYear()
  const dynamic = { valueType: 'dynamic', dynamicDate: [2, 'from0001'] }
  // Months count from 0, so 2 is the March of the value that the page holds.
  expect(new Date(dateRangeOf(custom(dynamic), context, now).min).getMonth()).toBe(2)
  // Nothing is stored under 'none', so the bound falls back to fifty years before now: 2026 - 50 =
  // 1976.
  expect(yearOf(dateRangeOf(custom({ ...dynamic, dynamicDate: [2, 'none'] }), context, now).min)).toBe(1976)
  expect(yearOf(dateRangeOf(attr({ fieldDetail: { attrVals: { max: '2030-01-02' } } }), {}, now).max)).toBe(2030)

  expect(['YEAR_MONTH', 'YEAR_MONTH_DAY', 'HOUR_MINUTE', 'HOUR_MINUTE_SECOND'].map(kindOf)).toEqual([
    'list',
    'date',
    'time',
    'list',
  ])
  // Picked months count from 1, so this asks for 31 February. A Date would roll over into March;
  // the day is held at the last of the month instead, 28 in 2026, and the time is kept.
  const last = new Date(pickedTime('DATE_FORMAT', [2026, 2, 31, 8, 30, 5], {}))
  expect([last.getMonth(), last.getDate(), last.getSeconds()]).toEqual([1, 28, 5])
})

test('blank markup is no text, and both limits count the plain one', () => {
  const rich = (html: string, text: string) => ({ detail: { html, text } })
  // The plain text is the same line break in the first two, so only the markup can tell that the
  // picture is content.
  const blank = [rich('<p><br></p>', '\n'), rich('<p><img src="a"></p>', '\n'), undefined]
  expect(blank.map(isBlankText)).toEqual([true, false, true])
  const own = attr({ label: '说明', textCount: 5, textCountMin: 2, MIN_ERROR: '太短' })
  // The markup is empty in these values, so the plain text alone is counted: 6 is above 5, 1 is
  // below 2, and 5 just fits. Only the minimum has a message of its own here.
  expect(lengthFault(rich('', '123456'), own)).toBeTruthy()
  expect([lengthFault(rich('', '1'), own), lengthFault(rich('', '12345'), own)]).toEqual(['太短', undefined])
})

/**
 * What is given in more replaces fieldDetail as a whole, so whoever passes one must repeat the
 * code.
 */
const part = (compName: string, uid: string, code: string, more: Partial<CompAttr> = {}): PageComponent => ({
  compName,
  type: 'form',
  compAttr: { uid, fieldDetail: { code }, ...more },
})
test('records of data objects become the values of a form, and back again', () => {
  // A declared part 'ids' marks a field that takes several: 'mates' has it and 'boss' doesn't,
  // though both are the same kind of component.
  const ids = [{ code: 'ids' }]
  const form: PageComponent = {
    compName: 'form-component',
    compAttr: {
      uid: 'form',
      childList: [
        [
          part('input', 'u1', 'name'),
          part('personnel', 'u2', 'mates', { definedSaaSData: ids }),
          part('personnel', 'u3', 'boss'),
          part('uploadimg', 'u4', 'photoId'),
          {
            compName: 'layout',
            type: 'layout',
            compAttr: { uid: 'l', childList: [[part('quill-editor', 'u5', 'note')]] },
          },
          part('uploadfile', 'u6', 'files', {
            definedSaaSData: ids,
            fieldDetail: { code: 'files', attrVals: '{"saveMode":"ATTACHMENT_TABLE"}' },
          }),
        ],
      ],
    },
  }
  // The path of the picture lies beside its id under a code of its own, and 'unbound' belongs to
  // no component.
  const record = {
    name: undefined,
    mates: '1,2',
    boss: '3',
    photoId: '4',
    photoPath: 'default/4.png',
    note: '<p>ab</p>',
    files: '[{"attachmentId":"5","name":"a.pdf","type":"application/pdf"},{"attachmentId":"6"}]',
    unbound: 1,
  }
  // A missing name becomes null, 'unbound' is dropped, and the text 'ab' is derived from the
  // markup. The quill editor is found although it sits inside a layout.
  const value = saasValue2formValue(record, form)
  expect(value).toEqual({
    u1: null,
    u2: { detail: [], ids: '1,2' },
    u3: { detail: { id: '3' } },
    u4: { detail: { id: '4', path: 'default/4.png' } },
    u5: { detail: { html: '<p>ab</p>', text: 'ab' } },
    u6: { detail: [{ id: '5', filename: 'a.pdf', contentType: 'application/pdf' }, { id: '6' }], ids: '5,6' },
  })
  // On the way back the note also yields 'noteText', which the record didn't have, and the list of
  // files comes out as exactly the same text.
  expect(formValue2saasValue(value, form)).toEqual({
    name: null,
    mates: '1,2',
    boss: '3',
    photoId: '4',
    photoPath: 'default/4.png',
    note: '<p>ab</p>',
    noteText: 'ab',
    files: record.files,
  })
  // Known by their ids alone, they stay too.
  const bare = formValue2saasValue({ u6: { detail: [], ids: '5,6' } }, form)
  // Names and types that aren't known are left out of the text rather than written as null.
  expect(bare.files).toBe('[{"attachmentId":"5"},{"attachmentId":"6"}]')
})

test('an underline that is only a style becomes an element, with all that stood in it', () => {
  // The nested span has the same style, so each closing tag must be matched to its own opening
  // one; the plain span beside them has to stay a span.
  const line = (style: string) => `<p><span style="${style}">a<span style="${style}">b</span></span><span>c</span></p>`
  const style = 'color: red; text-decoration: underline'
  // The whole style moves onto the new element, so the colour survives, and undefined gives an
  // empty text.
  expect([line(style), line('text-decoration: none'), '<u>a</u>', undefined].map(withUnderlines)).toEqual([
    `<p><u style="${style}">a<u style="${style}">b</u></u><span>c</span></p>`,
    line('text-decoration: none'),
    '<u>a</u>',
    '',
  ])
})
