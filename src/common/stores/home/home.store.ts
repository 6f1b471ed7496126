import { defineStore } from 'pinia'
import type { FirstData } from '@/common/identity/session.types'
import type { HomeItem, UserProfile } from '../system/system.store'
import '../pinia'
import { keptGuestRules } from './keptGuestRules'
import './keptHome' // What is kept of the home goes with the session, whether or not a home was opened.

type Row = Record<string, unknown>

/** One entry of the footer as the tenant configures it. */
export interface FooterItem {
  id: string
  /** Page address; empty for a configured page, which has a `pageId`. */
  url: string
  pageId?: string
  img?: string
  name: string
  i18nKey?: string
  show?: boolean
  /** Open to guests. */
  access?: boolean
}

/** The kinds of detail page that guests may open. */
export interface DetailBrowse {
  course?: boolean
  subject?: boolean
  train?: boolean
  skill?: boolean
}

/** The tenant's own agreement files for one language. */
export interface AgencyConfig {
  isAppUserCustom?: number | boolean
  appUserCustomDataFilePath?: string
  isAppPrivacyCustom?: number | boolean
  appPrivacyCustomDataFilePath?: string
  isAppPayCustom?: number | boolean
  appPayCustomDataFilePath?: string
  [field: string]: unknown
}

/** What the sections of the organisation home show. */
const emptySections = () => ({
  homeBigBannerDatas: [] as Row[],
  homeSmallBannerDatas: [] as Row[],
  homeNav: [] as Row[],
  homeLayoutDatas: {} as Record<string, unknown>,
  homeHotDatas: {} as Record<string, unknown>,
  homeTeacherBillBoradDatas: [] as Row[],
  homeGuessYouLikeDatas: [] as Row[],
  homeHotNewCourseAndSubject: [] as Row[],
  homeBranchShowlist: [] as Row[],
  homeKnowledgeEnjoylist: [] as Row[],
  homeKnowledgeContentlist: [] as Row[],
  homeKnowledgeCirclelist: [] as Row[],
})

export const useHomeStore = defineStore('home', {
  state: () => ({
    ...emptySections(),
    /** The home's sections in their order. */
    homeSortDatas: [] as { moduleCode: string; regionCode?: string; [field: string]: unknown }[],
    /** How many section requests the running load has sent, and how many of them are still out; null once it is closed. */
    homeAjaxCountSave: 0,
    homeAjaxCount: null as number | null,
    /** The home has content to show. */
    homeLoadEnd: false,
    homeLoadStatue: 'loading' as 'loading' | 'notDatas' | 'loadError',
    homeHeadName: '',
    homeRedNumber: 0,
    homeUserFirstDatas: undefined as FirstData | undefined,
    homeUserDatas: undefined as UserProfile | undefined,
    /** The popup of the first sign-in is over. */
    homeUserOpen: false,
    /** The open home: its configuration, its type (0 an organisation's, else a branch's) and its organisation. */
    homeSelectConfigId: '',
    homeSelectConfigType: 0,
    homeSelectCompony: '',
    homeTopNavs: undefined as { homeConfig: HomeItem[]; businessConfig: HomeItem[] } | undefined,
    homeOrgNavConfig: {} as { switchStyle?: 'layout-1' | 'layout-2'; [field: string]: unknown },
    homeBottomNav: [] as FooterItem[],
    /** The kinds of details and the pages (by key, id or piece of the address) that guests may browse: those of the last home until this one tells. */
    ...keptGuestRules(),
    enableListPageTemp: [] as string[],
    /** The page from which a guest opened a detail. */
    homePageId: '',
    homeMoreTitleText: '',
    homeMoreBranchShowDatas: [] as Row[],
    newsList: [] as Row[],
    homeCourseList: [] as Row[],
    searchCourseListSelectIndex: -1,
    homeKnowledgeList: [] as Row[],
    /** Layout of the open business home, for its "more" pages. */
    localCanvas: undefined as unknown,
    agencyConfig: undefined as Record<string, AgencyConfig> | undefined,
    /** The member's user id in the live service. */
    genseeUid: '',
    /** Flips when the network goes: only its change means something. */
    netState: false,
    /** The member closed the recent-study bar. */
    isHomeFixedPopClosed: false,
    // No page needs these yet.
    homeTeacherModuleConfigId: '',
    homeNewId: '',
    homeMoreCourseAndSubject: [] as Row[],
    homeHotNewCourseAndSubjectHasNext: false,
    homeArticleTemplateDatas: {} as { title?: string; createTime?: number; content?: string },
  }),
  getters: {
    /** The footer's shown entries. */
    homeBottomNavConfig: (state) => state.homeBottomNav.filter(({ show }) => show),
  },
  actions: {
    HOME_EMPTY_ALL_DATAS() {
      Object.assign(this, emptySections())
    },
    HOME_SET_SORT_DATAS(sections: { moduleCode: string; regionCode?: string; [field: string]: unknown }[]) {
      this.homeSortDatas = sections
    },
    /** Null closes the load; a number starts one with so many requests; without an argument one more has answered. */
    HOME_SUB_HOME_AJAX_COUNT_SET(count?: number | null) {
      if (count === undefined) {
        if (this.homeAjaxCount) this.homeAjaxCount--
        return
      }
      this.homeAjaxCount = count
      if (count !== null) this.homeAjaxCountSave = count
    },
    HOME_LOAD_END(hasContent: boolean) {
      this.homeLoadEnd = hasContent
    },
    HOME_LOAD_STATUE(status: 'loading' | 'notDatas' | 'loadError') {
      this.homeLoadStatue = status
    },
    HOME_SET_HOME_HEAD_NAME(name: string) {
      this.homeHeadName = name
    },
    HOME_SET_RED_NUMBER(count: number) {
      this.homeRedNumber = count
    },
    HOME_SET_USER_FIRST_DATAS(first: FirstData) {
      this.homeUserFirstDatas = first
    },
    HOME_SET_USER_DATAS(profile: UserProfile) {
      this.homeUserDatas = profile
    },
    HOME_SET_USER_OPEN(isOver: boolean) {
      this.homeUserOpen = isOver
    },
    HOME_SET_SELECT_CONFIG({
      id,
      type = 0,
      organizationId = '',
    }: {
      id: string
      type?: number
      organizationId?: string
    }) {
      this.homeSelectConfigId = id
      this.homeSelectConfigType = type
      this.homeSelectCompony = organizationId
    },
    HOME_SET_TOP_NAVS(navs: { homeConfig: HomeItem[]; businessConfig: HomeItem[] }) {
      this.homeTopNavs = navs
    },
    HOME_SET_BOTTOM_NAV(items: FooterItem[]) {
      this.homeBottomNav = items
    },
    HOME_SET_BOTTOM_ENABLE_LIST(pages: string[]) {
      this.enableListPage = pages
    },
    HOME_SET_DETAIL_BROWSE(kinds: DetailBrowse) {
      this.enableDetailBrowse = kinds
    },
    HOME_SET_PAGE_ID(id: string) {
      this.homePageId = id
    },
    HOME_SET_MORE_TITLE(title: string) {
      this.homeMoreTitleText = title
    },
    CLE_SET_NEWS_LIST(news: Row[]) {
      this.newsList = news
    },
    SET_LOCAL_CANVAS(layout: unknown) {
      this.localCanvas = layout
    },
    SET_AGENCY_CONFIG(config: Record<string, AgencyConfig> | undefined) {
      this.agencyConfig = config
    },
    USER_CLOSE_HOME_FIXED_POP(isClosed: boolean) {
      this.isHomeFixedPopClosed = isClosed
    },
    // No page needs these yet.
    HOME_SET_BOTTOM_ENABLE_LIST_TEMP(pages: string[]) {
      this.enableListPageTemp = pages
    },
    HOME_CLEAR_HOME_MORE_BRANCH_SHOW() {
      this.homeMoreBranchShowDatas = []
    },
    HOME_SET_NET_STATE() {
      this.netState = !this.netState
    },
  },
})
