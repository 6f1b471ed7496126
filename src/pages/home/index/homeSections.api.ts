import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { HomeConfig } from '@/contracts/home'
import type { BranchEntry, HomeBanner, HomeCourseSubjectItem, HomeModule } from './home.types'

/** Which home a member or guest sees. */
export const getBranch = (params: { id: string }): Promise<HomeConfig> => http.get('system/home-config/branch', { params })
export const getHomeConfig = (params: { configId: string } | { companyId?: string; orgId?: string }): Promise<HomeConfig> => http.get('system/home-config/company', { params })
export const getUserDefaultHomeApi = (): Promise<{ organizationId?: string } | null> => http.get('system/home-config/user-default')

/** The sections of an organisation's home in their order. */
export const getTemplate = (params: { homeConfigId: string; organization: string }): Promise<{ homeSortDatas: HomeModule[] }> => http.get('system/home-template', { params })

export const getBanners = (moduleHomeConfigId: string): Promise<HomeBanner[]> => http.get('system/home-advertisement', { params: { clientType: 2, moduleHomeConfigId } })

export interface RankQuery { type?: string | number; organization?: string; dataRange?: number | string; homeConfigId?: string; page?: number; pageSize?: number }
/** Courses and subjects, the most visited or the newest first. */
export const getHotCourses = (params: RankQuery): Promise<ListPage<HomeCourseSubjectItem>> => http.get('aggregation/rank/course/hot', { params })
export const getNewCourses = (params: RankQuery): Promise<ListPage<HomeCourseSubjectItem>> => http.get('aggregation/rank/course/new/', { params })

export const getBranchShow = (params: { orgHomeConfigId: string; clientType: 2; size?: number }): Promise<BranchEntry[]> => http.get('system/home-branch-show-cfg/find-db-added-list', { params })
export const getMoreBranchShow = (params: { orgHomeConfigId: string; clientType: 2; page: number; pageSize: number }): Promise<ListPage<BranchEntry>> =>
  http.get('system/home-branch-show-cfg/front-page', { params })
