/*
 * Builds four sample pages whose content is a canvas: two repeat layouts of the centre, one stacks
 * a block, a form and a list for phones, and one is a desk for computers. Each canvas gets a
 * function for its blocks, not the blocks themselves, and calls it whenever the layout is read.
 * Form and list go in twice: as children of the container and as blocks on the grid, matched by
 * uid and newID.
 */
import { blocks } from '~/packages/engine/site/blocks.site'
import { centrePages } from '~/packages/center-components/site/centrePages'
import { makeId, say } from '~/local/site/types'
import type { PageComponent } from '@/contracts/lowCode'
import type { CanvasBlock, CanvasLayout } from '../../parts/container-canvas/canvas.types'
import type { MenuCanvasData, MenuItemData } from '../../parts/container-canvas/menu/menu'
import { page, text } from '../build'
import { bound, container, stepButton } from '../form'
import { listApi, shown } from '../lists'
import type { SamplePage } from '../lowCode.site'

/**
 * The number links canvasRelations to the pages at the end: 0 is the learner, 1 the supervisor, 2
 * the workshop. Changing the order in one place alone would open the wrong page. The desk, 3, has
 * no relation.
 */
const idOf = (n: number) => makeId('lowCodeCanvas', n)

/** What the company gives its supervisors as "me", in the form in which the centre names its pages. */
export const canvasRelations = () =>
  [
    [say('学员', 'Learner'), 'student'],
    [say('主管', 'Supervisor'), 'director'],
    [say('车间', 'Workshop'), 'director'],
  ].map(([label, role], pageSort) => ({
    canvasPageConfigId: idOf(pageSort),
    label,
    type: 2,
    extraParam: JSON.stringify({ identity: [role], pageSort }),
  }))

/** A canvas with blocks, and with components of the page among them: those stand in the container as in any other. */
const canvas = (
  renderList: () => Record<string, CanvasBlock>[],
  parts: PageComponent[] = [],
  grid: Partial<CanvasLayout> = { rowcol: '670x1', deviceType: 'app' },
): PageComponent =>
  container('container-canvas', 'canvas01', [parts], {
    pageObj: {
      label: '容器画布',
      initPageI18n: 1,
      // Texts of the blocks follow the language of who asks.
      get layout() {
        // Must stay a getter. container copies its attributes one level deep, so pageObj is passed
        // on as it is and the getter survives; spreading pageObj would fix the texts in one
        // language.
        return { ...grid, canvasType: 'center', renderList: renderList() }
      },
    },
  })

/**
 * The first call picks the page, the second parses its layout, which is a JSON text there, afresh
 * at each reading.
 */
const ofCentre = (n: number) => () => (JSON.parse(centrePages()[n]!.layout) as { renderList: [] }).renderList

/**
 * Its uid becomes the newID of its block on the grid.
 */
const report = container(
  'form-component',
  'repo0001',
  [
    [
      text('head0001', '设备有故障？请告诉维修班。 | Is a machine broken? Tell the service team.'),
      bound('input', 'devi0001', 'device', '设备 | Machine', { required: true }),
      bound('text_area', 'what0001', 'what', '故障现象 | What is wrong', { dataType: 'LONG_TEXT', required: true }),
    ],
  ],
  {
    dataObjectCode: 'repair',
    enableBuildinTableDataAction: true,
    functionList: [{ ...stepButton('save'), name: '报修 | Report' }],
  },
)

/**
 * Each rightValue in fieldList is the uid of a text in childList: the field number fills numb0001.
 * Rename them together.
 */
const service: PageComponent = {
  compName: 'card-list',
  type: 'layout',
  compAttr: {
    uid: 'serv0001',
    operator: 'show',
    dataSource: 'dataObject',
    dataObjectConfig: { mainCode: 'device' },
    interfaceInfo: listApi('device', 'name', 'state', 'hall'),
    fieldList: [
      { code: 'name', rightValue: 'name0001', dataType: 'SHORT_TEXT', attrVals: {} },
      { code: 'number', rightValue: 'numb0001', dataType: 'SHORT_TEXT', attrVals: {} },
    ],
    typeVal: '1',
    childList: [[shown('name0001'), shown('numb0001', '编号 | Number')]],
    pageSize: 5,
    pageStyle: 2,
    colLength: 1,
  },
}

/**
 * Stacks names first, then parts, 240 rows each. A key holds first and last row, then first and
 * last column: the second block gets '240x479-0x0'. Parts keep their uid as newID; a block without
 * one is named after its place, such as 'block0'.
 */
const onGrid = (names: string[], parts: PageComponent[]) => () =>
  [
    ...names.map((name) => ({ ...(blocks.get(name)![0] as CanvasBlock) })),
    ...parts.map(({ compName, compAttr }) => ({
      name: compName,
      newID: compAttr.uid,
      label: compName === 'card-list' ? '设备 | Machines' : '报修 | Report',
      extraParam: {},
    })),
  ].map((block, at) => ({
    [`${at * 240}x${at * 240 + 239}-0x0`]: { ...block, newID: block.newID ?? `block${at}`, client: 2, h: 240 },
  }))

/**
 * more is spread last, so it can add to an entry, as with default, or override isShow.
 */
const entry = (key: string, name: string, canvasData: MenuCanvasData, more: Partial<MenuItemData> = {}) => ({
  key,
  name,
  isShow: true,
  canvasData,
  ...more,
})
/** A desk for computers: a menu with its pages, and blocks where they were put. */
const desk = (): Record<string, CanvasBlock>[] => [
  {
    '0x13-0x15': {
      name: 'MenuPage',
      newID: 'menu0001',
      label: '菜单 | Menu',
      extraParam: {
        menuData: [
          entry('m1-1', '意见反馈 | Feedback', { pageId: '1900000000000000001' }),
          entry('m1-2', '设置 | Settings', { pageId: 'profile/setting', default: true }, { default: true }),
        ],
      },
    },
  },
  { '0x5-16x23': { ...blocks.get('AppQuickNav')![0]!, newID: 'navi0001' } as CanvasBlock },
  { '6x13-16x23': { ...blocks.get('AppStudyTasks')![0]!, newID: 'task0001' } as CanvasBlock },
]

/** Pages made on the canvas: blocks of the homes, a form and a list on one grid. */
const pages: SamplePage = () => [
  page(idOf(0), '学员 | Learner', [canvas(ofCentre(0))]),
  page(idOf(1), '主管 | Supervisor', [canvas(ofCentre(1))]),
  page(idOf(2), '车间 | Workshop', [canvas(onGrid(['AppQuickNav'], [report, service]), [report, service])], {
    params: ['formId'],
    permissionsInfo: { repair: [2] },
  }),
  page(idOf(3), '工作台 | Desk', [canvas(desk, [], { rowcol: '24x24', deviceType: 'pc' })]),
]
/**
 * lowCode.site collects the default export of each file in this folder, so a new page needs no
 * entry elsewhere.
 */
export default pages
