/*
 * Opens a medal's page; its `status` travels as `type` in the query.
 */
import { openPage } from '@/common/navigation/navigation'
import type { Medal } from './medalTexts'

export const openMedal = ({ status, id, level }: Medal): Promise<void> =>
  openPage({ name: 'browse-medal', query: { type: status, id, level } })
