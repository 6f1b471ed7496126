import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { Person } from '@/components/people/people.types'

/** Members whose names hold the text, a page of them. */
export const findApprovers = ({ text, ...page }: { text: string; page: number; pageSize: number }): Promise<Person[]> =>
  http.get(servicePath('human/member/members-picker-for-train'), { params: { name: text, ...page } })
