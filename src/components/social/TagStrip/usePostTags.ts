import { onActivated, onDeactivated, onMounted, onUnmounted, watch } from 'vue'
import { useAskStore } from '@/common/stores/ask/ask.store'
import type { PostTag } from '@/contracts/ask'

/** The member comes back from making up a topic; from anywhere else the store may hold the topics of another post. */
const isFromTags = () =>
  String((history.state as { forward?: string | null } | null)?.forward ?? '').startsWith('/tabelManage')

/** The topics of a post are chosen in the community's store, where the page for new ones finds them. */
export function usePostTags(form: { tags: PostTag[] }): void {
  const ask = useAskStore()
  let isFront = true
  function put(tags: PostTag[]): void {
    ask.CLEAR_TABEL_ITEMS()
    tags.forEach(ask.SET_TABEL_ITEMS)
  }
  const take = () => void (form.tags = [...ask.tabelItems])
  // Not before the last page is gone: the form on it would take these for its own.
  onMounted(() => {
    // After a reload on that page the store holds only the new one.
    put(isFromTags() ? [...form.tags, ...ask.tabelItems] : form.tags)
    if (ask.tabelItems.length !== form.tags.length) take()
    watch(
      () => [...ask.tabelItems],
      () => isFront && take(),
    )
    // A stored draft that is laid over the form brings its own.
    watch(
      () => form.tags,
      (tags) => isFront && tags.map(({ id }) => id).join() !== ask.tabelItems.map(({ id }) => id).join() && put(tags),
    )
  })
  onDeactivated(() => (isFront = false))
  onActivated(() => {
    if (!isFront) (isFromTags() ? take : () => put(form.tags))()
    isFront = true
  })
  onUnmounted(ask.CLEAR_TABEL_ITEMS)
}
