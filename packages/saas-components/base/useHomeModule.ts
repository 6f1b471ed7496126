import { computed, onScopeDispose, ref, watch, type ComputedRef } from 'vue'
import { quietly } from '@/common/quietly'
import { getHomeModuleId } from '../api/homeConfig.api'
import { useSaasData } from './saasData'
import type { WidgetProps } from './widget.types'

/** Widgets that keep their data in a module of their own. */
const WITH_MODULE = [
  'HomeBanner',
  'SmallBanner',
  'Lecturer',
  'AppLecturer',
  'AppHomeBanner',
  'AppSmallBanner',
  'Custom',
  'AppCustom',
  'News',
  'AppNews',
  'KnowledgeEnjoy',
  'KnowledgeCircle',
  'KnowledgeContent',
  'AppKnowledgeContent',
  'AppKnowledgeEnjoy',
  'AppKnowledgeCircle',
  'TitleMixTab',
  'ProductList',
  'AppProductList',
  'AppMicroclassList',
  'CompetitionArea',
  'SharedCourse',
  'AppSharedCourse',
]

/**
 * The id under which a widget's data are kept. In the page designer a widget that was just placed asks for one,
 * `handleConfigData` hears what its panel changes, and `reloadTab` of which tab (its module's id) the list has changed at the server.
 */
export function useHomeModule<Item>(
  props: WidgetProps,
  handleConfigData: (list?: Item[]) => void,
  reloadTab?: (id: string) => void,
): ComputedRef<string | undefined> {
  const made = ref<string>()
  const moduleId = computed(() => props.compData.compAttr.moduleUniqeId || made.value)
  if (!props.preview) return moduleId

  const { branch } = useSaasData()
  async function askForId() {
    const { name = '', client, compAttr } = props.compData
    if (compAttr.moduleUniqeId || !WITH_MODULE.includes(name)) return
    const { id } = await getHomeModuleId({
      name,
      homeConfigId: branch.id,
      moduleCode: 'module',
      regionCode: 'module',
      clientType: client,
    })
    // The designer stores the settings with the page.
    Object.assign(compAttr, { moduleUniqeId: id }, name === 'AppCustom' && { tagOffModuleId: id })
    made.value = id
  }
  quietly('module of the widget', askForId())

  const { key } = props.compData
  watch(
    moduleId,
    (id, _old, onGone) => {
      // Some panels call the widget by its place, others by its module.
      const names = new Set([key, id].filter(Boolean).map((name) => `UPDATE_RENDER${name}`))
      const heard = [...names].map((event) => [event, handleConfigData] as const)
      heard.forEach(([event, hear]) => props.eventBus?.$on(event, hear))
      onGone(() => heard.forEach(([event, hear]) => props.eventBus?.$off(event, hear)))
    },
    { immediate: true },
  )
  if (reloadTab) {
    const event = `UPDATE_RENDER_TAB${key}`
    props.eventBus?.$on(event, reloadTab)
    onScopeDispose(() => props.eventBus?.$off(event, reloadTab))
  }
  return moduleId
}
