import { openPage, type PageTarget } from '@/common/navigation/navigation'

const PAGES: Record<string, PageTarget> = {
  creditRange: { name: 'student-course', params: { figure: 'credit' } },
  courseHourRange: { name: 'student-course', params: { figure: 'hour' } },
  integralRange: { name: 'student-integral' },
  studyTimeRange: { name: 'profile-mystudytime' },
}

/** Where a figure comes from, for hosts that have no page of their own for it. */
export async function openFigure(type: string, range: number): Promise<void> {
  const page = PAGES[type]
  if (page) await openPage({ ...page, query: { range } })
}
