import { openPage, type PageTarget } from '@/common/navigation/navigation'
import type { SectionPlayOptions } from '@/contracts/course'

type Query = NonNullable<PageTarget['query']>

/** Options as an address can hold them. */
export function asQuery(options: Partial<SectionPlayOptions>, more: Query = {}): Query {
  const plain = Object.entries(options).filter(([, value]) => ['string', 'number', 'boolean'].includes(typeof value) && value !== '' && value !== false)
  return { ...Object.fromEntries(plain.map(([key, value]) => [key, String(value)])), ...more }
}

export const openUrlPage = (options: Partial<SectionPlayOptions>, more?: Query): Promise<void> => openPage({ name: 'CourseUrl', query: asQuery(options, more) })
