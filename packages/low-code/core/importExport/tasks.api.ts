import { isFailed, refusal, replyText } from '../request/failures'
import { askReply } from '../request/paas.api'

/** An import or export that runs on the server. */
export interface ImExportTask {
  id: string
  /** 0 export, 1 import, 2 change. */
  type: number
  createTime?: number | string
  fileSize?: number
  /** 0 failed, 1 waiting, 2 done. */
  status: number
  /** The file that came out of it, or the list of faults. */
  attachmentId?: string
  filename?: string
}
interface TaskQuery {
  type?: string
  status?: string
  page: number
  pageSize: number
}
export async function getTasks({ type, status, page, pageSize }: TaskQuery, outerPageId: string) {
  const reply = await askReply<{ records?: ImExportTask[]; total?: number }>({
    url: 'saas/im-export-plan/task/page',
    params: { type, status, current: page, size: pageSize },
    outerPageId,
    noPopupMessage: true,
  })
  if (isFailed(reply)) throw refusal(replyText(reply, outerPageId))
  return { items: reply.data?.records ?? [], recordCount: reply.data?.total ?? 0 }
}
