/*
 * Loads the first scenes as soon as it is called and keeps the total beside them; `hasMore`
 * follows from comparing the two.
 */
import { computed, ref } from 'vue'
import { quietly } from '@/common/quietly'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { getSceneList, type AiScene } from '../shared/suggestions.api'

const PLACES = 4

/** The tenant's scenes: four tiles, or three and one that brings the others. */
export function useScenes() {
  const scenes = ref<AiScene[]>([])
  const total = ref(0)
  const hasMore = computed(() => scenes.value.length < total.value)

  quietly(
    'scenes',
    getSceneList({ page: 1, pageSize: PLACES }).then(({ items, recordCount }) => {
      total.value = recordCount ?? 0
      // A total of 4 shows all 4; a total of 5 keeps 3, leaving the fourth place for the tile that
      // opens the rest.
      scenes.value = items.slice(0, total.value > PLACES ? PLACES - 1 : undefined)
    }),
  )
  // On failure scenes and total stay as they were, so `hasMore` remains true and the member can
  // try again.
  const { submit: showAll } = useSubmit(() =>
    getSceneList({ page: 1, pageSize: total.value }).then(
      ({ items }) => {
        scenes.value = items
        // Some may have gone meanwhile.
        total.value = items.length
      },
      (failure: unknown) => console.warn('scenes', failure),
    ),
  )
  return { scenes, hasMore, showAll }
}
