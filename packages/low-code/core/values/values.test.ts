/*
 * Checks how page values are read, written, assigned, compared, computed and shown. Most tests run
 * a table of inputs and expected results through one function, either against the shared `context`
 * or against a page made for the test. The shared context is only read; tests that write make
 * their own page or list. Spies are restored after each test, but the signed-in user and the
 * address hash are global and are put back by the tests that change them.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { computed } from 'vue'
import { textsFor } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import type { ParamConfigItem, ValuePath } from '@/contracts/lowCode'
import { checkShowRules } from '../conditions'
import { evaluateFormula, getFormulaValue } from '../formulas'
import { contextOf, createPage } from '../page'
import { resolveDynamicText } from '../texts'
import { formatData, isMaskedValue, type FieldDescriptor } from './display'
import { buildParamValues, resolveAssignValue } from './params'
import { getAssignedValue, getValueByPath, type PathMode, type ValueContext } from './paths'
import { setItem, setValueByPath } from './write'

// Without this, the silenced console and the faked user agent would carry over into later tests.
afterEach(() => vi.restoreAllMocks())

/**
 * The entries are chosen to tell near cases apart. p1 has the value 0 beside a default, so a
 * reader that takes 0 for nothing gives 'new' instead. ab12_x stands before ab12, so the order of
 * the keys decides which one the uid finds. `none` is a key that is there but undefined, which
 * reads as null.
 */
const context: ValueContext = {
  VarMap: {
    paramList: [{ id: 'p1', name: 'formId', value: 0, defaultValue: 'new' }],
    variableConfig: [{ id: 'v1', name: 'total', defaultValue: 5 }],
    cacheList: [{ id: 'c1', name: 'low-code-test', type: 'Storage' }],
  },
  saasData: {
    ab12_x: { a: { b: 1 }, value: { name: '林夏' } },
    ab12: 'never',
    list0001: [{ name: 'a' }, { name: 'b' }],
  },
  systemList: [{ id: 'fullName', name: '', dataType: '', value: '林夏' }],
  logicMaps: [{ id: 'l1', values: { count: 3 } }],
  partVariable: { price: 2 },
  eventVariable: { key: 'k' },
  resBody: { data: { id: '7' } },
  data: { records: [{ name: 'a' }, { name: 'b' }], none: undefined },
  currentCompUid: 'ab12',
}

// Undefined means that the place exists but holds nothing under that key; null comes from a kind
// that isn't known, such as 10, or from a key whose value is undefined.
test('a path reads where it says, and nothing where there is nothing', () => {
  localStorage.setItem('low-code-test', 'kept')
  // Kinds may come as text, as in ['5', 'price']. In outData mode a list is entered at its first
  // element and the step there is used up: 'records' gives the list, 'x' its first element, 'name'
  // then 'a'. Kind 3 reads a page variable in that mode too.
  const paths: [ValuePath, unknown, PathMode?][] = [
    [[1, 'p1'], 0],
    [[3, 'v1'], 5],
    [[4, 'c1'], 'kept'],
    // The first key that begins with the uid.
    [[2, 'ab12', 'a', 'b'], 1],
    [[2, 'ab12', '$value', 'a'], { a: { b: 1 }, value: { name: '林夏' } }],
    [[2, 'ab12', 'formChildComponent', 'name'], '林夏'],
    [[7, 'a', 'b'], 1],
    [['5', 'price'], 2],
    [[6, 'fullName'], '林夏'],
    [[8, 'key'], 'k'],
    [[9, 'data', 'id'], '7'],
    [[11, 'l1', 'count'], 3],
    [[2, 'ab12', 'a', 'b', 'c'], undefined],
    [[2, 'ab12', 'constructor'], undefined],
    [[1, 'gone'], undefined],
    [[10, 'x'], null],
    [['records', 'x', 'name'], 'a', 'outData'],
    [['none'], null, 'outData'],
    [['3', 'v1'], 5, 'outData'],
  ]
  // The path is compared along with the value so that a failure shows which row it belongs to.
  for (const [path, value, mode] of paths) expect([path, getValueByPath(context, path, mode)]).toEqual([path, value])
  // Here 0 counts as nothing.
  expect(getAssignedValue({ assignType: 2, rightValue: [1, 'p1'] }, context.VarMap!)).toBe('new')
})

// The writes build on one another, so their order matters: street is added beside city in the
// record that the write before it made.
test('values are written where they are read; what is on the way is made', () => {
  const page = createPage({ pageId: '1' })
  page.varMap.paramList = [{ id: 'p1', name: 'formId' }]
  setValueByPath(page, [1, 'p1'], '7')
  setValueByPath(page, [2, 'fld00001', 'address', 'city'], '上海')
  setValueByPath(page, [2, 'fld00001', 'address', 'street'], '解放路')
  // Writing undefined to the whole component leaves the address that is already there, as the
  // expectation below shows.
  setValueByPath(page, [2, 'fld00001'], undefined)
  setValueByPath(page, [2, 'form0001', 'formChildComponent', 'name'], '林夏', { isMerge: true })
  setValueByPath(page, [2, 'sel00001', 'attr:options'], [{ key: '1' }])
  // The write must neither reach Object.prototype nor leave a trace in the component; the check
  // with `in` on a fresh object would find it on the prototype.
  setValueByPath(page, [2, 'fld00001', '__proto__', 'hit'], true)
  expect(page.varMap.paramList[0]!.value).toBe('7')
  expect(page.saasData).toEqual({
    fld00001: { address: { city: '上海', street: '解放路' } },
    form0001: { value: { name: '林夏' } },
  })
  expect(page.dynamicCompAttr).toEqual({ sel00001: { options: [{ key: '1' }] } })
  expect('hit' in {}).toBe(false)

  // Parts of a detail can depend on each other. A new id drops the name that belonged to the old
  // one, and new html brings its plain text along: '<b>新</b>' gives '新'.
  page.saasData = { hall0001: { detail: { id: '1', name: '一厂' } }, note0001: { detail: { html: '旧', text: '旧' } } }
  setValueByPath(page, [2, 'hall0001', 'detail', 'id'], '2')
  setValueByPath(page, [2, 'note0001', 'detail', 'html'], '<b>新</b>')
  expect(page.saasData).toEqual({
    hall0001: { detail: { id: '2' } },
    note0001: { detail: { html: '<b>新</b>', text: '新' } },
  })
})

// setItem changes the list it is given, so the same `list` is looked at after both calls.
test('a list that an assignment adds to holds each element once', () => {
  const [old, added] = [{ id: 1 }, { id: 2 }]
  const list = [old]
  // With 5 the list keeps `old` once, although it is among the added elements as well, and the new
  // element ends up behind it.
  setItem(list, [added, old], 5)
  expect(list).toEqual([{ id: 1 }, { id: 2 }])
  // With 4 the former content goes and only the given element is left.
  setItem(list, [{ id: 3 }], 4)
  expect(list).toEqual([{ id: 3 }])
})

test('parameters take their values as their assignments say', () => {
  // The object drops `note`: its fixed "" isn't given, its name finds nothing in the item, and a
  // blank with a fixed assignment isn't kept. For the list of type 4, `title` starts its path with
  // 'item', so each element is placed under that key before it is read. Type 6 takes the old list
  // from the path in `code` and puts the new element first. Type 7 checks its rule against each
  // old element, so only the one named 'b' becomes 'z'.
  const items: [ParamConfigItem, unknown][] = [
    [{ assignType: 1, rightValue: 0, dataType: 'INTEGER' }, 0],
    [{ assignType: 2, rightValue: [5, 'price'], dataType: 'INTEGER' }, 2],
    [{ assignType: 3, dataType: 'ARRAY' }, []],
    [{ assignType: 1, rightValue: 'x'.repeat(600), dataType: 'SHORT_TEXT' }, 'x'.repeat(500)],
    [
      { assignType: 1, rightValue: '2026-09-01 08:30:00', dataType: 'DATE', attrVals: '{"format":"YEAR_MONTH_DAY"}' },
      '2026-09-01',
    ],
    [
      {
        dataType: 'OBJECT',
        assignType: 2,
        children: [
          { code: 'who', assignType: 2, rightValue: [6, 'fullName'] },
          { code: 'note', assignType: 1, rightValue: '' },
        ],
      },
      { who: '林夏' },
    ],
    [
      {
        dataType: 'ARRAY',
        assignType: 4,
        rightValue: [2, 'list0001'],
        children: [{ dataType: 'OBJECT', children: [{ code: 'title', assignType: 2, rightValue: ['item', 'name'] }] }],
      },
      [{ title: 'a' }, { title: 'b' }],
    ],
    [
      {
        code: [2, 'list0001'],
        dataType: 'ARRAY',
        assignType: 6,
        children: [{ dataType: 'OBJECT', children: [{ code: 'name', assignType: 1, rightValue: 'new' }] }],
      },
      [{ name: 'new' }, { name: 'a' }, { name: 'b' }],
    ],
    [
      {
        code: [2, 'list0001'],
        dataType: 'ARRAY',
        assignType: 7,
        assignRules: { items: [{ dataOperator: 'eq', leftField: [5, 'name'], rightValue: 'b' }] },
        children: [{ assignType: 1, rightValue: 'z' }],
      },
      [{ name: 'a' }, 'z'],
    ],
  ]
  for (const [item, value] of items) expect(resolveAssignValue(context, item)).toEqual(value)

  // None of these has an assignment, so without paging none is sent. With paging all four go
  // along: `size` comes from pageSize, `price` from the item, and `name`, found nowhere, becomes
  // "".
  const list = [{ code: 'current' }, { code: 'size' }, { code: 'price' }, { code: 'name' }]
  expect(buildParamValues(list, context)).toEqual({})
  expect(buildParamValues(list, { ...context, pagination: { current: 2, pageSize: 20 } })).toEqual({
    current: 2,
    size: 20,
    price: 2,
    name: '',
  })
})

// The same operator has to compare differently by data type, so many rows would turn out the other
// way if both sides were compared as plain text or as plain numbers.
test('conditions compare numbers, dates, texts and long ids', () => {
  // As texts '10' comes before '9', and '2026-9-1' after '2026-10-01'. The two long ids differ
  // only in the last digit and would be equal as numbers, since doubles are exact only up to 2^53.
  // A CHECK value is a set of whole entries: '3,10' doesn't contain '1', and '2,1' equals '1,2'. A
  // day without a time is compared by day, so it holds as `ge` against 09:30 of the same day.
  const tests: [dataOperator: string, left: unknown, right: unknown, holds: boolean, dataType?: string][] = [
    ['isNull', '', null, true],
    ['isNull', 0, null, false],
    ['notNull', [], null, false],
    ['eq', '5', 5, true],
    ['eq', '1900000000000000001', '1900000000000000002', false],
    ['gt', '10', '9', true],
    ['lt', '2026-9-1', '2026-10-01', true, 'DATE'],
    ['eq', '2026-12-24 00:00:00', '2026-12-24', true, 'DATE'],
    ['ge', '', 1, false],
    ['in', '2', '1,2', true],
    ['notIn', '3', ['1', '2'], true],
    ['contain', '外部培训', '培训', true],
    ['contain', '3,10', '1', false, 'CHECK'],
    ['ge', '2026-12-24', '2026-12-24 09:30:00', true, 'DATE'],
    ['lt', '2026-12-24 08:00:00', '2026-12-24 09:30:00', true, 'DATE'],
    ['lt', '00:00', '08:00', true, 'TIME'],
    // Whatever day it stands with.
    ['gt', '2026-01-15 10:00:00', '09:00', true, 'TIME'],
    ['in', new Date(2026, 11, 24).getTime(), '2026-12-23,2026-12-24', true, 'DATE'],
    ['in', '5.00', '5,6', true, 'DECIMAL'],
    ['eq', '007', '7', false, 'SHORT_TEXT'],
    ['eq', '2,1', '1,2', true, 'CHECK'],
    ['eq', undefined, false, true, 'LOGICAL'],
    ['eq', 'true', 1, true, 'LOGICAL'],
    ['eq', { detail: { id: '7', fullName: '林夏' } }, '7', true, 'REFERENCE'],
    ['contain', { detail: [], ids: '7,8' }, { detail: { id: '8' } }, true, 'REFERENCE'],
    ['notNull', { detail: {} }, null, false, 'REFERENCE'],
    ['notNull', { id: '7', detail: '停线' }, null, true, 'OBJECT'],
    ['notNull', { detail: { html: '<p>停线</p>', text: '停线' } }, null, true, 'RICH_TEXT'],
    ['notNull', { detail: { path: 'default/4.png' } }, null, true, 'PICTURE'],
    ['notNull', { latitude: null, longitude: null, text: '', extra: '' }, null, false, 'GEOGRAPHIC_LOCATION'],
    ['isNull', '{"latitude":null,"longitude":null,"text":"","extra":""}', null, true, 'GEOGRAPHIC_LOCATION'],
    ['never heard of', 1, 1, false],
  ]
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  for (const [dataOperator, left, rightValue, holds, dataType] of tests) {
    const condition = { dataOperator, leftField: [5, 'x'], rightValue, leftFieldAttr: { dataType } }
    // Each group holds a single entry, so the result is that of the condition itself and not of
    // how `and` and `or` combine.
    const rules = { operator: 'and', items: [{ operator: 'or', items: [condition] }] }
    expect([dataOperator, left, checkShowRules({ rules, partVariable: { x: left } })]).toEqual([
      dataOperator,
      left,
      holds,
    ])
  }
})

// The console is silenced because the table includes a formula that can't be parsed, '1 +', which
// has to give "" instead of failing.
test('formulas know whole names and their own functions; what they compute with never runs', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  // Names may contain a minus, and the longer name wins: a-b is 1 and a-b-c is 10, so the sum is
  // 11. Inside quotes a name stays text. Add passes over what isn't a number, so 1 and "2" make 3.
  // Binary remainders must not show: 0.285 * 100 is 28.499999999999996, yet 29 percent is
  // expected, and Add(0.1, 0.2) isn't greater than 0.3. The 16 digits of the id must still come
  // through whole.
  const formulas: [string, Record<string, unknown>, unknown][] = [
    ['price-1 * count', { 'price-1': 3, count: 2 }, 6],
    ['a-b + a-b-c', { 'a-b': 1, 'a-b-c': 10 }, 11],
    ['Concat("a-b ", a-b)', { 'a-b': 1 }, 'a-b 1'],
    ['Add(1, "2", "", null, "x")', {}, 3],
    ['ToPercent(1, 3, 2)', {}, '33.33'],
    ['ToPercent(5, 0, 2)', {}, ''],
    ['Hours("2026-01-02 00:30", "2026-01-02 00:00")', {}, 1],
    ['TimeToCompare("2026-01-02 12:00", "2026-01-01 00:00")', {}, 1],
    ['NumberToString("2026-12-24", "YYYY/MM/DD")', {}, '2026/12/24'],
    ['NumberToString(empty, "YYYY/MM/DD")', { empty: null }, ''],
    ['Concat("至 ", DateMinus("2026-12-24", 1))', {}, '至 2026-12-25 00:00:00'],
    ['Concat(text)', { text: '");throw 1//' }, '");throw 1//'],
    ['1 +', {}, ''],
    // Fractions are binary: 199.89999999999998, 0.10000000000002274, 28.999999999999996.
    ['price * count', { price: 19.99, count: 10 }, 199.9],
    ['due - paid', { due: 1000.1, paid: 1000 }, 0.1],
    ['Concat("共 ", price * count, " 元")', { price: 19.99, count: 10 }, '共 199.9 元'],
    ['"共 " + price * count + " 元"', { price: 19.99, count: 10 }, '共 199.9 元'],
    ['ToLong(rate * 100)', { rate: 0.29 }, 29],
    ['ToPercent(0.285, 1, 0)', {}, '29'],
    ['Add(0.1, 0.2) > 0.3', {}, false],
    ['id + 0', { id: 1234567890123456 }, 1234567890123456],
    // Nobody has entered the count yet.
    ['price * count', { price: 19.99, count: undefined }, ''],
    ['Concat("共 ", price * count, " 元")', { price: 19.99, count: undefined }, '共  元'],
    ['price / count', { price: 19.99, count: 0 }, ''],
  ]
  for (const [formula, values, result] of formulas)
    expect([formula, evaluateFormula(formula, values)]).toEqual([formula, result])
  // The formula knows `n` only through its entry here, whose path reads price 2 from the context.
  const refrenceVars = [{ dataName: 'n', dataType: 'INTEGER', code: [5, 'price'] }]
  expect(getFormulaValue({ formula: 'n + 1', refrenceVars }, context)).toBe(3)
  const days = ['from', 'till'].map((dataName) => ({ dataName, dataType: 'DATE', code: [5, dataName] }))
  // One date is text and the other a number of milliseconds; both have to become local midnights
  // for the difference to be exactly two days.
  const partVariable = { from: '2026-12-24', till: new Date(2026, 11, 26).getTime() }
  expect(getFormulaValue({ formula: '(till - from) / 86400000', refrenceVars: days }, { partVariable })).toBe(2)
})

test('stored values read as members write them', async () => {
  // The texts have to be there first, as formatData gives its result at once and can't wait for
  // them.
  await textsFor('')
  const options = [
    { code: 1, label: '早班' },
    { code: 2, label: '晚班' },
  ]
  // An INTEGER gets two decimals only if it has a fraction. CHECK matches the codes as text
  // against numeric options, and a code without an option, here 3, is shown as it is.
  const values: [unknown, FieldDescriptor, unknown][] = [
    ['12', { dataType: 'INTEGER' }, '12'],
    [12.5, { dataType: 'INTEGER' }, '12.50'],
    [3, { dataType: 'DECIMAL' }, '3.00'],
    ['0', { dataType: 'DATE', attrVals: {} }, '-'],
    [
      '2026-09-01 08:30:00',
      { dataType: 'DATE', attrVals: '{"format":"YEAR_MONTH_DAY_HOUR_MINUTE"}' },
      '2026-09-01 08:30',
    ],
    ['1,2,3', { dataType: 'CHECK', attrVals: { options } }, '早班，晚班，3'],
  ]
  for (const [value, field, text] of values) expect(formatData(value, field)).toBe(text)
  const phone = { dataType: 'SHORT_TEXT', attrVals: '{"template":"CELL_PHONE_SHORT_TEXT"}' }
  expect(['138****5678', '13812345678'].map((text) => isMaskedValue(text, phone))).toEqual([true, false])
})

// Each input tag stands for a path written with commas. A path that finds nothing leaves an empty
// text, and entities outside the tags are decoded.
test('a text takes its values, and a progress whole percents', () => {
  const tag = (params: string, value = '') => `<input type="button" value="${value}" data-params="${params}">`
  const text = `共 ${tag('5,price')} 件 &amp; ${tag('1,gone')}`
  expect(resolveDynamicText({ ...context, text, extraData: { partVariable: { price: 2 } } })).toBe('共 2 件 & ')
  // Multiplied plainly, 0.29 gives 28.999999999999996, which cut to a whole number would be 28.
  const saasData = { prog0001: 0.29 }
  expect(resolveDynamicText({ saasData, text: tag('2,prog0001', '进度条'), isprogress: true })).toBe('29')

  const page = createPage({ pageId: '1' })
  page.pageInfor = ['datetime', 'timeselect'].map((compName) => ({ compName, compAttr: { uid: compName } }))
  // The same moment reads differently by component: datetime gives only the day, timeselect the
  // time without its seconds.
  page.saasData = { datetime: new Date(2026, 11, 24, 8, 30).getTime(), timeselect: '08:30:00' }
  const times = `${tag('2,datetime')} ${tag('2,timeselect')}`
  expect(resolveDynamicText({ ...contextOf(page), text: times })).toBe('2026-12-24 08:30')
})

test('what a page keeps on the phone is there for whoever wrote it, not for the next member', () => {
  const page = createPage({ pageId: '1' })
  page.varMap.cacheList = ['Storage', 'cookie'].map((type) => ({ id: type, name: `last-${type}`, type }))
  // The context is made anew for each read, after the user has changed.
  const read = () => page.varMap.cacheList.map(({ id }) => getValueByPath(contextOf(page), [4, id]))
  root.global.currentUser = { id: 'a' } as typeof root.global.currentUser
  for (const { id } of page.varMap.cacheList) setValueByPath(page, [4, id], '早班')
  expect(read()).toEqual(['早班', '早班'])
  root.global.currentUser = { id: 'b' } as typeof root.global.currentUser
  // Both kinds of storage still hold what member a wrote, but b reads null from them.
  expect(read()).toEqual([null, null])
  // `root` is shared by the tests of this file, so the user is taken away again.
  root.global.currentUser = undefined
})

test('conditions know the client by its code, and a form in a workflow what it is opened for', () => {
  // Each read makes a new page, so the agent and the address that are set at that moment count.
  const read = (id: string) => createPage({ pageId: '1' }).systemList.find((one) => one.id === id)?.value
  const agent = vi.spyOn(navigator, 'userAgent', 'get')
  const codes = {
    'Mozilla/5.0 (Linux; Android 13) MicroMessenger/8.0': '0-1',
    'Mozilla/5.0 (iPhone; CPU iPhone OS 16_0 like Mac OS X) wxwork/4': '0-2',
    'Mozilla/5.0 (Windows NT 10.0) DingTalk/7': '2-2',
    'Mozilla/5.0 (Windows NT 10.0) Chrome/120': '1-1',
  }
  for (const [name, code] of Object.entries(codes)) {
    agent.mockReturnValue(name)
    expect([name, read('platform')]).toEqual([name, code])
  }
  // replaceState changes the hash without loading anything; viewStatus is found in the query
  // behind the route.
  history.replaceState({}, '', '#/workflow/flowform?viewStatus=1')
  expect(read('processStatus')).toBe('1')
  history.replaceState({}, '', '#/')
})

// `kind` isn't a key of the form's record yet, so the rule has to depend on a key that is missing.
// stepInto asks with `in` before it reads, which lets Vue track the key and notice when it is
// added.
test('a rule follows a field of a new record, which has no value before somebody enters one', () => {
  const page = createPage({ pageId: '1' })
  page.saasData.form = { value: {} }
  const kind = [2, 'form', 'formChildComponent', 'kind']
  const rules = { items: [{ items: [{ dataOperator: 'eq', leftField: kind, rightType: 1, rightValue: '2' }] }] }
  const isShown = computed(() => checkShowRules({ ...contextOf(page), rules }))
  // This read is needed for more than its result: a computed value is lazy, and only running it
  // records what it depends on before the write.
  expect(isShown.value).toBe(false)
  setValueByPath(page, kind, '2')
  expect(isShown.value).toBe(true)
})
