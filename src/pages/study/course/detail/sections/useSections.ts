import { until } from '@vueuse/core'
import { nextTick, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { browseDetailApp } from '@/common/guests/guests'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import type { HttpFailure } from '@/common/request/http.types'
import { root } from '@/common/root'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { openAiPractice } from '@/components/study/practice/openAiPractice'
import { sectionTypes } from '@/components/study/rules/courseRule'
import type { Place } from '@/components/study/rules/sections'
import type { CourseChapter, CourseSection, SectionPlayOptions, SectionType } from '@/contracts/course'
import { preloadVideo } from '../../components/viewers'
import type { ActivePlayer, CoursePage } from '../coursePage'
import { loadFaceChecks } from '../face-verification/courseFaces'
import type { StudyLog } from '../guards/useStudyLog'
import { useListeningForm } from '../listening/useListeningForm'
import { findFile, findForm, findVideo, posterOf, soundOf } from './media'
import { openUrlPage } from './openPlace'
import { heldBackBy } from './order'
import { emptyOptions, offersSound, playOptions } from './playOptions'
import type { useDocuments } from './useDocuments'

interface Viewers extends ReturnType<typeof useDocuments> {
  openLink: (section: CourseSection) => Promise<void>
  log: StudyLog
  /** The company's settings of the players are in, or can't be had. */
  whenPlayers: () => Promise<unknown>
}

const { scorm, task, exam, survey, assessment, coach } = sectionTypes
/** They take down who answers. */
const OF_MEMBERS: readonly SectionType[] = [scorm, task, exam, survey, assessment, coach]

type Opener = (section: CourseSection, isOver: () => boolean) => Promise<void>

/** Opens the sections of the course: in the player area, or in the page or viewer that shows their kind. */
export function useSections(page: CoursePage, { toPDF, toEpub, openLink, log, whenPlayers }: Viewers) {
  const { state, courseId, params, player, isOpenPreview, isPreview, isForGuests } = page
  const study = useStudyStore()
  const players = usePlayersStore()
  const { hasConvert, toBroast } = useListeningForm(page, log, whenPlayers)

  function show(component: ActivePlayer, found: Partial<SectionPlayOptions>, section: CourseSection): void {
    state.options = playOptions(found, section, { courseId, place: params.value, checkPoints: state.faces?.points })
    state.activePlayer = component
  }

  /** Only those who study are checked. */
  const findFaces = async (section: CourseSection) =>
    state.canPlay && !isOpenPreview && !page.isPreview ? loadFaceChecks(section) : undefined

  const hasSoundForm = (section: CourseSection, skipStatus?: number) =>
    offersSound(section, { hasSound: Boolean(state.audioItem), hasFaceChecks: Boolean(state.faces), skipStatus })

  const gotoMediaMp4: Opener = async (section, isOver) => {
    preloadVideo()
    const [{ sources, options }, faces] = await Promise.all([
      findVideo(
        section,
        { id: courseId, cover: study.courseInfo.cover, isForGuests: isForGuests || isOpenPreview },
        whenPlayers(),
      ),
      findFaces(section),
    ])
    if (isOver()) return
    state.faces = faces
    state.videoItem = sources
    state.audioItem = soundOf(sources)
    show('c-video', { ...options, isShowAudioIcon: hasSoundForm(section, options.skipStatus) }, section)
  }

  /** It streams from elsewhere, whatever the company's own videos do; the player gives the flag back. */
  const gotoOnlineVideo: Opener = async (section, isOver) => {
    const [faces] = await Promise.all([findFaces(section), whenPlayers()])
    if (isOver()) return
    state.faces = faces
    const { alivideoflag, cacheCourseVideoType } = players
    if (!cacheCourseVideoType.sectionType)
      players.SET_CACHE_COURSE_VIDEOTYPE({ sectionType: sectionTypes.networkVideo, alivideoflag })
    players.ALI_VIDEO_FLAG(true)
    const { url = '', resourceId, body } = section as CourseSection & { body?: SectionPlayOptions['sourcesList'] }
    show(
      'c-video',
      {
        imgCover: posterOf(study.courseInfo.cover),
        url,
        sourcesList: body,
        type: 'video/mp4',
        attachmentId: resourceId,
      },
      section,
    )
  }

  const gotoMedia =
    (component: 'c-audio' | 'c-image'): Opener =>
    async (section, isOver) => {
      players.SET_VIDOE_TYPE(false)
      // A picture counts from the moment it is shown: its log is open by then.
      const [found] = await Promise.all([
        findFile(section, courseId),
        component === 'c-image' && root.isConnectNetwork && log.openLog(section.id),
      ])
      if (isOver()) return
      players.SET_CUR_MP3_URL(found.url ?? '')
      players.SET_MP3_TYPE(true)
      show(
        component,
        {
          imgCover: posterOf(study.courseInfo.cover),
          ...found,
          isShowAudioIcon: component === 'c-audio' && hasConvert(section),
        },
        section,
      )
    }

  /** Viewers with pages of their own send nothing without a log. A member who has gone elsewhere meanwhile stays there. */
  const logged =
    (open: (section: CourseSection, isHere: () => boolean) => Promise<void>): Opener =>
    async (section, isOver) => {
      const from = currentPage()
      const isHere = () => currentPage() === from
      state.options = playOptions({}, section, { courseId, place: params.value })
      if (root.isConnectNetwork) await log.openLog(section.id)
      if (isOver()) return
      state.activePlayer = 'c-default'
      if (isHere()) await open(section, isHere)
    }
  async function openCourseware(section: CourseSection, isHere: () => boolean): Promise<void> {
    const { viewUrl: url } = await dispatch('getCourseWare', section.resourceId)
    if (isHere()) await openUrlPage({ ...state.options, url, resourceId: section.resourceId })
  }
  /** A package tells its own study, unless it doesn't know of which section; the page finds its items. */
  const openPackage = ({ id, name, resourceId, attachmentId, isCloud }: CourseSection): Promise<void> =>
    openPage({
      name: 'CourseUrl',
      params: {
        sectionType: 'scorm',
        ...(!isPreview && { id, courseId }),
        name,
        resourceId: attachmentId || resourceId,
        isCloud,
        progress: 'false',
      },
    })
  const toTask = ({ resourceId }: CourseSection): Promise<void> =>
    openPage({ path: `/workDetails/null/${resourceId}`, query: { memberId: root.global.currentUser?.id } })
  const activity =
    (open: (section: CourseSection) => Promise<unknown>): Opener =>
    async (section) => {
      state.activePlayer = 'c-default'
      await open(section)
    }
  const toSurvey = activity(({ id: sectionId, resourceId: id }) =>
    dispatch('before_research', { id, businessId: courseId, type: 'course', sectionId }),
  )

  const openers: Partial<Record<SectionType, Opener>> = {
    [sectionTypes.pdf]: logged(toPDF),
    [sectionTypes.image]: gotoMedia('c-image'),
    [sectionTypes.url]: logged(openLink),
    [sectionTypes.scorm]: logged(openPackage),
    [sectionTypes.mp3]: gotoMedia('c-audio'),
    [sectionTypes.mp4]: gotoMediaMp4,
    [sectionTypes.epub]: logged(toEpub),
    [sectionTypes.task]: activity(toTask),
    [sectionTypes.exam]: activity(({ id: sectionId, resourceId: id }) =>
      dispatch('before_exam', { id, type: 'course/subject', sectionId }),
    ),
    [sectionTypes.survey]: toSurvey,
    [sectionTypes.assessment]: toSurvey,
    [sectionTypes.kj]: logged(openCourseware),
    [sectionTypes.networkVideo]: gotoOnlineVideo,
    [sectionTypes.coach]: activity(({ resourceId }) => openAiPractice(resourceId, 'course')),
    recording: gotoMedia('c-audio'),
  }

  function showNothing(): void {
    state.activePlayer = 'c-default'
    toast(t(tipsMap.msg4))
  }

  let turn = 0
  async function open(section: CourseSection): Promise<void> {
    const own = ++turn
    const isOver = () => own !== turn
    state.hasFailed = false
    const opener = openers[section.sectionType]
    if (!opener) return showNothing()
    try {
      await opener(section, isOver)
    } catch (failure) {
      if (isOver()) return
      console.warn('section', failure)
      const { errorCode } = (failure as Partial<HttpFailure>).body ?? {}
      if (errorCode === 'unserved') return showNothing()
      state.activePlayer = 'c-default'
      state.hasFailed = true
      if (errorCode) showFailure(failure)
    }
  }

  async function activate(chapter: CourseChapter, section: CourseSection): Promise<void> {
    // First the old section goes: its last commit still needs what the stores hold of it.
    state.activePlayer = ''
    await nextTick()
    Object.assign(state, {
      selectedSection: section,
      options: emptyOptions(),
      videoItem: undefined,
      audioItem: undefined,
      faces: undefined,
    })
    players.SET_VIDEO_SWITCH_FLAG('video')
    players.SET_VIDOE_TYPE(true)
    players.SET_MP3_TYPE(false)
    study.SET_ACTIVE_SECTION_DATA(section)
    study.SET_ACTIVE_CHAPTER(chapter.id)
    study.SET_ACTIVE_SECTION(section.resourceId)
  }

  const isLeft = useLeft()
  /** The phone's small window goes along. */
  const isAway = () => isLeft() && !players.isVideoPip

  /** The phone's own players don't say whether they play. */
  const standsStill = () => ['init', 'pause', 'ended'].includes(player.value?.getPlayerStatus?.() ?? '')

  /** What was watched until this tap may have finished the section before: it is told first, and the service asked again. */
  async function whyHeldBack(chapter: CourseChapter, section: CourseSection): Promise<string | undefined> {
    const ask = () => heldBackBy(chapter, section)
    if (!ask()) return undefined
    // What stands still has told all.
    if (player.value?.commitProgress && !standsStill()) {
      player.value.commitProgress()
      await until(() => players.prevCompletedLocation).changed({ timeout: 1000 })
    }
    await dispatch('updateCourseProgress').catch((failure: unknown) => console.warn('progress', failure))
    return ask()
  }

  /** A page over the course has left word where to go on. */
  function askedElsewhere(): Place | undefined {
    const { coursePosId, courseChapters } = study
    if (!coursePosId) return undefined
    study.SET_COURSE_POS_ID('')
    const chapter = courseChapters.find(({ courseChapterSections }) =>
      courseChapterSections.some(({ id }) => id === coursePosId),
    )
    return chapter && { chapter, section: chapter.courseChapterSections.find(({ id }) => id === coursePosId)! }
  }

  let begun = 0
  /** Without a `tap` the course goes on where the member was, whatever the order rules say. */
  async function beginLearning(
    tap: unknown,
    ownChapter: CourseChapter,
    ownSection: CourseSection,
    isAgain = false,
  ): Promise<void> {
    const { chapter, section } = askedElsewhere() ?? { chapter: ownChapter, section: ownSection }
    const own = ++begun
    // Trials keep no order; once the course is bought they are sections like the others.
    const isTrial = Boolean(section.isTrialWatch) && (isOpenPreview || !state.canPlay)
    // Guests finish nothing: only a sign-in leads them on, whatever the order says.
    if (isOpenPreview && tap && !section.isTrialWatch && browseDetailApp()) return
    if (tap && !isTrial && !isPreview) {
      const heldBack = await whyHeldBack(chapter, section)
      // Meanwhile another one was tapped, or the member has left.
      if (own !== begun || isAway()) return
      if (heldBack) return toast(t(heldBack))
    }
    const isShown = state.selectedSection?.id === section.id && !['', 'c-default'].includes(state.activePlayer)
    if (isShown && !isAgain) return
    if (isForGuests && OF_MEMBERS.includes(section.sectionType) && browseDetailApp()) return
    await activate(chapter, section)
    if (isTrial || (!isOpenPreview && (state.canPlay || state.canTry))) await open(section)
    else state.activePlayer = 'c-default'
  }

  /** From the picture to the sound of a video, and back. */
  async function onSwitchVideoAndAudio(form: 'audio' | 'video'): Promise<void> {
    const { selectedSection: section, videoItem } = state
    if (study.trialWatchInfo.isCanPreview || isOpenPreview) return toast(t('mrl.103345'))
    if (form === 'audio' && hasConvert(section)) return toBroast(section)
    if (!section || !videoItem) return
    // A phone's own player may show the button where the video has to be watched.
    if (form === 'audio' && state.audioItem && !hasSoundForm(section, state.options.skipStatus))
      return toast(t('mrl.course.mustWatch'))
    const own = ++turn
    // It plays on until the other form is found.
    const found = await masked(() => findForm(form, section, videoItem, courseId)).catch(showFailure)
    if (!found || own !== turn) return
    section.lessonLocation = study.course.isRegisterCourse
      ? (player.value?.getProgress?.()?.currentTime ?? section.lessonLocation)
      : 0
    const held = {
      ...state.options,
      goesOn: !standsStill(),
    }
    players.SET_VIDEO_SWITCH_FLAG(form)
    players.VIDEO_CHANGE_AUDIO(true)
    players.SET_MP3_TYPE(form === 'audio')
    state.activePlayer = ''
    await nextTick()
    show(form === 'audio' ? 'c-audio' : 'c-video', { ...held, ...found }, section)
    // Not where a link had opened it.
    state.options.location = section.lessonLocation ?? 0
    players.VIDEO_CHANGE_AUDIO(false)
  }

  // Sections that end change what is open behind them.
  watch(
    () => state.multipleClient,
    (isElsewhere) => isElsewhere && turn++,
  )

  return { beginLearning, onSwitchVideoAndAudio }
}
export type Sections = ReturnType<typeof useSections>
