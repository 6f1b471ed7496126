/*
 * Puts two buttons on a page: one starts an import and export with a complete plan, the other asks
 * for the task list. Both build their event through the same small helper, so they differ just in
 * subType and params. The plan travels whole inside the first button's params.
 */
import { makeId } from '~/local/site/types'
import { button, page } from '../build'
import { listApi } from '../lists'
import type { SamplePage } from '../lowCode.site'

export const DEVICE_PLAN = makeId('lowCodePlan', 0)
const action = (subType: string, params: object = {}) => ({ type: 'setImExport', subType, params })
/**
 * Its id is the exported DEVICE_PLAN, so whoever imports that constant names this same plan. The
 * tasks button gets empty params in its place.
 */
const plan = {
  id: DEVICE_PLAN,
  planNameI18n: { zhCn: '设备导入导出 | Devices as files' },
  importTemplates: [
    {
      id: 'in',
      importBtn: { btnNameI18n: { zhCn: '导入设备 | Import devices' } },
      accept: '.csv',
      importInterface: { reqUri: '/demo/device/import', reqMethod: 'POST', type: 3 },
      inputParams: { body: [{ code: 'fileId', dataType: 'SHORT_TEXT', assignType: 1, rightValue: 'old' }] },
    },
  ],
  extTemplates: [
    {
      id: 'out',
      dataSource: 'dataObject',
      downloadBtn: { btnNameI18n: { zhCn: '导出设备 | Export devices' } },
      exportFileNameI18n: { zhCn: '设备台账 | Devices' },
      templateSheets: [
        { id: 'sheet', dataObject: { dataObjectConfig: { interfaceInfo: listApi('device', 'state') } } },
      ],
    },
  ],
}

/** Devices come in from files and go out as such; the list of both is a tap away. */
const deviceFiles: SamplePage = () =>
  page(makeId('lowCodeDevices', 3), '设备导入导出 | Devices as files', [
    button('plan0001', '导入导出 | Import and export', [action('import', { planInfo: plan })]),
    button('task0001', '任务队列 | Tasks', [action('taskList')]),
  ])
export default deviceFiles
