/*
 * Checks what a field of a data object becomes as a component, and which value a sub-form
 * declares. Fields and component records are given as JSON text, so reading them is tested on the
 * way.
 */
import { expect, test } from 'vitest'
import type { ComponentRecord, DataField } from './dataField.types'
import { fieldToComponent } from './fieldToComponent'
import { formValueShape } from './formValueShape'

const components: ComponentRecord[] = [
  'input',
  'uploadimg',
  'uploadfile',
  'personnel',
  'object-selection',
  'quill-editor',
].map((compName) => ({ compName, type: 'form', compAttr: '{"uid":"old","layoutMode":"vertical"}' }))
/**
 * Both settings and rules go in as text, the way a DataField may hold them.
 */
const field = (dataType: string, attrVals: object, rules: object[] = []): DataField => ({
  code: 'c1',
  label: '字段',
  dataType,
  attrVals: JSON.stringify(attrVals),
  rules: JSON.stringify(rules),
})
const attrOf = (...args: Parameters<typeof field>) => fieldToComponent(field(...args), components)?.compAttr

test('a field of a data object becomes the component that edits it', () => {
  const required = [{ type: 'REQUIRED', value: 1, message: '要填', messageI18n: 'k' }]
  expect(attrOf('SHORT_TEXT', {}, required)).toMatchObject({ layoutMode: 'vertical', required: 1, label: '字段' })
  // One picture gives type 0, two give type 1.
  expect([1, 2].map((picNum) => attrOf('PICTURE', { picNum })?.type)).toEqual([0, 1])
  expect(attrOf('FILE', { fileNum: 3, pic: { fileFormat: ['JPG', 'PJPEG', 'JFIF'] } })).toMatchObject({
    fileNum: 3,
    fileFormat: { pic: { fileFormat: ['JPG'] } },
  })
  const people = (associatedType: string) => attrOf('ASSOCIATION', { template: 'MEMBER', associatedType })
  expect([people('ONE_TO_ONE'), people('ONE_TO_MANY')].map((attr) => [attr?.maxCount, attr?.limitCount])).toEqual([
    [500, 1],
    [10, 10],
  ])
  // REQUIRED_ERROR keeps the fixed text, while the rule's own message stands in the translation.
  expect(attrOf('ASSOCIATION', { template: 'EXT' }, required)).toMatchObject({
    REQUIRED_ERROR: '字段未填写',
    REQUIRED_ERRORI18n: { zhCn: '要填', i18nKey: 'k' },
    selectModeLock: true,
  })
  // There is no MAX_LENGTH rule, so textCount stays at its default; the minimum '5' becomes a
  // number.
  expect(attrOf('RICH_TEXT', {}, [{ type: 'MIN_LENGTH', value: '5', message: '太短' }])).toMatchObject({
    textCount: 200,
    textCountMin: 5,
    MIN_ERROR: '太短',
  })
  // No kind of component edits statistics.
  expect(attrOf('STATISTICS', {})).toBeUndefined()
})

test('a sub-form that stands as a table declares its rows and sums', () => {
  const shape = formValueShape(
    {
      renderMode: 'table',
      showFields: [field('SHORT_TEXT', {}), field('STATISTICS', {})],
      statisticList: [{ statisticName: '金额', code: 's1', dataType: 'DECIMAL' }],
    },
    components,
  )
  // The rows come first, then one entry for each sum.
  expect(shape.map(({ label }) => label)).toEqual(['数据表', '汇总-金额'])
  // The statistics field has no component and drops out of the row, which ends with the id that
  // each row gets.
  expect(shape[0]!.children![0]!.children!.map(({ code }) => code)).toEqual(['c1', 'customId'])
})
