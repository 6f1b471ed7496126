import { idPath } from '@/common/api/paths'
import { withMark } from '@/common/request/sendOnce.api'
import type { PaasReply } from '@/contracts/lowCode'
import { dialectOf } from '../openPages'
import { isFailed } from './failures'
import { askPaas, askReply } from './paas.api'

interface ProcessStart {
  formVariables: Record<string, unknown>
  formKey?: string
  handleType: 'submit'
  processDefId?: string
}
const START = 'workflow/workflow/proc-inst/start'
/** Told again after a lost answer it is still one process. */
export function startProcess({ processDefId, ...start }: ProcessStart, outerPageId: string): Promise<PaasReply> {
  const told = { ...start, [dialectOf(outerPageId).process]: processDefId }
  return withMark(START, told, (requestId) =>
    askReply({ url: START, method: 'POST', body: { ...told, requestId }, outerPageId }),
  )
}

/** A formula with functions that only the server knows. */
export async function calculate(
  formula: string,
  paraMap: Record<string, unknown>,
  outerPageId: string,
): Promise<unknown> {
  const answer = await askReply({
    url: 'saas/formula/calculate',
    method: 'POST',
    body: { formula, paraMap },
    outerPageId,
  })
  return isFailed(answer) ? dialectOf(outerPageId).refusedFormula : answer.data
}

/** How records are imported and exported; JSON texts. */
export interface ImExportPlan {
  planNameI18n?: string
  planInfo?: string
  importTemplate?: string
  extTemplate?: string
}
/** The service answers with the plan itself. */
export const loadImExportPlan = async (id: string, outerPageId: string): Promise<ImExportPlan> => {
  const reply = await askReply<ImExportPlan>({
    url: `saas/im-export-plan/${idPath(id)}`,
    outerPageId,
    noPopupMessage: true,
  })
  return reply.data ?? (reply as ImExportPlan)
}

/** The records of a plan as a spreadsheet; nothing when there are none. */
export async function exportSpreadsheet(body: object, outerPageId: string): Promise<Blob | undefined> {
  const { body: file } = await askPaas({
    url: 'saas/im-export-plan/export',
    method: 'POST',
    body,
    outerPageId,
    dataType: 'blob',
  })
  return file instanceof Blob && file.size ? file : undefined
}
