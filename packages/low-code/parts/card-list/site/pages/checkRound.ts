/*
 * Builds a page whose card list loads nothing itself: with neither `openInterfaceBind` nor a
 * `mainCode`, it shows the rows that the fetch button writes into its `data`. Ticking cards,
 * singly or through the button for all, updates the list's `selectedDataLength`, which the `count`
 * action then reads to write the text at the top.
 */
import { makeId } from '~/local/site/types'
import { button, page, text } from '../../../../site/build'
import { shown } from '../../../../site/lists'
import type { SamplePage } from '../../../../site/lowCode.site'

const LIST = 'list0001'
/** Counts what is ticked. */
const count = {
  type: 'setCalculate',
  params: {
    target: [2, 'text0001'],
    calculate: {
      calculateMode: 'front',
      formula: '"已选 " + count + " 台"',
      refrenceVars: [{ dataName: 'count', dataType: 'INTEGER', code: [2, LIST, 'selectedDataLength'] }],
    },
  },
}
/**
 * Gives each event type a binding with the same `count` action. Ticking and unticking raise
 * different events, so with only `cardMultiSelected` the text would keep its old number after a
 * card is unticked.
 */
const on = (...eventTypes: string[]) => eventTypes.map((eventType) => ({ eventType, actions: [count] }))
/**
 * `attr` is spread last and so can override the defaults. For a list inside a card, `uid` is also
 * the record's field that holds its rows, as with `points`.
 */
const cards = (uid: string, template: ReturnType<typeof shown>[], attr: object = {}) => ({
  compName: 'card-list',
  type: 'layout',
  compAttr: { uid, operator: 'show', childList: [template], typeVal: '1', paginationType: 3, ...attr },
})

/** Records that the page itself puts into a list of cards, each with a list of its own; they are ticked for a round. */
const checkRound: SamplePage = () =>
  page(makeId('lowCodeDevices', 4), '点检路线 | Round of checks', [
    text('text0001', '先取设备，再勾选 | Fetch the devices, then tick them'),
    button('load0001', '取设备 | Fetch', [
      {
        type: 'setInterface',
        interfaceInfo: { reqUri: '/demo/device/round', reqMethod: 'GET', type: 3 },
        outputParams: [{ code: [2, LIST, 'data'], dataType: 'ARRAY', assignType: 2, rightValue: ['datas'] }],
      },
    ]),
    button('all00001', '全部勾选 | Tick all', [{ type: 'setView', target: LIST, value: 'checkAll' }, count]),
    {
      ...cards(
        LIST,
        [
          shown('name'),
          cards('points', [shown('point')], { colLength: 2 }),
          button('skip0001', '跳过 | Skip', [{ type: 'setView', target: 'points', value: 'hide' }]),
        ],
        {
          isOpenCheckMode: true,
          checkType: 'multiple',
          showSerialNumber: 1,
        },
      ),
      actionModel: { actionData: on('cardMultiSelected', 'cardMultiCancelSelected') },
    },
  ])
export default checkRound
