import { root } from '@/common/root'

/** Whether the member wrote it. */
export const isOwn = ({ createMember }: { createMember?: { id: string } | null }): boolean =>
  Boolean(createMember?.id) && createMember?.id === root.global.currentUser?.id
