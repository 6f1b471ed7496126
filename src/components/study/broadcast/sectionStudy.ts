import { defineComponent, onBeforeUnmount, type PropType } from 'vue'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import type { CourseAudioCalls } from '@/components/players/CourseAudio/courseAudio.types'
import type { CourseSection } from '@/contracts/course'
import { useMediaStudy } from '../learned/useMediaStudy'

const DOCUMENT = 1

/** The study of one section that is listened to. It shows nothing, and goes with its section while the player stays: a locked phone lets no other begin. */
export default defineComponent({
  name: 'SectionStudy',
  props: {
    section: { type: Object as PropType<CourseSection>, required: true },
    player: { type: Function as PropType<() => CourseAudioCalls | null>, required: true },
    preview: Boolean,
    frompage: { type: String, default: '' },
  },
  /** It has ended, and its last commit is answered or has to wait for the network. */
  emits: ['ended'],
  setup({ section, player, preview, frompage }, { emit, expose }) {
    const isDocument = section.sectionType === DOCUMENT
    const commits = useMediaStudy({
      player,
      kind: isDocument ? 'doc' : 'video',
      tag: 'audioProgress',
      totalTime: () => section.totalTime ?? 0,
      tellsStretches: () => !isDocument && !frompage,
      isBarred: () => preview,
      extraTime: () => Number(section.changeDurationTime) || 0,
      ended: () => emit('ended'),
    })
    const { state } = commits

    onBeforeUnmount(() => {
      if (!isDocument || preview || state.isPlayerEnded) return
      const place = {
        courseId: section.courseId,
        attachmentId: section.attachmentId ?? '',
        lessonLocation: player()?.getVideoCurrentTime() ?? 0,
      }
      quietly(
        'place in the document',
        dispatch('pdfLocation', { ...place, lessonLocation: Math.floor(place.lessonLocation) }),
      )
    })
    expose(commits)
    return () => null
  },
})
export type SectionStudyCalls = ReturnType<typeof useMediaStudy>
