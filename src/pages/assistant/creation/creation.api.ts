import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { Assistant } from '../shared/chat.types'

export interface CreationAssistant extends Assistant {
  /** Rich text: how to use it, and what it produces. */
  usefulDescription?: string
  outputFormat?: string
}
export interface CreationTag {
  id: string
  name: string
}
const assistant = (name: string) => servicePath(`ai/assistant/${name}`)

export const getCreationTags = (): Promise<CreationTag[]> => http.get(assistant('tag'))
/** `tab` 2: those that the member uses. */
export const getCreationAssistants = (params: {
  tab: number
  tagId: string
  name: string
  page: number
  pageSize: number
}): Promise<ListPage<CreationAssistant>> => http.get(assistant('list'), { params })
