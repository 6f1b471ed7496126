/*
 * Builds the four pages of one leave process: the list, the request form, the request as text, and
 * the page for one row of the handover table. The form and the text page draw on the same field
 * definitions, which the latter copies into a read-only state and extends with the decision. The
 * list opens a request by passing the row's id as formId; a task passes taskInstId instead, from
 * which an event fetches formId. Conditions, events and row mappings refer to fields by uid, so a
 * changed uid must be changed in each of them.
 */
import type { ConditionGroup, EventBinding, PageAction, PageComponent, ParamConfigItem } from '@/contracts/lowCode'
import { button, page, text } from '../build'
import { bound, container, countDays, FORM, inForm, inRow, stepButton } from '../form'
import { LEAVE } from '../leaveIds'
import { choices, listApi } from '../lists'
import type { SamplePage } from '../lowCode.site'

/**
 * The form, the text page and the list all show kinds from this one array, so a code has the same
 * label in each. The order matters, because the codes below are picked by position.
 */
const KINDS = choices(['年假 | Annual leave', '病假 | Sick leave', '事假 | Private matter', '调休 | Day in lieu'])
/**
 * Skips the first code and names the next three. If a kind were put in front of sick leave, SICK
 * would take that kind's code, and the sick note would appear for the wrong choice.
 */
const [, SICK, PRIVATE, IN_LIEU] = KINDS.map(({ code }) => code)
/**
 * The text page refers to these by code, as '2,3', and not through named constants, so a change in
 * order or number here has to be carried over to that condition.
 */
const STATES = choices(['审批中 | Waiting', '已同意 | Approved', '已驳回 | Rejected'])

/**
 * Spread into each date field and into the list's date range, so that all of them use the same
 * format. The spread is shallow: attrVals is one shared object and must not be changed in place.
 */
const day = { dataType: 'DATE', attrVals: { format: 'YEAR_MONTH_DAY' } }

/** Holds while the field stands so. */
const when = (uid: string, dataOperator: string, rightValue?: unknown): ConditionGroup => ({
  operator: 'and',
  items: [{ leftField: inForm(uid), dataOperator, rightValue }],
})
/**
 * Gives attributes to spread into a component, not a whole one. It sets operator, so it has to
 * come after any other operator in the same object, or that one wins. With 'notNull' the right
 * value is left out.
 */
const shownWhen = (...condition: Parameters<typeof when>) => ({
  operator: 'dynamicShow',
  dynamicShowRules: when(...condition),
})
/**
 * Unlike a plain required: 1, the duty to fill in the field hangs on the condition. With
 * 'days0001', 'gt' and 2, a leave of 2 days asks for nothing, while 2.5 days makes the field
 * required.
 */
const requiredWhen = (...condition: Parameters<typeof when>) => ({ required: 2, conditions: when(...condition) })

/**
 * A table inside the form whose rows are edited on the page LEAVE.row. Each entry of
 * subPageConfig.fields pairs a column code with the uid of the field on that page, as 'hours' with
 * 'hour0001', so a new column needs an entry in showFields, a pair here and a field there. This
 * object is shared by the form and the text page, which is harmless as long as it is copied before
 * a change, as asRead does.
 */
const handover: PageComponent = {
  compName: 'sub-form-component',
  type: 'form',
  compAttr: {
    uid: 'hand0001',
    operator: 'show',
    editType: 'edit',
    showLabel: true,
    label: '工作交接 | Handover',
    renderMode: 'table',
    fieldCode: 'handover',
    maxCount: 10,
    showFields: [
      {
        code: 'what',
        label: '事项 | Work',
        dataType: 'SHORT_TEXT',
        attrVals: {},
        required: 1,
        colWidth: 110,
        lineWrap: 1,
      },
      {
        code: 'colleague',
        label: '接手人 | Goes to',
        dataType: 'ASSOCIATION',
        attrVals: { associatedType: 'ONE_TO_ONE', template: 'MEMBER' },
        required: 1,
      },
      { code: 'hours', label: '工时 | Hours', dataType: 'DECIMAL', attrVals: { precision: 1 } },
    ],
    statisticList: [
      {
        code: 'hours',
        showField: 'hours',
        dataType: 'DECIMAL',
        attrVals: { precision: 1 },
        nameI18n: { zhCn: '共 | Sum' },
        unitI18n: { zhCn: '小时 | h' },
      },
    ],
    subPageConfig: {
      targetPage: { id: LEAVE.row },
      fields: [inRow('what', 'what0001'), inRow('colleague', 'whom0001', 'detail', 'id'), inRow('hours', 'hour0001')],
    },
  },
}

/**
 * Returns new field objects on each call, since readFields changes one of them in place and the
 * form must not see that; handover alone is the same object each time. The form takes
 * Object.values, so the order of the keys is the order on the page. The last day may not lie
 * before the first, as its range starts at from0001. The sick note has two separate conditions: it
 * is shown for sick leave, and required above 2 days.
 */
const makeFields = () => ({
  kind: bound('radio', 'kind0001', 'kind', '请假类型 | Kind of leave', {
    dataType: 'RADIO',
    required: true,
    attrVals: { options: KINDS },
  }),
  from: bound('datetime', 'from0001', 'from', '开始日期 | First day', { ...day, required: true, events: [countDays] }),
  to: bound('datetime', 'till0001', 'to', '结束日期 | Last day', {
    ...day,
    required: true,
    events: [countDays],
    attr: {
      dateRange: { dateType: 'custom', startDate: { valueType: 'dynamic', dynamicDate: inForm('from0001') } },
    },
  }),
  days: bound('number', 'days0001', 'days', '天数 | Days', {
    dataType: 'DECIMAL',
    required: true,
    attrVals: { precision: 1 },
    rules: [
      { type: 'MIN_VALUE', value: 0.5, message: '至少请半天假 | Half a day at least' },
      {
        type: 'MAX_VALUE',
        value: 15,
        message: '超过 15 天请联系人事 | For more than 15 days, please ask the staff office',
      },
    ],
    attr: {
      help: { type: 'bottom', text: '按起止日期计算，半天假可改为 0.5 | Counted from the dates; half a day is 0.5' },
    },
  }),
  worked: bound('datetime', 'work0001', 'worked', '加班日期 | Worked on', {
    ...day,
    attr: { ...shownWhen('kind0001', 'eq', IN_LIEU), required: 1 },
  }),
  reason: bound('text_area', 'why00001', 'reason', '请假事由 | Reason', {
    dataType: 'LONG_TEXT',
    rules: [{ type: 'MAX_LENGTH', value: 200, message: '最多 200 字 | 200 characters at most' }],
    attr: {
      ...requiredWhen('kind0001', 'eq', PRIVATE),
      requiredMessage: '事假请写明事由 | Please say what it is about',
    },
  }),
  note: bound('uploadfile', 'note0001', 'note', '病假证明 | Sick note', {
    dataType: 'FILE',
    attr: {
      ...shownWhen('kind0001', 'eq', SICK),
      ...requiredWhen('days0001', 'gt', 2),
      requiredMessage: '超过两天的病假请附上证明 | More than two days of sick leave need a note',
      fileNum: 3,
      fileFormat: {
        doc: { fileFormat: ['PDF'], fileSize: 10_240 },
        pic: { fileFormat: ['JPG', 'JPEG', 'PNG'], fileSize: 10_240 },
      },
      definedSaaSData: [{ code: 'detail' }, { code: 'ids' }],
    },
  }),
  handover,
})

/**
 * Copies the component and its attributes, so the original stays editable. Conditions such as
 * dynamicShow survive, as they lie in compAttr, but parts outside the three named here, such as an
 * actionModel, are dropped. The help text goes because it explains how to fill in the field.
 */
const asRead = (component: PageComponent): PageComponent => ({
  compName: component.compName,
  type: component.type,
  compAttr: { ...component.compAttr, editType: 'showText', help: undefined },
})
/**
 * Gives each child a column of its own: two fields a and b become [[a], [b]]. The ratio 1:1 is
 * fixed, so it fits exactly two children. They are turned into text here, and callers pass them in
 * as they are.
 */
const beside = (uid: string, ...children: PageComponent[]) =>
  container(
    'layout',
    uid,
    children.map((child) => [asRead(child)]),
    { typeVal: '1:1' },
  )
/** As those read it who decide, and whoever has asked. */
function readFields(): PageComponent[] {
  // A fresh set, apart from the one that the form page uses; the shared handover table is taken
  // from the constant instead.
  const { kind, from, to, days, worked, reason, note } = makeFields()
  // The field tests its own value, so the decision appears once the state is 2 or 3 and stays
  // hidden for any other code.
  const state = bound('radio', 'stat0001', 'state', '审批结果 | Decision', {
    dataType: 'RADIO',
    attrVals: { options: STATES },
    attr: shownWhen('stat0001', 'in', '2,3'),
  })
  const advice = bound('input', 'advi0001', 'advice', '审批意见 | Comment', { attr: shownWhen('advi0001', 'notNull') })
  // Adds the condition to the reason's own attributes, so that an empty reason leaves no bare
  // label. It has to happen before asRead makes its copy below.
  Object.assign(reason.compAttr, shownWhen('why00001', 'notNull'))
  // The decision and comment come first, then who asked, then the request itself. Fields outside
  // the columns pass through asRead here, while those within them get it from beside, so none
  // stays editable.
  return [
    ...[state, advice, bound('input', 'whos0001', 'applicant', '申请人 | Asked by')].map(asRead),
    beside('cols0001', kind, days),
    beside('cols0002', from, to),
    ...[worked, reason, note, handover].map(asRead),
  ]
}
/**
 * Attributes given by the caller come last and win over the defaults. The request form adds saving
 * this way; the text page passes nothing and so has no save button.
 */
const form = (children: PageComponent[], attr: object = {}) =>
  container('form-component', FORM, [children], { dataObjectCode: 'leave-request', ...attr })

/**
 * What is passed in more lands inside targetPage, next to the id: paramConfig for the detail page,
 * returnActions for the form. A key repeated there would replace id or type.
 */
const open = (id: string, more: object = {}): PageAction => ({
  type: 'setSystemAction',
  subType: 'jumpPage',
  params: { jumpWay: 2, targetPage: { id, type: 1, ...more } },
})
/**
 * The code says where the value goes, the right value where it comes from. So given([1, 'formId'],
 * ['data', 'id']) puts data.id of an answer into the page parameter formId.
 */
const given = (code: ParamConfigItem['code'], rightValue: ParamConfigItem['rightValue']): ParamConfigItem => ({
  code,
  dataType: 'SHORT_TEXT',
  assignType: 2,
  rightValue,
})

/** How many days of annual leave the member has left. */
const daysLeft: EventBinding = {
  eventType: 'created',
  actions: [
    {
      type: 'setInterface',
      interfaceInfo: { reqUri: '/demo/leave-left', reqMethod: 'GET', type: 3 },
      outputParams: [given([2, 'left0001'], ['data'])],
    },
  ],
}
/** A task names itself; the request that it is about is looked up. */
const ofTask: EventBinding = {
  eventType: 'beforeCreated',
  actions: [
    {
      conditionGroup: { items: [{ dataOperator: 'notNull', leftField: [1, 'taskInstId'] }] },
      actions: [
        {
          type: 'setInterface',
          interfaceInfo: { reqUri: '/demo/leave-of-task/{taskInstId}', reqMethod: 'GET', type: 3 },
          inputParams: { params: [given('taskInstId', [1, 'taskInstId'])] },
          outputParams: [given([1, 'formId'], ['data', 'id'])],
        },
      ],
    },
  ],
}

/** Leave, as a company might build it: members ask for it, their supervisor decides, and the list says what became of it. */
const leave: SamplePage = () => [
  page(
    LEAVE.list,
    '请假 | Leave',
    [
      container('top-docked-container', 'dock0001', [[text('left0001', '')]]),
      {
        compName: 'activity-list',
        type: 'form',
        compAttr: {
          uid: 'list0001',
          operator: 'show',
          dataSource: 'dataObject',
          interfaceInfo: listApi('leave-request'),
          showPagination: 1,
          paginationType: 2,
          pageSize: 10,
          textView: {
            titleConfig: [
              { code: 'kind', type: 'TEXT', dataType: 'RADIO', attrVals: { options: KINDS } },
              { code: 'length', type: 'TEXT' },
            ],
            extConfig: [{ key: 'dates', value: [{ code: 'from', endCode: 'to', type: 'DATE_RANGE', ...day }] }],
            status: {
              code: 'state',
              type: 'STATE',
              statusStyle: 'status5',
              color: '#1890FF',
              dataType: 'RADIO',
              attrVals: { options: STATES },
            },
          },
        },
        actionModel: {
          actionData: [
            { eventType: 'click', actions: [open(LEAVE.detail, { paramConfig: [given('formId', [5, 'id'])] })] },
          ],
        },
      },
      container('bottom-docked-container', 'dock0002', [
        [
          button('new00001', '我要请假 | Ask for leave', [
            open(LEAVE.form, { returnActions: [{ type: 'setView', target: 'list0001', value: 'refresh' }] }),
          ]),
        ],
      ]),
    ],
    { pageEvents: [daysLeft] },
  ),
  page(
    LEAVE.form,
    '请假申请 | Leave request',
    [form(Object.values(makeFields()), { enableBuildinTableDataAction: true, functionList: [stepButton('save')] })],
    { params: ['formId'], permissionsInfo: { leave: [2] } },
  ),
  page(LEAVE.detail, '请假申请 | Leave request', [form(readFields())], {
    params: ['formId', 'taskInstId'],
    permissionsInfo: { leave: [1] },
    pageEvents: [ofTask],
  }),
  page(LEAVE.row, '工作交接 | Handover', [
    container(
      'form-component',
      FORM,
      [
        [
          bound('input', 'what0001', 'what', '事项 | Work', { required: true }),
          bound('personnel', 'whom0001', 'colleague', '接手人 | Goes to', {
            required: true,
            attr: { associatedType: 'ONE_TO_ONE' },
          }),
          bound('number', 'hour0001', 'hours', '工时 | Hours', { dataType: 'DECIMAL', attrVals: { precision: 1 } }),
        ],
      ],
      { dataObjectCode: 'handover' },
    ),
  ]),
]
/**
 * On the list page the text left0001 starts without content and is filled by daysLeft from the
 * answer's data. Asking for leave opens the form with a return action that refreshes list0001, so
 * a new request shows up on the way back. A request opened from the list carries formId but no
 * taskInstId, and so ofTask makes no request there.
 */
export default leave
