import type { Actions } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'

export const openChatView: Actions['openChatView'] = (course) =>
  openPage(course ? { ...course, query: { ...course.query } } : { name: 'aigc' })
