/*
 * Holds a table of requests and the one function that carries them out. `askHomeDesign` looks an
 * entry up by its name, parts the method from the path, fills in the id and hands back the body of
 * the response. `validateModule` saves through the same table, after deciding whether there is
 * anything to save. `getSpecialClassList` goes round the table, because its address is not built
 * by `servicePath` and it needs a header of its own. The table's type holds each entry to one of
 * four methods, and its keys are the only names that callers may pass.
 */
import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/**
 * What only the panels ask in which homes are put together: method and path; "{id}" is filled in. What blocks ask as well
 * stands as functions in the other files.
 */
export const homeDesignRequests = {
  saveHomeModuleCfg: 'PUT system/home-module-cfg/{id}',
  cleanHomeConfigCache: 'DELETE system/home-config/clearHomeConfigCache',
  verifyLoginState: 'GET oauth/token/validate',
  findPathApi: 'GET system/organization/find-path/{id}',

  saveBanner: 'POST system/home-advertisement-cfg',
  updateBanner: 'PUT system/home-advertisement-cfg/update/{id}',
  delBanner: 'DELETE system/home-advertisement-cfg/{id}',
  sortBanner: 'PUT system/home-advertisement-cfg/sort/{id}',
  publishBanner: 'PUT system/home-advertisement-cfg/{id}',

  addResourceToCustom: 'POST system/home-content-cfg/insert-batch',
  updateSourceImage: 'PUT system/home-content-cfg/image/{id}',
  delResource: 'DELETE system/home-content-cfg/{id}',
  sortResource: 'PUT system/home-content-cfg/{id}',

  /** Of the organisation's home; those of a business home stand below. */
  getNews: 'GET system/news/find-publish',
  homeConfigNews: 'GET system/home-news-cfg',
  homeConfigNewsPage: 'GET system/home-news-cfg/pages',
  homeNewsCfg: 'POST system/home-news-cfg',
  businessHomeConfigNews: 'GET system/home-news-cfg/business-home',
  businessHomeConfigNewsPage: 'GET system/home-news-cfg/business-home-pages',
  businessHomeNewsCfg: 'POST system/home-news-cfg/business-home',
  addSaveNews: 'POST system/home-news-cfg/insert-home-news',
  updateNewsPut: 'PUT system/home-news-cfg/{id}',
  homeNewsSort: 'PUT system/home-news-cfg/sort/{id}',
  delConfigNews: 'DELETE system/home-news-cfg/{id}',
  getNewsDetail: 'GET system/home-news/{id}',
  getCatalogInfo: 'GET system/resouce-category/find-catalog-detail',

  getSelectBranchs: 'GET system/home-branch-show-cfg/find-un-added-page',
  homeCfgBranchsShowPage: 'GET system/home-branch-show-cfg/find-added-page',
  addSaveBranchs: 'POST system/home-branch-show-cfg/insert-to-cache',
  updateBranchInfo: 'PUT system/home-branch-show-cfg/update-cache',
  delConfigBranch: 'DELETE system/home-branch-show-cfg/delete-cache',

  getShareList: 'GET system/home-share',
  getShareListHome: 'GET system/home-share/pages',
  saveShare: 'POST system/home-share',
  updateShare: 'PUT system/home-share/{id}',
  sortShare: 'PUT system/home-share/sort/{id}',
  delShare: 'DELETE system/home-share/{id}',

  homeConfigLecturers: 'GET training/home-lecturer-cfg',
  homeCfgLecturersPage: 'GET training/home-lecturer-cfg/pages',
  addSaveLecturers: 'POST training/home-lecturer-cfg',
  delConfigLecturer: 'DELETE training/home-lecturer-cfg/{id}',
  homeLecturerSort: 'PUT training/home-lecturer-cfg/sort/{id}',
  saveHomeLecturerCfg: 'PUT training/home-lecturer-cfg/save-config/{id}',
  updateLecturerAvatar: 'PUT training/home-lecturer-cfg/image/{id}',
  getSelectLecturers: 'GET training/lecturer/select',
  getLecturerLevelList: 'GET training/lecturerLevel/manager',
  getRecentRecord: 'POST training/lecturer/recent-record',
  getTrainingSource: 'POST training/resource-pool/recommend-page',

  getPopularTopicList: 'GET system/topic/rank-watch',
  getCreditList: 'GET system/credit/rank-app',
  getCourseHourList: 'GET system/course-hour/rank-app',
  getIntegralList: 'GET system/integral-result/rank-app',
  getCreditInfo: 'GET system/credit/detail-hour-member',
  lectureApi: 'GET training/lecturer/is-lecture-other',
  teacherApi: 'GET training/class-teacher/other/is-teacher',
  getClassReportInfoByIds: 'GET training/student/class-student-report/me-report-by-ids',
  getStudyTarget: 'GET training/student/credit-hour-target/process/main',
  getQualificationIds: 'GET training/qualification-student/findByIds',
  validateMarkPaper: 'GET exam/exam/front/validate-mark-paper',
  findExamRecordsByIds: 'GET exam/exam-record/front/find-by-ids',
  findExamsByIds: 'GET exam/exam/front/find-by-ids',
  findWorksJuryByIds: 'GET mix-biz/works-jury/find-by-ids',
  getCoinInfo: 'GET knowledge-operation/currency/person-currency-account/new',
  otherSimpleApi: 'GET mix-biz/expert/other-simple',
  getPopularPostsList: 'GET mix-biz/question/home-hot',

  /** Sharers, communities and articles to choose from, and those that a block shows. */
  getEnjoyNumList: 'GET knowledge-operation/come-enjoy/get-brief',
  getCircleList: 'GET knowledge-operation/knowledge-circle/get-brief',
  getShareContentList: 'GET knowledge-operation/question/get-brief',
  getBindingContentList: 'GET knowledge-operation/binding-content/list-page',
  bindingContent: 'POST knowledge-operation/binding-content',
  updateCfgContent: 'PUT knowledge-operation/binding-content/image/{id}',
  delCfgContent: 'DELETE knowledge-operation/binding-content/{id}',
} as const satisfies Record<string, `${'GET' | 'POST' | 'PUT' | 'DELETE'} ${string}`>

/**
 * Nothing checks the answer against `T`: the type is the caller's word. An entry with "{id}" needs
 * an `id`, for one left out counts as an empty text and is filled in without complaint. A failed
 * request rejects to the caller.
 */
export async function askHomeDesign<T = unknown>(
  name: keyof typeof homeDesignRequests,
  { id = '', query, body }: { id?: string; query?: object; body?: object } = {},
): Promise<T> {
  // The single space parts the two pieces: "PUT system/home-share/{id}" gives "PUT" and
  // "system/home-share/{id}". A second space in an entry would cut its path short, since a third
  // piece is dropped.
  const [method, path] = homeDesignRequests[name].split(' ') as ['GET' | 'POST' | 'PUT' | 'DELETE', string]
  // The id comes from a function because a plain replacement text would have "$&" and the like in
  // it read as patterns. Only the first "{id}" is filled, so an entry may hold just one; a path
  // without it stays unchanged and an id passed along is ignored.
  const url = servicePath(path.replace('{id}', () => idPath(id)))
  // `http.request` answers with more than the data, so the body is taken out here and callers get
  // only that.
  return (await http.request<T>({ method, url, params: query, body })).body
}

/** Another gateway answers it. */
export const getSpecialClassList = (params: object): Promise<unknown> =>
  http.get('gwapi/v1/saas-stu/web-biz/latest/train/classInfo/special-class', {
    params,
    headers: { permitEnable: 'false' },
  })

/**
 * Fields beyond the id are let through unnamed, and they all reach the service in the body.
 */
interface HomeModule {
  id: string
  [field: string]: unknown
}
/** Stores a block's module as its panel has changed it; `isFromDatabase`: one that the stored page has already stays as it is. */
export async function validateModule(
  module: HomeModule,
  isFromDatabase: boolean,
  page: { homeConfigId: string; clientType?: number; homeModuleIdFromDB?: readonly string[] },
): Promise<void> {
  // Without a list of stored ids no module counts as stored, so everything is saved.
  const { homeConfigId, clientType, homeModuleIdFromDB = [] } = page
  // Both conditions must hold. With "m1" in the list, module "m1" is skipped when `isFromDatabase`
  // is true, but saved when it is false.
  if (isFromDatabase && homeModuleIdFromDB.includes(module.id)) return
  // The module is spread last, so its own fields win over those of the page: a module with
  // `clientType` 1 on a page with 2 is sent with 1. Moving the spread forward would overwrite such
  // values.
  const body = { homeConfigId, moduleCode: 'module', regionCode: 'module', clientType, ...module }
  // The id stands in the path as well as in the body. Waiting here lets a failed save reach the
  // caller; the answer itself is dropped.
  await askHomeDesign('saveHomeModuleCfg', { id: module.id, body })
}
