/*
 * Gives components from outside the app a live view of a page. Named getters and setters go
 * straight to the page, and whatever they don't name is found on the page through the prototype.
 * `provideOuter` builds that view and hands it to descendants by Vue's `provide`, so it has to run
 * during a component's setup.
 */
import { provide } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'
import { collectDataComponents } from '../components'
import type { LowCodePage } from '../page'

type Values = Record<string, unknown>

/** A page as components know it that were built outside the app: by these names, with a writer for each record. */
export function outerInterface(page: LowCodePage) {
  // Belongs to this interface alone: the page never sees it, and another call of `outerInterface`
  // begins with an empty one.
  const tempAppData: Values = {}
  const own = {
    outerPageId: page.pageId,
    tempAppData,
    // Read at each access, because the setters replace whole records; a value copied here would go
    // stale after the first replacement.
    get VarMap() {
      return page.varMap
    },
    get PageInfor() {
      return page.pageInfor
    },
    get sassData() {
      return page.saasData
    },
    setSaasData: (values: Values) => void (page.saasData = values),
    setSystemList: (list: LowCodePage['systemList']) => void (page.systemList = list),
    setLogicMaps: (list: LowCodePage['logicMaps']) => void (page.logicMaps = list),
    setDynamicCompAttr: (attributes: LowCodePage['dynamicCompAttr']) => void (page.dynamicCompAttr = attributes),
    changePageInfor: (components: PageComponent[]) => void (page.pageInfor = components),
    setTempAppData: ({ key, value }: { key: string; value: unknown }) => void (tempAppData[key] = value),
  }
  return Object.setPrototypeOf(own, page) as LowCodePage & typeof own
}

/** They may also ask for what is around them, by name. */
export function provideOuter(page: LowCodePage): ReturnType<typeof outerInterface> {
  const pageInterface = outerInterface(page)
  const { vuexNameSpace, changeContianerStyle } = page
  provide('paasRenderContainer', () => ({ pageInterface, vuexNameSpace }))
  provide('container', {
    vuexNameSpace,
    get componentList() {
      return collectDataComponents(page.pageInfor)
    },
  })
  provide('changeContianerStyle', changeContianerStyle)
  return pageInterface
}
