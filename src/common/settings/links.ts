import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'

export interface LinkRecord {
  type?: string
  url?: string
  businessId?: string
}

const HOME_FIRST = 1000

/** Back from the target leads home. The home may still choose another home for itself, which would replace the target. */
async function fromHome(open: () => unknown): Promise<void> {
  await openPage('/home')
  await new Promise((resolve) => setTimeout(resolve, HOME_FIRST))
  await open()
}

/** Pieces of addresses and how the object behind them opens, first match wins. The query is for what opens by its address. */
const TARGETS: [part: string, open: (id: string, query: string) => unknown][] = [
  ['study/course/detail', (id) => openThing('course', id)],
  ['study/subject/detail', (id, query) => openThing('subject', id + query)],
  ['classdetails', (id) => openThing('class', id)],
  ['activity/basic/exam', (id) => openThing('exam', id, { from: 'qrcode' })],
  ['activity/research', (id) => openThing('survey', id)],
  ['lottery/0', (id, query) => openPage(`/lottery/0/${id}${query}`)],
  ['activity/gensee', (id) => openThing('live', id)],
  [
    '/artical-detail',
    async (id, query) => {
      await dispatch('knowledgeOperation/getArticleDetailData', { id })
      await openPage(`/artical-detail/${id}${query}`)
    },
  ],
]

/** Opens what a scanned or shared link names; `open` is called for pages that open by their own address. */
export async function filterRouterPath(
  { type = '', url = '', businessId = '' }: LinkRecord = {},
  open?: () => void,
): Promise<void> {
  const [path = ''] = url.split('?')
  if (path.includes('message/details')) return open?.()
  const parts = path.split('/')
  const id = type === 'url' ? (parts[parts.length - (path.includes('activity/research') ? 2 : 1)] ?? '') : businessId
  const target = TARGETS.find(([part]) => path.includes(part))?.[1]
  await fromHome(() => (target ? target(id, url.slice(path.length)) : open?.()))
}
