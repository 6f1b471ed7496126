import { computed, nextTick, onMounted, ref, watch } from 'vue'
import type { CompAttr, ConditionGroup, I18nText, PageComponent } from '@/contracts/lowCode'
import { allComponents } from '../../core/components'
import { isHiddenTab } from '../../core/operators'
import { usePage } from '../../core/page'
import { useHolder } from '../../core/place'
import type { ColumnSettings } from '../../core/view/columns'

interface TabOption {
  code?: number | string
  key: string
  label?: string
  labelI18n?: I18nText
  value?: unknown
  isHideByRule?: boolean
  rules?: ConditionGroup | null
}
export interface TabsSettings extends ColumnSettings {
  tabOptions?: TabOption[]
  currentTabKey?: string
  defaultTabKey?: string
  /** "top-left", "bottom-center", "left-top", "top-equidistribution", "simple-bottom-float-center". */
  tabPosition?: string
  /** Tabs whose content begins anew at each visit. */
  refreshTabs?: string[]
}

/** The page's value of the container counts its tabs from 1. */
const INDEX = 'current-tab-index'
const COUNT = 'tab-count'
type TabsValue = { [INDEX]?: number; [COUNT]?: number } | undefined

/** The nearest tab that stands: before the one that has gone, else behind it. */
export function nearestTab(all: string[], shown: string[], key: string): string | undefined {
  if (shown.includes(key) || !shown.length) return undefined
  const at = all.indexOf(key)
  const before = all.slice(0, Math.max(at, 0)).filter((one) => shown.includes(one))
  return before[before.length - 1] ?? shown[0]
}

/** Which tabs stand, which is open, and which have been drawn. The page's value follows, and may lead. */
export function useTabs(compData: PageComponent<TabsSettings>) {
  const page = usePage()
  const holder = useHolder()
  const attr = compData.compAttr as CompAttr & TabsSettings
  const all = computed(() => (attr.tabOptions?.length ? attr.tabOptions : [{ key: '1', label: '标签1' }]))
  const tabs = computed(() => all.value.filter((tab: TabOption) => !isHiddenTab(tab, page)))
  const keys = computed(() => tabs.value.map(({ key }) => String(key)))

  const value = () => holder.read(attr.uid) as TabsValue
  const told = Number(value()?.[INDEX])
  const current = ref(keys.value[told - 1] ?? String(attr.defaultTabKey ?? attr.currentTabKey ?? keys.value[0]))
  const select = (key: string | undefined) => void (key !== undefined && (current.value = key))

  watch(
    keys,
    (shown) =>
      select(
        nearestTab(
          all.value.map(({ key }) => String(key)),
          shown,
          current.value,
        ),
      ),
    { immediate: true },
  )
  watch(
    [current, keys],
    () => {
      const next = { [INDEX]: keys.value.indexOf(current.value) + 1, [COUNT]: keys.value.length }
      if (JSON.stringify(value()) !== JSON.stringify(next)) holder.write(attr.uid, next)
    },
    { immediate: true },
  )
  // Actions of the page may open a tab.
  watch(
    () => Number(value()?.[INDEX]),
    (index) => select(keys.value[index - 1]),
  )

  /** The content of a tab comes with its first visit. */
  const renderTabs = ref(new Set<string>([current.value]))
  watch(current, async (key) => {
    if (renderTabs.value.has(key) && attr.refreshTabs?.map(String).includes(key)) {
      renderTabs.value.delete(key)
      await nextTick()
    }
    renderTabs.value.add(key)
  })
  const partsOf = (key: string) =>
    (attr.childList ?? []).flat().filter(({ compAttr }) => String(compAttr.tabKey ?? key) === key)
  /** Fields bring their starting values and are judged, also those that nobody has looked at. */
  function drawFields(): void {
    const hasFields = (key: string) => allComponents(partsOf(key)).some(({ type }) => type === 'form')
    for (const key of keys.value) if (hasFields(key)) renderTabs.value.add(key)
  }
  onMounted(drawFields)
  watch(keys, drawFields)

  /** The next tab, or the one before; at the ends it goes round. */
  function step(by: 1 | -1): void {
    const at = keys.value.indexOf(current.value) + by
    select(keys.value[(at + keys.value.length) % keys.value.length])
  }
  return { tabs, current, select, step, renderTabs }
}
