/*
 * Fetches one advertisement article by its id, which passes through idPath before it joins the
 * path.
 */
import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

export interface AdvertArticle {
  title: string
  createTime: number
  content: string
}
export const getHomeAdvertDetails = ({ id }: { id: string }): Promise<AdvertArticle> =>
  http.get(servicePath(`system/home-advertisement/${idPath(id)}`))
