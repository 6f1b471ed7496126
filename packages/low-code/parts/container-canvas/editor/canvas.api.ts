import { idPath } from '@/common/api/paths'
import { askReply } from '../../../core/request/paas.api'
import type { PageComponent } from '@/contracts/lowCode'
import type { CanvasBlock } from '../canvas.types'

/** The blocks that the platform offers for canvas pages. */
export async function getPlatformBlocks(): Promise<CanvasBlock[]> {
  type List = CanvasBlock[] | { records?: CanvasBlock[] }
  const { data } = await askReply<List>({
    url: 'paas-mgr/platform-comp/page',
    params: { current: 1, size: 99 },
    noPopupMessage: true,
  })
  return (Array.isArray(data) ? data : data?.records) ?? []
}

export const storePage = (id: string, PageInfor: PageComponent[]) =>
  askReply({ url: `paas-mgr/page-info/${idPath(id)}`, method: 'PUT', body: { PageInfor } })
