/*
 * Shows three ways in which a page fills its own components: from another page, by a formula and
 * by custom code. The first button opens the page with the id makeId('lowCodeRoom', 1), gives it a
 * building and takes roomName back into room0001, which is disabled for typing. The second
 * computes a price from two fields into sum00001. The third hands the chosen room to a function in
 * pageActions, which writes a sentence into note0001.
 */
import { makeId } from '~/local/site/types'
import { button, field, page, text } from '../build'
import type { SamplePage } from '../lowCode.site'

/** A room for a course: chosen on a page over this one, its price computed here. */
const room: SamplePage = () =>
  page(
    makeId('lowCodeRoom', 0),
    '借用教室 | Book a room',
    [
      field('input', 'room0001', '教室 | Room', { editType: 'disabled' }),
      button(
        'pick0001',
        '选择教室 | Choose a room',
        [
          {
            type: 'setSystemAction',
            subType: 'jumpPage',
            params: {
              jumpWay: 1,
              targetPage: {
                id: makeId('lowCodeRoom', 1),
                type: 1,
                paramConfig: [{ code: 'building', dataType: 'SHORT_TEXT', assignType: 1, rightValue: '培训楼' }],
                returnConfig: [
                  { code: [2, 'room0001'], dataType: 'SHORT_TEXT', assignType: 2, rightValue: ['roomName'] },
                ],
                returnActions: [
                  { type: 'warningTip', params: { type: 'success', content: '教室已选定 | Room chosen' } },
                ],
                userReturnActions: [
                  { type: 'warningTip', params: { type: 'info', content: '没有改动 | Nothing changed' } },
                ],
              },
              jumpPopConfig: { titleWay: 2, title: '选择教室 | Choose a room', style: 'bottom' },
            },
          },
        ],
        { type: 'contracted' },
      ),
      field('input', 'days0001', '天数 | Days'),
      field('input', 'cost0001', '每天费用 | Price a day'),
      text('sum00001', ''),
      button('sum00002', '计算费用 | Work out the price', [
        {
          type: 'setCalculate',
          params: {
            target: [2, 'sum00001'],
            calculate: {
              calculateMode: 'front',
              formula: 'Concat("合计 ", day-count * cost, " 元")',
              refrenceVars: [
                { dataName: 'day-count', dataType: 'INTEGER', code: [2, 'days0001'] },
                { dataName: 'cost', dataType: 'INTEGER', code: [2, 'cost0001'] },
              ],
            },
          },
        },
      ]),
      button('note0002', '写明用途 | Say what for', [
        {
          type: 'setCustomCode',
          actionFunc: 'describe',
          params: JSON.stringify([
            { code: 'room', dataType: 'SHORT_TEXT', assignType: 2, rightValue: [2, 'room0001'] },
          ]),
        },
      ]),
      text('note0001', ''),
    ],
    {
      pageActions: `
        function describe(room, superVar) {
          superVar.setDataValue.saasData('note0001', superVar.getDataValue.system('fullName') + '借用' + room)
        }`,
    },
  )
/**
 * The names in refrenceVars must match those in the formula, where day-count is one name and no
 * subtraction: 3 days at 200 give "合计 600 元". In the same way actionFunc must name a function in
 * pageActions. Its params are a JSON string, and the one entry there arrives as room, ahead of
 * superVar.
 */
export default room
