import { computed, reactive, shallowRef, type ComputedRef } from 'vue'
import { useHomeStore } from '@/common/stores/home/home.store'
import type { HomeModule } from './home.types'
import { getTemplate } from './homeSections.api'
import { sectionKind, type SectionKind } from './sectionKinds'

export interface HomeSection {
  module: HomeModule
  kind: SectionKind
  face: 'loading' | 'loadError' | 'content'
  data?: unknown
}

interface HomeSections {
  sections: ComputedRef<HomeSection[]>
  /** Loads the sections of a home; an answer for a home that is no longer shown is dropped. */
  getHomeTemplate: (home: { homeConfigId: string; organization: string }) => Promise<void>
  reload: (section: HomeSection) => Promise<void>
  /** What was shown belongs to another home. */
  forget: () => void
}

const hasNothing = (data: unknown) => data == null || (Array.isArray(data) && data.length === 0)

export function useHomeSections(): HomeSections {
  const home = useHomeStore()
  const all = shallowRef<HomeSection[]>([])
  let shown = { homeConfigId: '', organization: '' }
  let latest = 0

  async function reload(section: HomeSection) {
    const own = latest
    section.face = 'loading'
    try {
      const data = await section.kind.load?.(section.module, shown)
      if (own !== latest) return
      section.data = data
      section.face = 'content'
    } catch (error) {
      if (own !== latest) return
      console.warn(`home section ${section.module.moduleCode}`, error)
      section.face = 'loadError'
    }
    home.HOME_SUB_HOME_AJAX_COUNT_SET()
  }

  async function getHomeTemplate(asked: { homeConfigId: string; organization: string }) {
    const own = ++latest
    const { homeSortDatas } = await getTemplate(asked)
    if (own !== latest) return
    shown = asked
    home.HOME_SET_SORT_DATAS(homeSortDatas)
    all.value = homeSortDatas.flatMap((module) => {
      const kind = sectionKind(module.moduleCode)
      return kind ? [reactive({ module, kind, face: 'loading' as const }) as HomeSection] : []
    })
    home.HOME_SUB_HOME_AJAX_COUNT_SET(all.value.length)
    await Promise.all(all.value.map(reload))
    if (own === latest) finish()
  }

  function finish() {
    const hasContent = sections.value.some(({ face }) => face === 'content')
    const hasFailed = all.value.some(({ face }) => face === 'loadError')
    home.HOME_LOAD_END(hasContent)
    if (!hasContent) home.HOME_LOAD_STATUE(hasFailed ? 'loadError' : 'notDatas')
    home.HOME_SUB_HOME_AJAX_COUNT_SET(null)
  }

  const sections = computed(() => all.value.filter(({ face, data, kind }) => face !== 'content' || !(kind.isEmpty ?? hasNothing)(data as never)))
  return { sections, getHomeTemplate, reload, forget: () => { latest++; all.value = [] } }
}
