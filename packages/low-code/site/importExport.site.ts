/*
 * Hands out an import plan and keeps a list of import and export tasks in the state
 * 'imExportTasks'. Export and import each leave a note there, and the task page reads it back,
 * filtered and cut into pages. No work goes on behind a task: it gets its final status as it is
 * noted.
 */
import { makeId, reply, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

interface Task {
  id: string
  type: number
  createTime: number
  fileSize: number
  status: number
  filename: string
  attachmentId?: string
}
const tasksOf = ({ state }: SiteCall) => state('imExportTasks', (): Task[] => [])
const note = (call: SiteCall, type: number, filename: string, attachmentId?: string) => {
  const tasks = tasksOf(call)
  // Taken before the new task goes in. Tasks are added here but not removed, so the length gives a
  // fresh number each time.
  const id = makeId('imExportTask', tasks.length)
  // At the front, so that the first page shows the newest.
  tasks.unshift({ id, type, createTime: Date.now(), fileSize: 2048, status: 2, filename, attachmentId })
}

/** Plans by which records of low-code pages are imported and exported, and what is on its way. */
export default {
  'GET gwapi/v1/saas/im-export-plan/:id': () => ({
    planInfo: JSON.stringify({
      zhCn: say(
        '<p>每行一台设备，编号不能重复。</p><img src=x onerror="window.hit=1">',
        '<p>One device a line; numbers must differ.</p>',
      ),
    }),
    extTemplate: JSON.stringify([
      { templateSheets: [{ id: 'sheet', showFields: [{ code: 'name', label: say('名称', 'Name') }] }] },
    ]),
  }),
  'POST gwapi/v1/saas/im-export-plan/export': (call) => {
    // Nobody may take out a sheet without columns.
    const [sheet] = call.body.sheetModuleParamList
    if (!Object.keys(sheet.fieldCodeMap).length) return { code: 1, message: 'no columns' }
    note(call, 0, `${call.body.fileName}.xlsx`)
    return reply('PK', { 'content-type': 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet' })
  },
  'POST gwapi/v1/saas/demo/device/import': (call) => {
    note(call, 1, say('设备.csv', 'devices.csv'), call.body.fileId)
    return { code: 0 }
  },
  'GET gwapi/v1/saas/im-export-plan/task/page': (call) => {
    const { type, status, current = 1, size = 10 } = call.query
    // Query values are texts, so type '0' is truthy and does filter for exports; an empty one
    // leaves the filter out.
    const tasks = tasksOf(call).filter(
      (task) => (!type || task.type === Number(type)) && (!status || task.status === Number(status)),
    )
    const from = (Number(current) - 1) * Number(size)
    return { code: 0, data: { records: tasks.slice(from, from + Number(size)), total: tasks.length } }
  },
} satisfies SiteAnswers
