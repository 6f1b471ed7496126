/*
 * Fetches the member's own branches, what is related to a node, and how one person studies, all
 * below one common service path. The address for related items is picked by the node's kind, and
 * the node's name goes along as the id.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import {
  type Branch,
  KINDS,
  type ContentCounts,
  type NodeKind,
  type PersonSituation,
  type RelatedItem,
} from './map.types'

const path = (rest: string) => servicePath(`course-study/knowledge-map/${rest}`)

/** The member's own branches and counts. */
export const mapTemplateInit = (): Promise<{ branches: Branch[]; contentTypeInfo?: ContentCounts }> =>
  http.get(path('mine'))

/** What the service is asked about each kind of node. A person has nothing below. */
const RELATED: Partial<Record<NodeKind, string>> = {
  [KINDS.lectuer]: 'lecturer',
  [KINDS.content]: 'content',
  [KINDS.tags]: 'tags',
  [KINDS.subordinate]: 'subordinate',
  [KINDS.course]: 'course',
  [KINDS.subject]: 'course',
  [KINDS.interested]: 'interested',
  [KINDS.post]: 'post',
  [KINDS.position]: 'position',
  [KINDS.group]: 'group',
}
/**
 * Ask this before getRelated: a kind without an entry, such as a person, would end in the address
 * "related/undefined".
 */
export const hasRelated = (kind: NodeKind): boolean => kind in RELATED
export const getRelated = (
  { name, disType }: { name: string; disType: NodeKind },
  params: { page: number; pageSize: number },
): Promise<ListPage<RelatedItem>> => http.get(path(`related/${RELATED[disType]}`), { params: { id: name, ...params } })

export const subStudySituation = (memberId: string): Promise<PersonSituation> =>
  http.get(path('person'), { params: { memberId } })
