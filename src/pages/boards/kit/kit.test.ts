/*
 * Pins down how the board kit turns raw figures into texts and chart options. The formatters are
 * fed missing, zero, text and fractional values side by side, because each treats them
 * differently. The chart tests build small options and read back the parts a viewer meets: legend
 * texts, colours, zoom, axis labels and spoken words. The last table checks which name of a widget
 * wins as its title.
 */
import { expect, test } from 'vitest'
import { getOption, joinOption, pointTip } from './dashLineOptions'
import { getOption as getPieOption } from './dashPieOptions'
import { exact, numberFormatData, readLabels, toPercent } from './figures'
import { titleOf } from './titleOf'
import { wordsOf } from './wordsOf'

test('figures: missing, texts, shares and enormous ones stay whole', () => {
  expect([undefined, null, '', 0, '12.35%', 1234.5].map(numberFormatData)).toEqual([
    '0',
    '0',
    '0',
    '0',
    '12.35%',
    '1234.5',
  ])
  // Missing reads "-" here while a real 0 stays "0"; numberFormatData above gives "0" for both.
  expect([1234567, '1234.5', undefined, 0, '12.35%'].map(exact)).toEqual(['1,234,567', '1,234.5', '-', '0', '12.35%'])
  // Number() in toPercent drops closing zeros: 0.5 becomes "50.00", then 50.
  expect([0.12345, 0.5, 1, undefined].map(toPercent)).toEqual(['12.35%', '50%', '100%', '0%'])
  expect(readLabels([{ 一: '85.5%' }, { 二: 90 }])).toEqual([
    { name: '一', value: 85.5 },
    { name: '二', value: 90 },
  ])
})

const legendOf = (option: ReturnType<typeof getPieOption>) =>
  option.legend as { data: string[]; formatter: (name: string) => string }
test('pies: shares of all, also for names without a slice; each chart has options of its own', () => {
  // The total is 4, so n0 has 1/4 and n2 has 2/4; n9 has no slice and must read 0 instead of
  // failing.
  const data = [1, 1, 2].map((value, n) => ({ name: `n${n}`, value }))
  const legend = legendOf(getPieOption({ data, legend: ['n0', 'n2', 'n9'] }))
  expect(legend.data.map(legend.formatter).map((text) => text.replace('\u00a0', ' '))).toEqual([
    'n0  25.00 %',
    'n2  50.00 %',
    'n9  0 %',
  ])
  // With a total of 0 the share must not become 0/0.
  expect(legendOf(getPieOption({ data: [{ name: 'n0', value: 0 }] })).formatter('n0')).toBe('n0  0\u00a0%')
  expect(getPieOption({ data })).not.toBe(getPieOption({ data }))
})

test('from the service come figures and names, not how a chart behaves; screen readers hear them', () => {
  const sent = {
    legend: ['人数'],
    xAxis: ['一月'],
    series: { type: 'bar' as const, name: '人数', data: [7], tooltip: { formatter: '<img>' } },
  }
  const option = joinOption(sent, ['red'])
  expect(JSON.stringify(option)).not.toContain('<img>')
  expect(option.series).toMatchObject([{ itemStyle: { color: 'red' }, data: [7] }])
  expect(wordsOf(option)).toBe('人数: 一月 7')
  expect(joinOption(undefined).series).toEqual([])
  // Legend and axis may also come in the chart's own form; the words must be the same.
  expect(wordsOf(joinOption({ ...sent, legend: { data: ['人数'] }, xAxis: [{ data: ['一月'] }] }))).toBe('人数: 一月 7')
  // With 16 labels only half show at once: numbers start at the newest end, names of departments
  // at the first.
  const zoomOf = (xAxis: string[]) => getOption({ xAxis, series: [] }).dataZoom
  expect(zoomOf(Array.from({ length: 16 }, (_, n) => String(n)))).toMatchObject([{ start: 50, end: 100 }])
  expect(zoomOf(Array.from({ length: 16 }, (_, n) => `部门${n}`))).toMatchObject([{ start: 0, end: 50 }])
})

test('names of bars all stand there, of days some may be left out; what is missing spoils no chart', () => {
  const look = (xAxis: string[]) => (getOption({ xAxis, series: [] }).xAxis as { axisLabel: object }).axisLabel
  expect(look(['生产', '质量', '研发', '销售'])).toMatchObject({ interval: 0 })
  expect(look(['12-1', '12-2', '12-3', '12-4'])).toMatchObject({ hideOverlap: true })
  expect(joinOption(null).series).toEqual([])
  const holes = [null] as unknown as string[]
  expect(joinOption({ legend: holes, xAxis: holes, series: { type: 'bar', data: [null] } }).legend).toMatchObject({
    show: false,
  })
  const pie = legendOf(getPieOption({ data: [{}] as { name: string; value: number }[] }))
  expect(pie.data).toEqual(['-'])
  // However long its name is, a point tells its figures.
  const told = pointTip.formatter({ name: '车间{安全}'.repeat(20), value: [21.23, 4900] })
  // The name is wide, so it is cut to 17 characters plus "...", which makes the 20 allowed here.
  expect(told).toMatch(/^.{1,20}\n21\.23 \/ 4,900$/)
  expect(told).not.toMatch(/[{}|]/)
})

// An extraParam wins over aliasKey even when its key has no text: the title is then empty.
test.each([
  [{ name: 'a', aliasKey: 'mrl.x' }, 'mrl.x'],
  [{ name: 'a', aliasKey: 'mrl.x', extraParam: { name: '登录' } }, '登录'],
  [{ name: 'a', aliasKey: 'mrl.x', extraParam: { nameKey: 'mrl.none' } }, ''],
])('the title of %j', (item, title) => expect(titleOf(item)).toBe(title))
