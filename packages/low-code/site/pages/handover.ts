/*
 * Builds a form in two steps: the facts of the leave, then a set of tabs on who takes over and how
 * to reach the member. Both steps lie in one child list, and the field codes gathered from the
 * components decide which step a field belongs to. When the page is opened with a taskInstId, an
 * event looks up the record first and stores its id as formId. The components are made once, when
 * the module loads, and shared by every call, so nothing may change them in place.
 */
import { makeId } from '~/local/site/types'
import { page, text } from '../build'
import { bound, container, countDays, inForm, inTab, stepButton } from '../form'
import type { SamplePage } from '../lowCode.site'

/**
 * Codes follow the position, counted from 1 and kept as strings: the labels Morning, Late and
 * Night shift get '1', '2' and '3'. A label put in the middle moves the codes of those behind it,
 * so saved records would then point at another choice.
 */
const options = (...labels: string[]) => labels.map((label, at) => ({ code: String(at + 1), label }))

/**
 * Fields of the first step, in the order in which they are shown. Both dates carry countDays,
 * since the number of days depends on either of them. The limits on days let 0.5 and 15 through
 * and stop 0 or 15.5. The last field, task0001, is hidden: the page event fills it from the
 * answer, so that the task's id is held in the form beside what the member types.
 */
const facts = [
  bound('input', 'numb0001', 'number', '单号 | Number', {
    dataType: 'AUTO_NUMBER',
    attrVals: { fieldPath: 'demo.leave.number' },
    attr: { editType: 'disabled' },
  }),
  bound('radio', 'kind0001', 'kind', '请假类型 | Kind', {
    dataType: 'RADIO',
    required: true,
    attrVals: {
      options: options('年假 | Annual leave', '病假 | Sick leave', '事假 | Private matter', '调休 | Day in lieu'),
    },
  }),
  bound('datetime', 'from0001', 'from', '开始日期 | From', {
    dataType: 'DATE',
    required: true,
    attrVals: { format: 'YEAR_MONTH_DAY' },
    events: [countDays],
  }),
  bound('datetime', 'till0001', 'to', '结束日期 | Until', {
    dataType: 'DATE',
    required: true,
    attrVals: { format: 'YEAR_MONTH_DAY' },
    events: [countDays],
  }),
  bound('number', 'days0001', 'days', '天数 | Days', {
    dataType: 'DECIMAL',
    attrVals: { precision: 1 },
    rules: [
      { type: 'MIN_VALUE', value: 0.5, message: '至少请半天假 | Half a day at least' },
      {
        type: 'MAX_VALUE',
        value: 15,
        message: '超过 15 天请联系人事 | For more than 15 days, please ask the staff office',
      },
    ],
  }),
  bound('text_area', 'why00001', 'reason', '请假事由 | Reason', {
    dataType: 'LONG_TEXT',
    required: true,
    rules: [
      { type: 'REQUIRED', value: 1, message: '请写明请假事由 | Please say why' },
      { type: 'MAX_LENGTH', value: 200, message: '最多 200 字 | 200 characters at most' },
    ],
  }),
  bound('input', 'task0001', 'taskInstId', '任务 | Task', { attr: { operator: 'hide' } }),
]

/** The record holds ids, joined by commas. */
const several = [{ code: 'detail' }, { code: 'ids' }]

/**
 * These keys join a field to its tab: inTab receives one, and tabOptions lists the same one with
 * its label. A field with a key that tabOptions lacks would belong to no listed tab.
 */
const HANDOVER = '1'
const CONTACT = '2'
/**
 * All fields lie in a single inner list, whatever their tab, and the key given to inTab tells them
 * apart. Some limits are written twice and must stay equal, such as the 9 files in both the rule
 * and fileNum. The phone pattern takes a 1, one digit from 3 to 9 and nine more digits, 1 + 1 + 9
 * = 11 in all; a number that starts with 12 fails. The doubled backslash is needed to leave a
 * single one in the string.
 */
const handoverTabs = container(
  'tabs',
  'tabs0001',
  [
    [
      inTab(
        HANDOVER,
        bound('select', 'mate0001', 'deputy', '交接班组 | Handed over to', {
          dataType: 'RADIO',
          required: true,
          attrVals: { options: options('早班 | Morning shift', '中班 | Late shift', '夜班 | Night shift') },
        }),
      ),
      inTab(
        HANDOVER,
        bound('checkbox', 'what0001', 'topics', '交接内容 | What is handed over', {
          dataType: 'CHECK',
          attrVals: {
            options: options('设备点检 | Machine checks', '未完工单 | Open orders', '安全巡查 | Safety rounds'),
            max: 2,
          },
        }),
      ),
      inTab(
        HANDOVER,
        bound('personnel', 'dept0001', 'standIn', '代理人 | Stand-in', { attr: { associatedType: 'ONE_TO_ONE' } }),
      ),
      inTab(
        HANDOVER,
        bound('uploadfile', 'file0001', 'files', '交接文件 | Files', {
          dataType: 'FILE',
          rules: [{ type: 'MAX_FILE_NUM_LIMIT', value: 9, message: '最多上传 9 个文件 | 9 files at most' }],
          attr: {
            fileNum: 9,
            fileFormat: {
              doc: {
                fileFormat: ['DOC', 'DOCX', 'PPT', 'PPTX', 'XLS', 'XLSX', 'PDF', 'TXT', 'EPUB'],
                fileSize: 51_200,
              },
              pic: { fileFormat: ['JPG', 'JPEG', 'PNG'], fileSize: 10_240 },
              audioVideo: { fileFormat: ['MP3', 'MP4'], fileSize: 512_000 },
              zip: { fileFormat: ['ZIP', 'RAR'], fileSize: 512_000 },
            },
            definedSaaSData: several,
          },
        }),
      ),
      inTab(
        HANDOVER,
        bound('uploadimg', 'site0001', 'sitePictures', '现场照片 | Pictures', {
          dataType: 'PICTURE',
          attr: { type: 1, fileNum: 3, fileSize: 10_240, ext: ['jpg', 'jpeg', 'png'], definedSaaSData: several },
        }),
      ),
      inTab(HANDOVER, bound('quill-editor', 'note0001', 'note', '交接说明 | Notes', { dataType: 'RICH_TEXT' })),
      inTab(
        HANDOVER,
        bound('progress', 'done0001', 'done', '交接进度 | Done', { dataType: 'DECIMAL', attr: { percent: 0.29 } }),
      ),
      inTab(
        CONTACT,
        bound('input', 'tele0001', 'phone', '联系电话 | Phone', {
          required: true,
          rules: [
            { type: 'REGEXP', value: '^1[3-9]\\d{9}$', message: '请填写 11 位手机号 | A mobile number has 11 digits' },
          ],
        }),
      ),
      inTab(CONTACT, bound('position-selector', 'stay0001', 'stay', '休假所在地 | Where I stay')),
      inTab(
        CONTACT,
        bound('uploadimg', 'card0001', 'card', '紧急联系卡 | Emergency card', {
          dataType: 'PICTURE',
          attr: {
            type: 0,
            fileNum: 1,
            ext: ['jpg', 'jpeg', 'png'],
            openCropper: true,
            cropperRadioType: 'fixed',
            fixedCropperRadio: '3:2',
          },
        }),
      ),
      inTab(
        CONTACT,
        bound('uploadfile', 'sign0001', 'signature', '本人签名 | Signature', {
          dataType: 'FILE',
          attr: { fileNum: 1, signSwitch: true, definedSaaSData: several },
        }),
      ),
      inTab(
        CONTACT,
        bound('timeselect', 'time0001', 'callAt', '方便联系的时间 | Best time to call', {
          dataType: 'TIME',
          attrVals: { format: 'HOUR_MINUTE' },
        }),
      ),
      inTab(
        CONTACT,
        bound('switch', 'urge0001', 'urgent', '紧急情况可来电 | May be called in an emergency', {
          dataType: 'LOGICAL',
        }),
      ),
    ],
  ],
  {
    tabOptions: [
      { key: HANDOVER, label: '工作交接 | Handover' },
      { key: CONTACT, label: '联系方式 | Contact' },
    ],
    defaultTabKey: HANDOVER,
  },
)

/**
 * Reads the codes off the components themselves, so a field added to facts or to the tabs joins
 * its step without a second list to keep. For facts the result starts with 'number', 'kind',
 * 'from'. Each component needs a fieldDetail, or the read throws; that is why the tabs container
 * is not passed in itself, but its childList, flattened by one level from [[a, b]] to [a, b].
 */
const codesOf = (list: ReturnType<typeof bound>[]) => list.map(({ compAttr }) => String(compAttr.fieldDetail.code))

/** A form in two steps with fields of all kinds; a task opens it, and finds its record again. */
const handover: SamplePage = () =>
  page(
    makeId('lowCodeLeave', 0),
    '休假交接 | Handover before leave',
    [
      container('top-docked-container', 'dock0001', [
        [text('left0001', '今年还有 8 天年假 | 8 days of annual leave are left')],
      ]),
      {
        compName: 'form-component',
        type: 'layout',
        compAttr: {
          uid: 'form0001',
          operator: 'show',
          dataObjectCode: 'leave',
          enableBuildinTableDataAction: true,
          enableStepMode: true,
          currentTabKey: 'facts',
          typeVal: '1',
          childList: [[...facts, handoverTabs]],
          tabOptions: [
            {
              key: 'facts',
              label: '请假信息 | The leave',
              fieldCodes: codesOf(facts),
              functionList: [stepButton('up-step'), stepButton('down-step')],
            },
            {
              key: 'handover',
              label: '交接安排 | The handover',
              fieldCodes: codesOf(handoverTabs.compAttr.childList!.flat()),
              functionList: [stepButton('up-step'), stepButton('save')],
            },
          ],
        },
      },
    ],
    {
      params: ['formId', 'taskInstId'],
      permissionsInfo: { leave: [2] },
      pageEvents: [
        {
          eventType: 'beforeCreated',
          actions: [
            {
              conditionGroup: { items: [{ dataOperator: 'notNull', leftField: [1, 'taskInstId'] }] },
              actions: [
                {
                  type: 'setInterface',
                  interfaceInfo: { reqUri: '/demo/handover-of-task/{taskInstId}', reqMethod: 'GET', type: 3 },
                  inputParams: {
                    params: [
                      { code: 'taskInstId', dataType: 'SHORT_TEXT', assignType: 2, rightValue: [1, 'taskInstId'] },
                    ],
                  },
                  outputParams: [
                    { code: [1, 'formId'], dataType: 'SHORT_TEXT', assignType: 2, rightValue: ['data', 'id'] },
                    {
                      code: inForm('task0001'),
                      dataType: 'SHORT_TEXT',
                      assignType: 2,
                      rightValue: ['data', 'taskInstId'],
                    },
                  ],
                },
              ],
            },
          ],
        },
      ],
    },
  )
/**
 * Opened without a task, the page skips the lookup, as its condition asks for a taskInstId that is
 * not null. With one, the request names the task in its address, and the answer goes to two
 * places: data.id into the page parameter formId, and data.taskInstId into the hidden field
 * task0001. The event is beforeCreated because the form needs formId to find its record. Saving is
 * offered on the second step alone, after both steps have been passed.
 */
export default handover
