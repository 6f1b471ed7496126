import { promiseTimeout, useEventListener } from '@vueuse/core'
import { onScopeDispose, watch } from 'vue'
import { onBeforeRouteLeave, type RouteLocationNormalized } from 'vue-router'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { isCovered } from '@/common/navigation/backToClose'
import { openPage, useAppRouter } from '@/common/navigation/navigation'
import { whenDrawn } from '@/common/platform/whenDrawn'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { cachedFirstData, whenFirstData, whenSettings } from '@/common/session/session'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useCourseListStore } from '@/common/stores/study/courseList.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { socketIo } from '@/components/study/rules/studySocket'
import { firstPlace } from '@/components/study/rules/sections'
import type { CourseInfo, CourseSection } from '@/contracts/course'
import { askForCourse, takeEarly } from '../../earlyCourse'
import type { CoursePage } from '../coursePage'
import { showCourseLook } from '../phoneLook'
import { heldBackBy } from '../sections/order'
import { setProgressParams, withAppFrom } from './entrance'
import { isOfExam, isOwnPage, noteWayToTutor, reportVisit } from './leaving'

/** The stores hold one course for all of them. */
const COURSE_PAGES = ['course-detail-index', 'course-detail-preview', 'resources-course-index', 'previewCourseDetail']

interface Steps {
  /** The price decides whether anything may start. */
  refreshPriceInfo: () => Promise<void>
  openSocket: () => Promise<void>
  /** The course is in the stores: whatever shows or counts it gets ready. */
  prepare: () => void
  /** What runs only while the course is in front. */
  rest: () => void
  /** The stores have shown another course meanwhile. */
  reload: () => Promise<void>
}

/** Loads the course, and looks after the page from the first visit to the last. */
export function useCourseVisit(page: CoursePage, { refreshPriceInfo, openSocket, prepare, rest, reload }: Steps) {
  const { state, courseId, params, source, isOpenPreview, isPreview, isPlain, pageName, routeName, stay } = page
  const study = useStudyStore()
  const players = usePlayersStore()
  const sys = useSysStore()
  const router = useAppRouter()
  const cameFrom = router.options.history.state.back ? previousName() : undefined

  /** The page under this one in the history. */
  function previousName(): string | undefined {
    const { name } = router.resolve(String(router.options.history.state.back))
    return name === undefined || name === null ? undefined : String(name)
  }

  const organizationId = async () =>
    page.orgId ??
    (root.global.currentUser ?? (cachedFirstData() ?? (await whenFirstData())).currentUser)?.rootOrganization?.id ??
    root.global.organization?.id ??
    '1'
  /** The players' settings don't hold up the page, only the first video. */
  const playerSettings = organizationId()
    .then((id) => {
      quietly('download button', dispatch('getDownloadBtnConfig', { key: 'APP_FUNCTION_CONFIG', organizationId: id }))
      return dispatch('chooseVideo', { id })
    })
    .catch((failure: unknown) => console.warn('player settings', failure))

  /** The file that the page was opened for. A link leads past the order of the course no more than a tap does. */
  function findWanted(): CourseSection | undefined {
    const { attachmentId } = params.value
    const isWanted = (section: CourseSection) => Boolean(attachmentId) && section.attachmentId === attachmentId
    const chapter = study.courseChapters.find(({ courseChapterSections }) => courseChapterSections.some(isWanted))
    const wanted = chapter?.courseChapterSections.find(isWanted)
    if (!chapter || !wanted || !state.canPlay || isPreview || isOpenPreview) return wanted
    const heldBack = heldBackBy(chapter, wanted)
    if (!heldBack) return wanted
    toast(t(heldBack))
    return undefined
  }

  /** The section to study becomes the current one; the catalogue follows it. */
  function choosePlace(course: Partial<CourseInfo>): void {
    study.SET_CURRENT_RESOURCEID((findWanted() ?? firstPlace(course)?.section)?.resourceId ?? '')
  }

  async function getInit(course: CourseInfo): Promise<void> {
    prepare()
    state.hasFailed = false
    try {
      await refreshPriceInfo()
    } catch (failure) {
      console.warn('price', failure)
      state.hasFailed = true
      return
    }
    if (isInFront && study.courseInfo.id === courseId) choosePlace(course)
  }

  let asked: Promise<void> | undefined
  async function load(): Promise<CourseInfo> {
    const early = takeEarly(courseId)
    study.SET_CURRENT_RESOURCEID('')
    study.SET_ACTIVE_SECTION_DATA({})
    study.SET_ACTIVE_SECTION('')
    Object.assign(state, { activePlayer: 'c-default', selectedSection: undefined })
    const [course] = await Promise.all([
      early ?? askForCourse({ ...source.value, ...page.asked }),
      whenSettings(),
      whenDrawn(),
    ])
    // The member has left meanwhile.
    if (!isInFront) return course
    stay.since = Date.now()
    setProgressParams(cameFrom, params.value.entrance)
    if (!state.multipleClient) quietly('study socket', openSocket())
    useCourseListStore().UPDATE_COURSE_LIST_ITEM({ id: courseId, next: (row) => (row.visits = (row.visits ?? 0) + 1) })
    if (cameFrom !== 'AudioSceen') players.SET_VIDEO_SWITCH_FLAG('video')
    quietly(
      'share card',
      dispatch('wechatConfig', {
        imgUrl: getModuleCoverUrl(course.coverPath ?? course.cover, 'course', true),
        title: course.name,
      }),
    )
    asked = getInit(course)
    return course
  }

  // From the home's bar the way back leads to all courses. What covers the page closes first.
  if (params.value.jumpFrom === 'homeFixedPop')
    onBeforeRouteLeave((to) =>
      to.name === 'home-index' && !isCovered()
        ? { path: '/study/course/index', query: { routeTitle: t('mrl.105055') } }
        : true,
    )

  showCourseLook(true)
  const isMine = ({ name, params: { id, resourceId } }: RouteLocationNormalized) =>
    name === routeName && (id ?? resourceId) === courseId
  let isInFront = true
  let lastPage: unknown

  /** Only for a step that was taken: Back may just have closed a popup. */
  function leave(to: RouteLocationNormalized): void {
    const isSmall = players.isVideoPip
    useHomeStore().HOME_SET_PAGE_ID('')
    noteWayToTutor(to.name)
    rest()
    if (!isOpenPreview && !isPlain && study.courseInfo.id === courseId)
      reportVisit(courseId, study.courseChapters, stay.since)
    players.VIDEO_CHANGE_AUDIO(true)
    if (!isOwnPage(to.name)) {
      if (!isSmall) socketIo.disconnect()
      study.SET_CURRENT_RESOURCEID('')
    }
    players.SET_VIDOE_TYPE(true)
    players.SET_MP3_TYPE(true)
    players.SET_VIDEO_DISPLAY(true)
    showCourseLook(false)
  }

  async function comeBack(): Promise<void> {
    players.VIDEO_CHANGE_AUDIO(false)
    study.SET_CLICK_ARRACHMENTFLAG(false)
    showCourseLook(true)
    stay.since = Date.now()
    if (study.courseInfo.id !== courseId) return reload()
    if (!study.course.currentResourceId) study.SET_CURRENT_RESOURCEID(study.activeSection)
    if (!state.multipleClient && !isOwnPage(lastPage)) quietly('study socket', openSocket())
    if (isPreview) return
    // The page that was closed tells its last seconds first.
    await promiseTimeout(500)
    await dispatch('updateCourseProgress', isOfExam(lastPage))
  }

  watch(
    router.currentRoute,
    (to, from) => {
      if (isMine(to) === isInFront) return
      isInFront = !isInFront
      lastPage = from.name
      if (isInFront) quietly('back in the course', comeBack())
      else leave(to)
    },
    { flush: 'sync' },
  )

  /** The shell keeps what lies behind in the history. A course that was left for good is built afresh, one whose video plays on stays. */
  onScopeDispose(
    router.afterEach((to, _from, failure) => {
      if (failure || isInFront) return
      // The stores are about to hold another course: this one tells its last seconds now, and its small window goes.
      if (COURSE_PAGES.includes(String(to.name)) && study.courseInfo.id === courseId) {
        state.activePlayer = 'c-default'
        players.SET_VIDEO_PIP_STATE(false)
      }
      if (players.isVideoPip) sys.ADD_KEEP_ROUTE(pageName)
      else if (!isOwnPage(to.name) && to.name !== 'topicDetails' && to.name !== routeName) sys.DEL_KEEP_ROUTE(pageName)
    }),
  )

  /** The phone's small window has gone, or leads back here. */
  useEventListener(document, 'stopPip', (event: Event) => {
    if (study.courseInfo.id !== courseId) return
    players.SET_VIDEO_PIP_STATE(false)
    if (isInFront) return
    const { toDetailFlag, routerPath = '' } =
      (event as CustomEvent<{ toDetailFlag?: boolean; routerPath?: string } | null>).detail ?? {}
    if (toDetailFlag) return quietly('back in the course', openPage(withAppFrom(routerPath)))
    sys.DEL_KEEP_ROUTE(pageName)
    socketIo.disconnect()
  })

  return {
    load,
    whenPlayers: () => playerSettings,
    /** The price that the visit began with is in, or can't be had. */
    whenAsked: () => asked,
    /** Asks for the price again, and goes on from there. */
    retry: () => getInit(study.courseInfo as CourseInfo),
  }
}
