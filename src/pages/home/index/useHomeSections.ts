import { computed, onScopeDispose, reactive, shallowRef, type ComputedRef } from 'vue'
import { dropSilentRequests } from '@/common/request/silent'
import { onSessionChange } from '@/common/session/session'
import { useHomeStore } from '@/common/stores/home/home.store'
import { keepHome, keptHome } from '@/common/stores/home/keptHome'
import type { HomeModule } from './home.types'
import { getTemplate } from './homeSections.api'
import { sectionKind, type SectionKind } from './sectionKinds'

export interface HomeSection {
  module: HomeModule
  kind: SectionKind
  face: 'loading' | 'loadError' | 'content'
  /** Stays on screen while newer data are on their way. */
  data?: unknown
}

interface Home { homeConfigId: string; organization: string }
interface LastSections { home: Home; sections: Pick<HomeSection, 'module' | 'data'>[] }

interface HomeSections {
  /** Those that have something to show; none when all have failed. */
  sections: ComputedRef<HomeSection[]>
  /** Loads the sections of a home; an answer for a home that is no longer shown is dropped. */
  getHomeTemplate: (home: Home) => Promise<void>
  reload: (section: HomeSection) => Promise<void>
  /** Draws what the member last saw of this home; false when that was another one. */
  showLast: (homeConfigId: string) => boolean
  /** What was shown belongs to another home. */
  forget: () => void
}

/** After so many milliseconds without an answer a section offers to try again; an answer that still comes is shown. */
const PATIENCE = 5000

const hasNothing = (data: unknown) => data == null || (Array.isArray(data) && data.length === 0)

/** None for a kind that isn't built. */
function sectionsOf(module: HomeModule, data?: unknown): HomeSection[] {
  const kind = sectionKind(module.moduleCode)
  return kind ? [reactive({ module, kind, face: 'loading' as const, data }) as HomeSection] : []
}

function isShown({ face, data, kind }: HomeSection): boolean {
  if (face === 'loadError' || (face === 'loading' && data === undefined)) return true
  return !(kind.isEmpty ?? hasNothing)(data as never)
}

export function useHomeSections(): HomeSections {
  const home = useHomeStore()
  const all = shallowRef<HomeSection[]>([])
  let shown: Home = { homeConfigId: '', organization: '' }
  let latest = 0

  function giveUp(section: HomeSection) {
    if (section.face === 'loading' && section.data === undefined) section.face = 'loadError'
  }

  async function reload(section: HomeSection) {
    const own = latest
    // The browser's few connections may all be waiting for a server that has gone silent.
    if (section.face === 'loadError') dropSilentRequests(PATIENCE)
    section.face = 'loading'
    const timer = setTimeout(() => giveUp(section), PATIENCE)
    try {
      const data = await section.kind.load?.(section.module, shown)
      if (own !== latest) return
      section.data = data
      section.face = 'content'
    } catch (error) {
      if (own !== latest) return
      console.warn(`home section ${section.module.moduleCode}`, error)
      section.face = 'loadError'
    } finally {
      clearTimeout(timer)
    }
    home.HOME_SUB_HOME_AJAX_COUNT_SET()
  }

  async function getHomeTemplate(asked: Home) {
    const own = ++latest
    const { homeSortDatas } = await getTemplate(asked).catch((error: unknown) => {
      // Nobody waits any longer for what the last load had asked.
      if (own === latest) all.value.forEach(giveUp)
      throw error
    })
    if (own !== latest) return
    const before = new Map(shown.homeConfigId === asked.homeConfigId ? all.value.map(({ module, data }) => [module.id, data]) : [])
    shown = asked
    home.HOME_SET_SORT_DATAS(homeSortDatas)
    all.value = homeSortDatas.flatMap((module) => sectionsOf(module, before.get(module.id)))
    home.HOME_SUB_HOME_AJAX_COUNT_SET(all.value.length)
    await Promise.race([Promise.all(all.value.map(reload)), new Promise((resolve) => setTimeout(resolve, PATIENCE))])
    if (own === latest) finish()
  }

  function finish() {
    const hasContent = sections.value.some(({ face }) => face === 'content')
    const hasFailed = all.value.some(({ face }) => face === 'loadError')
    home.HOME_LOAD_END(hasContent)
    if (!hasContent) home.HOME_LOAD_STATUE(hasFailed ? 'loadError' : 'notDatas')
    home.HOME_SUB_HOME_AJAX_COUNT_SET(null)
    if (hasContent) keepHome('sections', { home: shown, sections: all.value.map(({ module, data }) => ({ module, data })) } satisfies LastSections)
  }

  function showLast(homeConfigId: string): boolean {
    const last = keptHome<LastSections>('sections')
    if (!last || last.home.homeConfigId !== homeConfigId) return false
    shown = last.home
    all.value = last.sections.flatMap(({ module, data }) => (data === undefined ? [] : sectionsOf(module, data)))
    return true
  }

  const sections = computed(() => (all.value.every(({ face }) => face === 'loadError') ? [] : all.value.filter(isShown)))
  const drop = () => void latest++
  onScopeDispose(onSessionChange(drop))
  onScopeDispose(drop)
  return { sections, getHomeTemplate, reload, showLast, forget: () => { drop(); all.value = [] } }
}
