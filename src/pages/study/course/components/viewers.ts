import { defineAsyncComponent, type Component } from 'vue'
import type { ActivePlayer } from '../detail/coursePage'

const loadVideo = () => import('@/components/study/CourseVideo/CourseVideoSection.vue')
/** While the addresses of a video are asked for. */
export const preloadVideo = (): void => void loadVideo().catch((error: unknown) => console.warn('player', error))

/** What shows a section in the player area; each loads with its first section. */
export const viewers: Partial<Record<ActivePlayer, Component>> = {
  'c-video': defineAsyncComponent(loadVideo),
  'c-audio': defineAsyncComponent(() => import('@/components/study/CourseAudio/CourseAudioSection.vue')),
  'c-image': defineAsyncComponent(() => import('@/components/study/pictures/CourseImageSection.vue')),
}
