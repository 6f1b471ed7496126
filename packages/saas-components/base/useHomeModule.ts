import { computed, onBeforeUnmount, onMounted, ref, type ComputedRef } from 'vue'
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
  const heard = Object.entries({ [`UPDATE_RENDER${key}`]: handleConfigData, [`UPDATE_RENDER_TAB${key}`]: reloadTab })
  onMounted(() => heard.forEach(([event, hear]) => hear && props.eventBus?.$on(event, hear)))
  onBeforeUnmount(() => heard.forEach(([event, hear]) => hear && props.eventBus?.$off(event, hear)))
  return moduleId
}
