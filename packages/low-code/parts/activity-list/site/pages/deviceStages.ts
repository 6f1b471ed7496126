/*
 * Builds two sample pages around the same list of devices: one clustered by stages, one by tabs.
 * Both go through one helper with common settings, and each adds its own clustering and paging. In
 * the first, learnByStage is a plain true, so grades decide which stages open. Its codes "course"
 * and "student" become the parameters query_course and query_student, which the grades' interface
 * is declared with.
 */
import { makeId } from '~/local/site/types'
import { page } from '../../../../site/build'
import { HALLS, STATES } from '../../../../site/devices'
import { choices, listApi } from '../../../../site/lists'
import type { SamplePage } from '../../../../site/lowCode.site'

/**
 * Both pages share this one object. The codes name fields of a device record, and state and hall
 * carry their options so that a stored code can be shown as a label.
 */
const look = {
  image: { imgSwitch: 1, imgCode: 'photo' },
  titleConfig: [{ code: 'name', type: 'TEXT' }],
  extConfig: [
    {
      key: 'facts',
      value: [
        { code: 'number', type: 'TEXT' },
        { code: 'hall', type: 'TEXT', dataType: 'RADIO', attrVals: { options: choices(HALLS) } },
      ],
    },
  ],
  status: {
    code: 'state',
    type: 'STATE',
    statusStyle: 'status5',
    color: '#1890FF',
    dataType: 'RADIO',
    attrVals: { options: choices(STATES) },
  },
}
/**
 * The page's own settings are spread last, so they add to the common ones and would replace any of
 * the same name.
 */
const list = (uid: string, attr: object) => ({
  compName: 'activity-list',
  type: 'form',
  compAttr: {
    uid,
    operator: 'show',
    dataSource: 'dataObject',
    interfaceInfo: listApi('device', 'name', 'state', 'stage', 'sort_price'),
    searchCriteria: [
      { id: 'name', queryCode: 'name', label: '名称或编号 | Name or number', fieldAttr: { dataType: 'SHORT_TEXT' } },
    ],
    showPagination: 1,
    pageSize: 10,
    textView: look,
    ...attr,
  },
})
/**
 * The code serves both as the tab's id and as the state it asks for. Codes are positions counted
 * from 1, so the first of STATES is asked for as "1".
 */
const stateTab = (code: string, label: string) => ({
  id: code,
  label,
  isCount: 1,
  searchCriteria: [{ code: 'state', operator: 'eq', rightType: 0, rightValue: code }],
})

/** Devices by the stages of their life, which open one after another; and in tabs, turned page by page. */
const deviceStages: SamplePage = () => [
  page(makeId('lowCodeDevices', 1), '设备投用进度 | Devices by stage', [
    list('stag0001', {
      sortConfig: [{ key: 'price', label: '原值 | Price' }],
      isDataClustering: 2,
      paginationType: 2,
      groupByStage: {
        interfaceInfo: listApi('device-stage'),
        gradeObjectCode: 'device-stage',
        stageNameFieldItem: { code: 'name' },
        stageNameCode: 'stage',
        learnByStage: true,
        stageGradeConfig: {
          interfaceInfo: listApi('device-grade', 'query_course', 'query_student'),
          businessFieldItem: { code: 'course' },
          studentFieldItem: { code: 'student' },
          businessRelateField: [1, 'courseId'],
          studentRelateField: [6, 'id'],
          stageFieldCode: 'stage',
          gradeFieldCode: 'grade',
        },
      },
    }),
  ]),
  page(makeId('lowCodeDevices', 2), '设备状态 | Devices by state', [
    list('tabs0001', {
      isDataClustering: 1,
      paginationType: 1,
      dataClustering: STATES.map((label, at) => stateTab(String(at + 1), label)),
    }),
  ]),
]
export default deviceStages
