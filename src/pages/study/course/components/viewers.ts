import { defineAsyncComponent, type Component } from 'vue'
import type { ActivePlayer } from '../detail/coursePage'

/** What shows a section in the player area; each loads with its first section. Sound ("c-audio") and pictures ("c-image") join here. */
export const viewers: Partial<Record<ActivePlayer, Component>> = {
  'c-video': defineAsyncComponent(() => import('@/components/CourseVideo/CourseVideoSection.vue')),
}
