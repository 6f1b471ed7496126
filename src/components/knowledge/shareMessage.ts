/*
 * Turns a knowledge item into the message that is handed to a sharing channel. The link is built
 * first, because it serves both as the plain address and, where the WeChat plugin is present, as
 * the media address.
 */
import { knowledgeApiPaths } from '@/common/api/knowledge.api'
import { getCoverUrl } from '@/common/settings/addresses'
import { convertShareUrlURL } from '@/common/settings/shareLinks'
import type { KnowledgeInfo } from '@/contracts/knowledge'
import type { ShareMessage } from '@/contracts/sharing'
import { coverKind } from './kinds'

/**
 * Stands in the link as `type` and in the message as `businessType`; both have to agree.
 */
const KNOWLEDGE = 3

/** The address of the item's public page, which knows the home that it was shared from. */
function shareLink(id: string, homeConfigId?: string): string {
  // Without a home id, undefined or empty, the spread adds nothing, so the parameter is left out
  // altogether.
  const query = new URLSearchParams({ id, type: String(KNOWLEDGE), ...(homeConfigId && { homeConfigId }) })
  return convertShareUrlURL(`${knowledgeApiPaths.shareKnowledgeDetailUrl}${query}`)
}

export function shareMessage(knowledge: KnowledgeInfo, homeConfigId?: string): ShareMessage {
  const { id, name: title, description = '', cover } = knowledge
  const webpageUrl = shareLink(id, homeConfigId)
  return {
    id,
    title,
    description,
    thumb: getCoverUrl(cover, coverKind(knowledge), true),
    businessType: KNOWLEDGE,
    url: webpageUrl,
    ...(window.Wechat && { media: { type: window.Wechat.Type.WEBPAGE, webpageUrl } }),
  }
}
