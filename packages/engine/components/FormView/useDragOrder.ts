import Sortable from 'sortablejs'
import { onBeforeUnmount, onMounted, type Ref } from 'vue'

/** Entries of a list are dragged into another order by what bears the class "handle". */
export function useDragOrder<Item>(
  list: Readonly<Ref<HTMLElement | null>>,
  items: () => readonly Item[],
  put: (items: Item[]) => void,
): void {
  let sortable: Sortable | undefined
  onMounted(() => {
    sortable = Sortable.create(list.value!, {
      handle: '.handle',
      onEnd({ oldIndex = 0, newIndex = 0 }) {
        const moved = [...items()]
        moved.splice(newIndex, 0, ...moved.splice(oldIndex, 1))
        put(moved)
      },
    })
  })
  onBeforeUnmount(() => sortable?.destroy())
}
