import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'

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

/** Pieces of addresses and how the object behind them opens, first match wins. */
const TARGETS: [part: string, open: (id: string) => unknown][] = [
  ['study/course/detail', (courseId) => dispatch('validateCourseInfo', { courseId })],
  ['study/subject/detail', (id) => openPage(`/study/subject/detail/${id}`)],
  ['classdetails', (id) => dispatch('before_goto_class', { key: { id } })],
  ['activity/basic/exam', (id) => dispatch('before_exam', { id, from: 'qrcode' })],
  ['activity/research', (researchQuestionaryId) => dispatch('research_activity_access', { researchQuestionaryId })],
  ['lottery/0', (id) => openPage(`/lottery/0/${id}`)],
  ['activity/gensee', (id) => dispatch('goGenseeInspect', { id })],
  ['/artical-detail', async (id) => {
    await dispatch('knowledgeOperation/getArticleDetailData', { id: id.split('?')[0] ?? '' })
    await openPage(`/artical-detail/${id}`)
  }],
]

/** Opens what a scanned or shared link names; `open` is called for pages that open by their own address. */
export async function filterRouterPath({ type = '', url = '', businessId = '' }: LinkRecord = {}, open?: () => void): Promise<void> {
  if (url.includes('message/details')) return open?.()
  const parts = url.split('/')
  const id = type === 'url' ? parts[parts.length - (url.includes('activity/research') ? 2 : 1)] ?? '' : businessId
  const target = TARGETS.find(([part]) => url.includes(part))?.[1]
  await fromHome(() => target ? target(id) : open?.())
}
