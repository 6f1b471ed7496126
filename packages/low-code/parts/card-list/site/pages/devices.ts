/*
 * Builds a page with one card list that loads its own records, 20 at a time, with further ones
 * added at the bottom. `fieldList` ties the record's fields to the components in the card template
 * by uid, while the filters and sort options name the fields by their codes. Swiping a card offers
 * two actions on its record; only scrapping asks for confirmation first.
 */
import { makeId } from '~/local/site/types'
import { page } from '../../../../site/build'
import { choices, listApi, sendRecord, shown } from '../../../../site/lists'
import { HALLS, STATES } from '../../../../site/devices'
import type { SamplePage } from '../../../../site/lowCode.site'

/**
 * Names the list both in its own attributes and in the `sendRecord` actions of the swipe buttons,
 * so the two must stay the same.
 */
const LIST = 'list0001'
/**
 * Shared by the card and the filter, so both work with the same options. `fieldList` spreads it
 * into a new object to add `rightValue`, which leaves this one unchanged: a row's `state` is
 * copied to `stat0001` on the card, where the component with that uid shows it.
 */
const stateField = { code: 'state', dataType: 'RADIO', attrVals: { options: choices(STATES) } }
const hallField = { code: 'hall', dataType: 'RADIO', attrVals: { options: choices(HALLS) } }
/**
 * The card and the range filter take the same limits from here: no decimals and nothing below 0.
 */
const priceField = { code: 'price', dataType: 'DECIMAL', attrVals: { precision: 0, min: 0 } }
const boughtField = { code: 'bought', dataType: 'DATE', attrVals: { format: 'YEAR_MONTH_DAY' } }
/**
 * Without a third argument the condition is `eq`, as for name, state and hall. Price and purchase
 * date pass `between`, and they are the two fields that `listApi` is given with `[]`; a change to
 * one of these operators needs a look at that list as well.
 */
const filter = (fieldDetail: { code: string; dataType: string }, condition: string, operator = 'eq') => ({
  fieldDetail,
  condition,
  operator,
})

/** The device inventory: 2,000 records to search, filter and sort, each with buttons of its own. */
const devices: SamplePage = () =>
  page(makeId('lowCodeDevices', 0), '设备台账 | Devices', [
    {
      compName: 'card-list',
      type: 'layout',
      compAttr: {
        uid: LIST,
        operator: 'show',
        dataSource: 'dataObject',
        dataObjectConfig: { mainCode: 'device' },
        interfaceInfo: listApi('device', 'name', 'state', 'hall', 'price[]', 'bought[]', 'sort_price', 'sort_bought'),
        fieldList: [
          { code: 'name', rightValue: 'name0001', dataType: 'SHORT_TEXT', attrVals: {} },
          { code: 'number', rightValue: 'numb0001', dataType: 'SHORT_TEXT', attrVals: {} },
          { ...stateField, rightValue: 'stat0001' },
          { ...hallField, rightValue: 'hall0001' },
          { ...boughtField, rightValue: 'date0001' },
          { ...priceField, rightValue: 'cost0001' },
        ],
        typeVal: '1',
        childList: [
          [
            shown('name0001'),
            {
              compName: 'layout',
              type: 'layout',
              compAttr: {
                uid: 'cols0001',
                operator: 'show',
                typeVal: '1:1',
                childList: [
                  [shown('numb0001', '编号 | Number'), shown('hall0001', '位置 | Hall')],
                  [shown('stat0001', '状态 | State'), shown('cost0001', '原值（元） | Price (yuan)')],
                ],
              },
            },
          ],
        ],
        pageSize: 20,
        pageStyle: 2,
        colLength: 1,
        filterConfig: [
          filter({ code: 'name', dataType: 'SHORT_TEXT' }, '名称或编号 | Name or number'),
          filter(stateField, '状态 | State'),
          filter(hallField, '位置 | Hall'),
          filter(priceField, '原值 | Price', 'between'),
          filter(boughtField, '购置日期 | Bought', 'between'),
        ],
        sortConfig: [
          { key: 'price', label: '原值 | Price' },
          { key: 'bought', label: '购置日期 | Bought' },
        ],
        itemSwipeLeftOperatorConfig: [
          {
            id: 'check',
            label: '点检 | Check',
            bindingInfo: [
              { eventType: 'click', actions: [sendRecord('/demo/device/check', LIST, '已登记点检 | Check noted')] },
            ],
          },
          {
            id: 'remove',
            label: '报废 | Scrap',
            type: 'danger',
            required: true,
            requiredText: '报废后不再列入台账，确定报废吗？ | It will leave the inventory. Scrap it?',
            bindingInfo: [
              { eventType: 'click', actions: [sendRecord('/demo/device/remove', LIST, '已报废 | Scrapped')] },
            ],
          },
        ],
      },
    },
  ])
export default devices
