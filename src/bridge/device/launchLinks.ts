import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { ifEnablePageApp } from '@/common/guests/guests'
import { openPage } from '@/common/navigation/navigation'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { LaunchLink } from '@/contracts/device'
import { startPlugin } from '../startPlugin'

const answerPage = ({ id, type }: LaunchLink) => openPage({ name: 'qDetails', params: { id, type } })

/** Compared as texts: a number names nothing. */
const OPENERS: Partial<Record<string, (link: LaunchLink) => Promise<unknown>>> = {
  1: ({ id }) => dispatch('validateCourseInfo', { courseId: id }),
  2: ({ id }) => openPage({ name: 'subject-detail-index', params: { id } }),
  3: ({ id, homeConfigId }) => openPage({ name: 'knowledge-detail-index', params: { id, auditStatus: 1 }, query: { homeConfigId } }),
  4: ({ id }) => dispatch('goGenseeInspect', { id }),
  6: ({ id }) => dispatch('research_activity_access', { researchQuestionaryId: id }),
  8: answerPage,
  9: answerPage,
  10: answerPage,
  11: answerPage,
  12: ({ id }) => dispatch('goGenseeInspect', { id, newliveType: 12 }),
  14: async ({ id }) => {
    await dispatch('knowledgeOperation/getArticleDetailData', { id })
    await openPage({ name: 'artical-detail', params: { id } })
  },
}

async function open(link: LaunchLink): Promise<void> {
  const opener = typeof link.type === 'string' && Object.keys(OPENERS).includes(link.type) ? OPENERS[link.type] : undefined
  await opener?.(link)
}

/** Old clients write characters beyond ASCII as %uXXXX. A "%" that begins neither form stands for itself. */
const decode = (value: string): string => value
  .replace(/%u([\da-f]{4})/gi, (_, code: string) => String.fromCharCode(parseInt(code, 16)))
  .replace(/(?:%[\da-f]{2})+/gi, (escapes) => {
    try {
      return decodeURIComponent(escapes)
    } catch {
      return unescapeBytes(escapes) // written before UTF-8 was agreed on
    }
  })
const unescapeBytes = (escapes: string): string => escapes.replace(/%(..)/g, (_, code: string) => String.fromCharCode(parseInt(code, 16)))

/** A value of a launch address. Messengers put a query of their own before it. */
export function readLaunchAddress(address: string, name: string): string | null {
  const query = address.split('?')[address.includes('?from=singlemessage') ? 2 : 1] ?? ''
  const found = query.split('&').find((pair) => pair.startsWith(`${name}=`))
  return found === undefined ? null : decode(found.slice(name.length + 1))
}

/** Came before the sign-in: the home opens it. */
let waiting: LaunchLink | undefined

function follow(link: LaunchLink): void {
  waiting = useLoginStore().isLogin || ifEnablePageApp() ? undefined : link
  if (waiting) return
  open(link).catch((error: unknown) => {
    console.warn('launch link', error)
    showFailure(error)
  })
}

/** iOS keeps the address until `clearSchemeURL`. */
export async function getSchemeURL(): Promise<void> {
  await startPlugin('iosStartShareFunc', {
    iosSuc: (answer) => {
      const address = String(answer ?? '')
      const read = (name: string) => readLaunchAddress(address, name)
      const [id, type] = [read('id'), read('type')]
      if (id && type) follow({ id, type, homeConfigId: (type === '3' && read('homeConfigId')) || undefined })
    },
  })
}

export async function clearSchemeURL(): Promise<void> {
  await startPlugin('iosClearShareFunc')
}

/** Android raises `shareStart` for each start by a link; reading it uses it up. */
export async function deepShare(): Promise<void> {
  if (waiting) follow(waiting)
  if (Number(window.shareStart) !== 1) return
  window.shareStart = false
  await startPlugin('androidStartShareFunc', {
    androidSuc: (answer) => {
      const link = JSON.parse(String(answer)) as LaunchLink
      if (link.id && link.resourceID !== '0') follow(link)
    },
  })
}
