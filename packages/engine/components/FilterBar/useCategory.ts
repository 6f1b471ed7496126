import { computed, ref } from 'vue'
import { t } from '@/common/i18n/i18n'
import { wayTo, type CategoryNode } from '../../base/tree'

/** The category that a list is filtered by. Those below the third level stand over the list as tabs. */
export function useCategory(nodes: () => readonly CategoryNode[]) {
  const category = ref<CategoryNode>()
  const fourth = computed(() =>
    category.value && wayTo(nodes(), category.value.id)?.length === 2 ? (category.value.children ?? []) : [],
  )
  const tab = ref(0)
  function chooseCategory(own?: CategoryNode): void {
    category.value = own
    tab.value = 0
  }
  return {
    category,
    chooseCategory,
    tab,
    /** Their names, all of them first; empty where there are none. */
    tabs: computed(() => (fourth.value.length ? [t('mrl.105043'), ...fourth.value.map(({ name }) => name)] : [])),
    categoryId: computed(() => fourth.value[tab.value - 1]?.id ?? category.value?.id),
  }
}
