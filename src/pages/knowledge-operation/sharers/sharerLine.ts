import { root } from '@/common/root'
import type { SharerInfo } from '../shared/article.api'

/** Whether the member belongs to the account. */
export const isOwnSharer = ({ lstEnjoyMember }: SharerInfo): boolean =>
  Boolean(lstEnjoyMember?.some(({ memberId }) => memberId === root.global.currentUser?.id))

/** A sharer's own record, as `UserMessage` shows who stands behind an article. */
export const sharerLine = ({ id, name, lstRelationTopic, ...sharer }: SharerInfo) => ({
  sharerId: id,
  shareName: name,
  headPortraitPath: sharer.headPortraitPath,
  enjoyType: sharer.enjoyType,
  isAttention: sharer.isAttention,
  shareTopic: lstRelationTopic,
  desc: sharer.desc,
})
