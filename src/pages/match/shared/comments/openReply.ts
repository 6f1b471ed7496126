import { openPage } from '@/common/navigation/navigation'

/** The page on which the member comments on a competition or a work. */
export const openReply = ({ id, name }: { id: string; name: string }): Promise<void> =>
  openPage({ name: 'match-reply', params: { id }, query: { title: name } })
