/*
 * Fetches the blocks that can be put on a canvas page and stores the components of a page, both
 * through `askReply`. The address of the designer decides which of two lists of blocks is asked
 * for.
 */
import { idPath } from '@/common/api/paths'
import { queryValue } from '../../../core/menuId'
import { askReply } from '../../../core/request/paas.api'
import type { PageComponent } from '@/contracts/lowCode'
import type { CanvasBlock } from '../canvas.types'

/** The blocks that the platform offers for canvas pages; those of workflows are the company's own. */
export async function getPlatformBlocks(label?: string): Promise<CanvasBlock[]> {
  type List = CanvasBlock[] | { records?: CanvasBlock[] }
  const isOfWorkflow = queryValue('sourceType') === 'workflow'
  const { data } = await askReply<List>({
    url: isOfWorkflow ? 'saas/page-comp/page' : 'paas-mgr/platform-comp/page',
    params: { current: 1, size: 99, label },
    headers: isOfWorkflow ? { permitEnable: 'false' } : {},
    noPopupMessage: true,
  })
  // The reply may be a bare list or an object with the list in `records`; with neither, callers
  // get an empty list.
  return (Array.isArray(data) ? data : data?.records) ?? []
}

export const storePage = (id: string, PageInfor: PageComponent[]) =>
  askReply({ url: `paas-mgr/page-info/${idPath(id)}`, method: 'PUT', body: { PageInfor } })
