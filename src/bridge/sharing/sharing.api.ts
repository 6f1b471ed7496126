/*
 * Sends the sharing requests to the service: it fetches the company's texts, counts shares by kind
 * of content and asks for the signature that the messenger's script wants. The three counters go
 * through `count`, which puts the kind into the path and the rest into the body.
 */
import { servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'
import type { ShareTemplate } from '@/contracts/sharing'

/** The company's texts for the channels, by `code`. */
export async function componentsShareTempUrl(organizationId: string): Promise<Record<string, ShareTemplate>> {
  const templates = await http.get<ShareTemplate[] | null>(servicePath('system/share-template/front'), {
    params: { organizationId },
  })
  // No templates give an empty record; when two have the same code, the later one wins.
  return Object.fromEntries((templates ?? []).map((template) => [template.code, template]))
}

const count = (what: string, share: object): Promise<void> =>
  http.post(servicePath(`system/share-count/${what}`), share)

export const componentsShareCount = (share: {
  courseId: string
  businessType?: 0 | 2
  target?: number
  clientType?: 1
}) => count('course', share)
export const componentsResearchShareCount = (id: string) => count('research', { id })
export const doShareAskCount = (id: string) => count('ask', { id })

/** What the messenger's script wants before it serves this page. */
interface WechatAuth {
  appId?: string
  timestamp: number | string
  noncestr: string
  signature: string
}
export const getWechatAuth = (body: {
  requestUrl: string
  clientType: 1 | 2
  companyId?: string
}): Promise<WechatAuth> => http.post(sysAPI().weixinAuth, body)
