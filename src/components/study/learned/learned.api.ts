import { servicePath } from '@/common/api/paths'
import { encrypt } from '@/common/platform/cipher'
import { http } from '@/common/request/http'
import type { VideoProgressAnswer } from '@/contracts/studyProgress'
import type { Opening } from './keptOpening'
import type { KeptTime, LearnedCommit } from './keptTime'

const logPath = (path = '') => servicePath(`course-study/study-log${path}`)
const commitPath = (kind: KeptTime['kind']) => logPath(`/${kind}-progress`)

// Asked directly, not by name: the request takes the token of the moment, and a name may load its code first, until another member has signed in.
export const openOwnLog = ({ sectionId, since }: KeptTime, signal: AbortSignal): Promise<{ id: string }> =>
  http.post(logPath(), { sectionId, createTime: since }, { signal })
export const commitKept = ({ kind, commit }: KeptTime, signal: AbortSignal): Promise<VideoProgressAnswer | null> =>
  http.post(commitPath(kind), commit, { signal })
export const commitOpening = (opening: Opening, signal: AbortSignal): Promise<unknown> =>
  http.post(logPath('/subject-url'), opening, { signal })

/**
 * The last commit of a page that closes: the browser sends it all the same, and nobody hears the answer. Nothing here may wait for
 * a file or a timer, as the page has no later moment: so the body is enciphered at once, and the client's own sending is dropped.
 */
export function commitParting(
  kind: KeptTime['kind'],
  { encrypt: _, ...fields }: Omit<LearnedCommit, 'studyTime'> & { studyTime?: number },
): void {
  const dropped = new AbortController()
  dropped.abort()
  const body = JSON.stringify({ encrypt: true, data: encrypt(JSON.stringify(fields)) })
  const leave = ({ url, method, headers }: { url: string; method: string; headers: Record<string, string> }) =>
    void fetch(url, { method, headers, body, keepalive: true }).catch((error: unknown) =>
      console.warn('last commit', error),
    )
  http.post(commitPath(kind), body, { signal: dropped.signal, before: leave }).catch(() => undefined)
}
