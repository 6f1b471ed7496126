import {
  computed,
  effectScope,
  getCurrentScope,
  onScopeDispose,
  reactive,
  shallowRef,
  type ComputedRef,
  type EffectScope,
} from 'vue'
import { hasFailed as isFailure, useAnswer, type Face } from '@/common/answer/useAnswer'
import { onSessionChange } from '@/common/session/session'
import { statusOf } from '@/common/request/failure'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useHomeStore } from '@/common/stores/home/home.store'
import { keepHome, keptHome } from '@/common/stores/home/keptHome'
import type { HomeModule } from './home.types'
import { getTemplate } from './homeSections.api'
import { sectionKind, type SectionKind } from './sectionKinds'

export interface HomeSection {
  module: HomeModule
  kind: SectionKind
  face: Face
  /** Stays on screen while newer data are on their way, and when they fail. */
  data?: unknown
  load: () => Promise<void>
  /** Further down: asked for once it nears the screen. */
  waits?: boolean
  /** The service refuses it to guests: no retry can help. */
  isForMembers?: boolean
}

interface Home {
  homeConfigId: string
  organization: string
}
interface LastSections {
  home: Home
  sections: Pick<HomeSection, 'module' | 'data'>[]
}

interface HomeSections {
  /** Those that have something to show; none when all have failed. */
  sections: ComputedRef<HomeSection[]>
  /** Loads the sections of a home; an answer for a home that is no longer shown is dropped. */
  getHomeTemplate: (home: Home, template?: ReturnType<typeof getTemplate>) => Promise<void>
  /** Draws what the member last saw of this home; false when that was another one. */
  showLast: (homeConfigId: string) => boolean
  /** What was shown belongs to another home. */
  forget: () => void
}

/** Milliseconds after which a pull is over, whatever is still on its way. */
const PATIENCE = 5000
/** About what fills the first screens. */
const AT_ONCE = 6

const hasNothing = (data: unknown) => data == null || (Array.isArray(data) && data.length === 0)
const isEmpty = ({ kind, data }: HomeSection) => (kind.isEmpty ?? hasNothing)(data as never)
/** An empty one that is asked again leaves no gap meanwhile either. */
const isShown = (section: HomeSection) => section.data === undefined || !isEmpty(section)

export function useHomeSections(): HomeSections {
  const home = useHomeStore()
  const all = shallowRef<HomeSection[]>([])
  let shown: Home = { homeConfigId: '', organization: '' }
  /** The home that was asked for last. */
  let wanted = ''
  let scope: EffectScope | undefined
  const owner = getCurrentScope()

  async function ask(section: HomeSection, kind: SectionKind): Promise<unknown> {
    section.isForMembers = false
    try {
      return await kind.load?.(section.module, shown)
    } catch (failure) {
      section.isForMembers = statusOf(failure) === 401 && !useLoginStore().isLogin
      throw failure
    }
  }

  /** None for a kind that isn't built. */
  function sectionOf(module: HomeModule, data?: unknown): HomeSection[] {
    const kind = sectionKind(module.moduleCode)
    if (!kind) return []
    scope ??= owner?.run(() => effectScope()) ?? effectScope()
    const answer = scope.run(() =>
      useAnswer<unknown>(
        async () => {
          const loaded = (await ask(section, kind)) ?? null
          return loaded && reactive(loaded) // A tap raises a course's count on the spot.
        },
        { isEmpty: (own) => (kind.isEmpty ?? hasNothing)(own as never), immediate: false },
      ),
    )!
    const load = () => {
      section.waits = false
      return answer.load()
    }
    const section: HomeSection = reactive({ module, kind, face: answer.face, data: answer.data, load })
    if (data !== undefined) section.data = reactive(data as object)
    return [section]
  }

  async function getHomeTemplate(asked: Home, template = getTemplate(asked)) {
    wanted = asked.homeConfigId
    const { homeSortDatas = [] } = await template
    if (wanted !== asked.homeConfigId) return
    const before = new Map(
      shown.homeConfigId === wanted ? all.value.map((section) => [section.module.id, section]) : [],
    )
    shown = asked
    home.HOME_SET_SORT_DATAS(homeSortDatas)
    all.value = homeSortDatas.flatMap((module) => {
      const known = before.get(module.id)
      return known?.module.moduleCode === module.moduleCode ? [Object.assign(known, { module })] : sectionOf(module)
    })
    home.HOME_SUB_HOME_AJAX_COUNT_SET(Math.min(all.value.length, AT_ONCE))
    const shownAlready = (section: HomeSection) => before.has(section.module.id) && !section.waits
    for (const [at, section] of all.value.entries()) section.waits = at >= AT_ONCE && !shownAlready(section)
    const own = all.value
    const loaded = own.filter(({ waits }) => !waits)
    const answered = Promise.all(
      loaded.map((section) => section.load().then(() => home.HOME_SUB_HOME_AJAX_COUNT_SET())),
    ).then(() => {
      if (own === all.value) finish(loaded)
    })
    await Promise.race([answered, new Promise((resolve) => setTimeout(resolve, PATIENCE))])
  }

  function finish(loaded: HomeSection[]) {
    const hasContent = sections.value.some(({ face }) => face === 'content')
    const hasFailed = loaded.some(({ data }) => data === undefined)
    home.HOME_LOAD_END(hasContent)
    if (!hasContent) home.HOME_LOAD_STATUE(hasFailed ? 'loadError' : 'notDatas')
    home.HOME_SUB_HOME_AJAX_COUNT_SET(null)
    if (hasContent)
      keepHome('sections', {
        home: shown,
        sections: all.value.map(({ module, data }) => ({ module, data })),
      } satisfies LastSections)
  }

  function showLast(homeConfigId: string): boolean {
    const last = keptHome<LastSections>('sections')
    if (!last || last.home.homeConfigId !== homeConfigId) return false
    shown = last.home
    all.value = last.sections.flatMap(({ module, data }) => (data == null ? [] : sectionOf(module, data)))
    return true
  }

  function forget() {
    wanted = ''
    all.value = []
    scope?.stop()
    scope = undefined
  }

  const hasFailed = ({ face, data, waits }: HomeSection) => waits || (data === undefined && isFailure(face))
  const sections = computed(() => (all.value.every(hasFailed) ? [] : all.value.filter(isShown)))
  onScopeDispose(onSessionChange(forget))
  onScopeDispose(forget)
  return { sections, getHomeTemplate, showLast, forget }
}
