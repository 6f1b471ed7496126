/*
 * Wraps the requests about experts and the documents they answer from. A file is uploaded
 * elsewhere first; `addMaterial` then ties the result to an expert, and `analyseMaterial` asks for
 * another analysis of one already stored. Both answer with the material, whose status the caller
 * can show at once.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { UploadedFile } from '@/contracts/media'
import type { Assistant } from '../shared/chat.types'
import type { Avatar } from './formatImg'

export interface DomainExpert extends Assistant {
  avatar?: Avatar
}
export interface StoredMaterial {
  /** Lists may leave it out. */
  id?: string
  fileName: string
  /** Bytes. */
  size: number
  /** 0 is being analysed, 1 ready, 2 failed. */
  status?: number
}

const expert = (name: string) => servicePath(`ai/expert/${name}`)

/** `tab` 2: the member's own. */
export const getExperts = (params: {
  tab: number
  name: string
  page: number
  pageSize: number
}): Promise<ListPage<DomainExpert>> => http.get(expert('list'), { params })
/**
 * Pages count from 1 in `useMaterials`, which compares `recordCount` with the rows asked for so
 * far to know when to stop.
 */
export const getSpeciFileList = (params: {
  knowledgeId: string
  pageSize: number
  page: number
}): Promise<ListPage<StoredMaterial>> => http.get(expert('material'), { params })
/** Gives a stored file to the expert. */
export const addMaterial = (file: { knowledgeId: string; attachment: UploadedFile }): Promise<StoredMaterial> =>
  http.post(expert('material'), file)
export const analyseMaterial = (file: { knowledgeId: string; id: string }): Promise<StoredMaterial> =>
  http.post(expert('material/analyse'), file)
