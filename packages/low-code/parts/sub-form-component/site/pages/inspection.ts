/*
 * Builds two sample pages that belong together: an inspection order with a table of findings, and
 * the page on which one finding is filled in. The table's `subPageConfig` names the second page
 * and ties each column code to the uid of a field there, so a uid such as `what0001` must read the
 * same in both places. A column that is added, renamed or dropped therefore needs three changes:
 * in `showFields`, in the `inRow` list and on the row page. The team is a second sub-form, shown
 * as tags and without a page for its rows.
 */
import { makeId } from '~/local/site/types'
import { page } from '../../../../site/build'
import { bound, container, FORM, inRow, stepButton } from '../../../../site/form'
import { listApi } from '../../../../site/lists'
import type { SamplePage } from '../../../../site/lowCode.site'

const INSPECTION = makeId('lowCodeInspection', 0)
/**
 * Used twice, as the target of the table and as the id of the page built for it; if the two
 * differed, the table would point to a page that isn't among these.
 */
const ROW = makeId('lowCodeInspection', 1)

/**
 * Columns for one person or device go with `detail` and `id` in their `inRow` line, the column for
 * several departments with `ids`. Whoever changes the kind of an association should look at that
 * line too.
 */
const person = { associatedType: 'ONE_TO_ONE', template: 'MEMBER' }
const departments = { associatedType: 'ONE_TO_MANY', template: 'ORG' }
/**
 * Spread into one `attr` together with `devices` on the row page; the two share no key, so neither
 * overwrites the other.
 */
const device = { associatedType: 'ONE_TO_ONE', template: 'CUSTOM' }
/**
 * The table column takes this as its `objectSelectorConfig`, while the field on the row page has
 * it spread among its own settings. One constant keeps both choosing from the same list and
 * showing the same `name`. Devices already chosen are asked for by an array under
 * `query_id_custom`.
 */
const devices = {
  showField: 'name',
  modalTableConfig: {
    dataSource: 'dataObject',
    interfaceInfo: listApi('device', 'name'),
    searchInterfaceInfo: {
      reqUri: '/demo/device/by-ids',
      reqMethod: 'POST',
      type: 3,
      reqBody: [{ code: 'query_id_custom', dataType: 'ARRAY' }],
    },
  },
}
/**
 * `attrVals` stays a nested object, whereas `more` is spread beside `code` and comes last, so it
 * can replace what stands before it. For the cost, `{ precision: 2 }` ends up inside `attrVals`;
 * for the finding, `required` and `colWidth` stand at the top of the column.
 */
const column = (code: string, label: string, dataType: string, attrVals: object = {}, more: object = {}) => ({
  code,
  label,
  dataType,
  attrVals,
  ...more,
})
/**
 * For fields that hold several things, departments and files. The code `ids` is the one that the
 * `inRow` lines of `halls` and `files` name.
 */
const ids = { definedSaaSData: [{ code: 'detail' }, { code: 'ids' }] }
/**
 * The cast switches off the type check of the children, so the compiler won't notice a wrong
 * nesting: the outer list holds lists of components, and both pages here pass just one inner list.
 * The row page gives no `attr` and so has no save button of its own.
 */
const form = (dataObjectCode: string, childList: unknown[][], attr: object = {}) =>
  container('form-component', FORM, childList as never, { dataObjectCode, ...attr })

/** An order to inspect devices, with a row for each finding; and the page of such a row. */
const inspection: SamplePage = () => [
  page(
    INSPECTION,
    '设备巡检 | Inspection',
    [
      form(
        'inspection',
        [
          [
            bound('input', 'titl0001', 'title', '巡检单 | Inspection', { required: true }),
            bound('personnel', 'lead0001', 'leader', '负责人 | Led by', { attr: { associatedType: 'ONE_TO_ONE' } }),
            bound('apartment', 'dept0001', 'departments', '参加部门 | Departments', {
              attr: { associatedType: 'ONE_TO_MANY', ...ids },
            }),
            {
              compName: 'sub-form-component',
              type: 'form',
              compAttr: {
                uid: 'rows0001',
                operator: 'show',
                editType: 'edit',
                showLabel: true,
                label: '巡检项 | Findings',
                renderMode: 'table',
                fieldCode: 'findings',
                maxCount: 60,
                showFields: [
                  column('what', '问题 | Finding', 'SHORT_TEXT', {}, { required: 1, colWidth: 120 }),
                  column('device', '设备 | Device', 'ASSOCIATION', device, { objectSelectorConfig: devices }),
                  column('keeper', '责任人 | Keeper', 'ASSOCIATION', person),
                  column('halls', '部门 | Departments', 'ASSOCIATION', departments),
                  column('cost', '费用 | Cost', 'DECIMAL', { precision: 2 }),
                  column('due', '期限 | Due', 'DATE', { format: 'YEAR_MONTH_DAY' }),
                  column('photo', '照片 | Photo', 'PICTURE', { picNum: 1 }),
                  column('files', '附件 | Files', 'FILE'),
                ],
                statisticList: [
                  {
                    code: 'customLineCount',
                    dataType: 'INTEGER',
                    nameI18n: { zhCn: '合计 | Total' },
                    unitI18n: { zhCn: '条 | rows' },
                  },
                  {
                    code: 'costs',
                    showField: 'cost',
                    dataType: 'DECIMAL',
                    attrVals: { precision: 2 },
                    nameI18n: { zhCn: '共 | Sum' },
                    unitI18n: { zhCn: '元 | yuan' },
                  },
                ],
                subPageConfig: {
                  targetPage: { id: ROW },
                  fields: [
                    inRow('what', 'what0001'),
                    inRow('device', 'devi0001', 'detail', 'id'),
                    inRow('keeper', 'keep0001', 'detail', 'id'),
                    inRow('halls', 'hall0001', 'ids'),
                    inRow('cost', 'cost0001'),
                    inRow('due', 'due00001'),
                    inRow('photo', 'phot0001', 'detail', 'id'),
                    inRow('files', 'file0001', 'ids'),
                  ],
                },
              },
            },
            {
              compName: 'sub-form-component',
              type: 'form',
              compAttr: {
                uid: 'team0001',
                operator: 'show',
                editType: 'edit',
                showLabel: true,
                label: '参加人员 | Team',
                renderMode: 'tag',
                fieldCode: 'team',
                tagModeShowField: 'member',
                showFields: [column('member', '人员 | Member', 'ASSOCIATION', person)],
              },
            },
          ],
        ],
        { enableBuildinTableDataAction: true, functionList: [stepButton('save')] },
      ),
    ],
    { params: ['formId'], permissionsInfo: { inspection: [2] } },
  ),
  page(ROW, '巡检项 | Finding', [
    form('finding', [
      [
        bound('input', 'what0001', 'what', '问题 | Finding', { required: true }),
        bound('object-selection', 'devi0001', 'device', '设备 | Device', { attr: { ...device, ...devices } }),
        bound('personnel', 'keep0001', 'keeper', '责任人 | Keeper', { attr: { associatedType: 'ONE_TO_ONE' } }),
        bound('apartment', 'hall0001', 'halls', '部门 | Departments', {
          attr: { associatedType: 'ONE_TO_MANY', ...ids },
        }),
        bound('number', 'cost0001', 'cost', '费用 | Cost', { dataType: 'DECIMAL', attrVals: { precision: 2 } }),
        bound('datetime', 'due00001', 'due', '期限 | Due', {
          dataType: 'DATE',
          attrVals: { format: 'YEAR_MONTH_DAY' },
        }),
        bound('uploadimg', 'phot0001', 'photo', '照片 | Photo', { dataType: 'PICTURE', attrVals: { picNum: 1 } }),
        bound('uploadfile', 'file0001', 'files', '附件 | Files', { dataType: 'FILE', attr: ids }),
      ],
    ]),
  ]),
]
/**
 * A function, so each call builds the pages anew. Constants such as `person` and `devices` are
 * still shared by reference between the results, so they must not be changed in place.
 */
export default inspection
