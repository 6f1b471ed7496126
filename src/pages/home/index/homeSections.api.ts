/*
 * Wraps the GET requests behind an organisation's home, each handing back the promise of http.get,
 * so that failures are left to the caller. The first three serve resolveHomeConfig in settling
 * which home to show, getTemplate gives useHomeSections its list of modules, and the section
 * folders call most of the rest to fill those modules.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { HomeConfig } from '@/contracts/home'
import type { HomeCourseSubjectItem } from '~/packages/saas-components/base/courses/course.types'
import type { BranchEntry, HomeBanner, HomeModule } from './home.types'

/** Which home a member or guest sees. */
export const getBranch = (params: { id: string }): Promise<HomeConfig> =>
  http.get(servicePath('system/home-config/branch'), { params })
/**
 * Guests ask with the company alone; for a signed-in member resolveHomeConfig adds orgId, and asks
 * once more when either of its requests fails.
 */
export const getHomeConfig = (
  params: { configId: string } | { companyId?: string; orgId?: string },
): Promise<HomeConfig> => http.get(servicePath('system/home-config/company'), { params })
export const getUserDefaultHomeApi = (): Promise<{ organizationId?: string } | null> =>
  http.get(servicePath('system/home-config/user-default'))

/** The sections of an organisation's home in their order. */
export const getTemplate = (params: {
  homeConfigId: string
  organization: string
}): Promise<{ homeSortDatas: HomeModule[] }> => http.get(servicePath('system/home-template'), { params })

/**
 * The id is that of the banner module, not of the home, so two banner sections on one home can
 * hold different pictures.
 */
export const getBanners = (moduleHomeConfigId: string): Promise<HomeBanner[]> =>
  http.get(servicePath('system/home-advertisement'), { params: { clientType: 2, moduleHomeConfigId } })

export const getBranchShow = (params: {
  orgHomeConfigId: string
  clientType: 2
  size?: number
}): Promise<BranchEntry[]> => http.get(servicePath('system/home-branch-show-cfg/find-db-added-list'), { params })
/**
 * Answers with a ListPage, where getBranchShow gives a bare array.
 */
export const getMoreBranchShow = (params: {
  orgHomeConfigId: string
  clientType: 2
  page: number
  pageSize: number
}): Promise<ListPage<BranchEntry>> => http.get(servicePath('system/home-branch-show-cfg/front-page'), { params })

/** What might suit the member. */
export const getRecommendedCourses = (params: { homeConfigId: string }): Promise<HomeCourseSubjectItem[]> =>
  http.get(servicePath('course-study/course-info/front/recommend-course'), { params })
