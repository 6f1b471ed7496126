import { until } from '@vueuse/core'
import { nextTick, onScopeDispose, reactive, ref, shallowRef, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { ListeningCourse, SectionSound } from '@/components/study/broadcast/listeningCourse'
import { isFinished } from '@/components/study/rules/sections'
import { parseStretches, resetCanvasArray, startStretches } from '@/components/study/rules/watched'
import type { CourseSection } from '@/contracts/course'

const PAUSE = 2000
/** The service answers the last commit of a section, and only then is it finished. */
const LAST_WORD = 8000

interface Player {
  setAudioPlayerPause: () => void
  doPlay: () => void
  getVideoCurrentTime: () => number
}

/** Goes from section to section: the old one tells its last seconds, then the stores and the player hold the next. */
export function useListening(course: ListeningCourse, player: () => Player | null) {
  const study = useStudyStore()
  const players = usePlayersStore()
  const list = shallowRef<CourseSection[]>([])
  const activeSectionData = shallowRef<Partial<CourseSection>>({})
  const state = reactive({ chapterIndex: -1, hasFailed: false })
  let failure: unknown
  /** Counts the answers to last commits. */
  const settled = ref(0)

  let turn = 0
  /** What is on its way goes on until it is known that the tapped one may begin. */
  let tap = 0
  onScopeDispose(() => (turn++, tap++))

  /** The next one is found while this one plays: a locked phone may not give time for it later. */
  let ahead: { id: string; sound: Promise<SectionSound> } | undefined
  function findAhead(section: CourseSection | undefined): void {
    const sound = section && course.findSound(section)
    quietly('next sound', sound)
    ahead = section && sound && { id: section.id, sound }
  }
  /** The member has the phone in the pocket: what fails is tried again without them. */
  function findSound(section: CourseSection): Promise<SectionSound> {
    const sound = ahead?.id === section.id ? ahead.sound : course.findSound(section)
    ahead = undefined
    return sound.catch(() => course.findSound(section))
  }

  function hold(section: CourseSection): void {
    study.SET_ACTIVE_SECTION_DATA(section)
    study.SET_ACTIVE_CHAPTER(section.chapterId)
    study.SET_ACTIVE_SECTION(section.resourceId)
    players.SET_CANVAS_ARRAY(resetCanvasArray(section.totalTime ?? 0, parseStretches(startStretches(section))))
    players.SET_PREV_COMPLETEDLOCATION(section.completedLocation || '[]')
  }

  /** The place is the phone's own until the service tells it again. */
  function closeSection(hasEnded: boolean): void {
    const old = activeSectionData.value
    if (!old.id) return
    const second = hasEnded ? 0 : Math.floor(player()?.getVideoCurrentTime() ?? 0)
    Object.assign(old, old.sectionType === 1 ? { broastLocation: second } : { lessonLocation: second })
    player()?.setAudioPlayerPause()
    activeSectionData.value = {}
  }

  async function play(at: number, hasEnded = false): Promise<void> {
    const section = list.value[at]
    if (!section) return
    const own = ++turn
    Object.assign(state, { chapterIndex: at, hasFailed: false })
    closeSection(hasEnded)
    await nextTick()
    try {
      const sound = await findSound(section)
      if (own !== turn) return
      hold(section)
      activeSectionData.value = Object.assign(section, sound)
      findAhead(list.value[at + 1])
    } catch (error) {
      console.warn('sound', error)
      if (own !== turn) return
      failure = error
      state.hasFailed = true
    }
  }

  /** What was heard until now may have opened the section: the service has the last word. */
  async function whyHeldBack(section: CourseSection, hasEnded: boolean): Promise<string | undefined> {
    const ask = () => (course.preview ? undefined : course.heldBackBy(section))
    if (!ask()) return undefined
    const answers = () => `${settled.value} ${players.prevCompletedLocation}`
    if (!hasEnded) player()?.setAudioPlayerPause()
    await until(answers).changed({ timeout: hasEnded ? LAST_WORD : PAUSE })
    await dispatch('updateCourseProgress').catch((failure: unknown) => console.warn('progress', failure))
    return ask()
  }

  /** `hasEnded`: nobody has asked for it, the section before is over. */
  async function go(at: number, hasEnded = false): Promise<void> {
    const section = list.value[at]
    if (!section) return hasEnded ? undefined : toast(t(at < 0 ? 'mrl.listening.first' : 'mrl.listening.last'))
    const own = ++tap
    const heldBack = await whyHeldBack(section, hasEnded)
    if (own !== tap) return
    if (!heldBack) return play(at, hasEnded)
    toast(t(heldBack))
    if (!hasEnded) player()?.doPlay()
  }

  watch(
    () => root.isConnectNetwork,
    (isBack) => {
      if (isBack && state.hasFailed) void play(state.chapterIndex)
    },
  )
  // With each commit that the service accepts the list shows how far the member is.
  watch(
    () => players.prevCompletedLocation,
    () => {
      if (activeSectionData.value.id && !course.preview && !isFinished(activeSectionData.value))
        quietly('progress', dispatch('updateCourseProgress'))
    },
  )

  return {
    list,
    activeSectionData,
    state,
    go,
    /** The first one: without it there is nothing to show. */
    async begin(at: number): Promise<void> {
      if (at < 0) return
      await play(at)
      if (state.hasFailed) throw failure
    },
    retry: () => play(state.chapterIndex),
    /** The last commit of a section is answered. */
    onSettled: () => void settled.value++,
  }
}
