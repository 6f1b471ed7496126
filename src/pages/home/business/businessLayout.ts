import type { CubeLayout } from '@/contracts/engine'
import type { HomeConfig } from '@/contracts/home'
import { currentLanguage } from '@/common/i18n/i18n'
import { readText } from '@/common/stored'
import { getBranch } from '../index/homeSections.api'
import {
  getBusinessHomeConfig,
  getCanvasPage,
  getChildHomes,
  getDefaultHome,
  getTemplateListApi,
  type BusinessHomeConfig,
  type HomeTemplate,
} from './business.api'
import { resetHomeData } from './legacyBlocks'

/** In English a home may have a version of its own. */
export async function ownVersion(homeId: string): Promise<{ id: string; config: BusinessHomeConfig }> {
  const id = currentLanguage() === 'en' ? ((await getChildHomes(homeId))?.[0]?.id ?? homeId) : homeId
  return { id, config: await getBusinessHomeConfig(id) }
}

/** `defaultPage`: the canvas is the home's default one, not one of its pages. A page that was never composed has no layout yet. */
export async function getCanvasData({
  canvasId,
  defaultPage,
}: {
  canvasId: string
  defaultPage: boolean
}): Promise<Partial<CubeLayout>> {
  const { layout } = await (defaultPage ? getDefaultHome(canvasId) : getCanvasPage(canvasId))
  return readText<Partial<CubeLayout>>(layout, {})
}

/** The page that is active in the home, else its default canvas. */
export function canvasOf({ homePageJson, pcCanvasJson = '' }: BusinessHomeConfig): {
  canvasId: string
  defaultPage: boolean
} {
  const active = homePageJson?.find(
    ({ type, extraParam }) => type === 2 && readText<{ activate?: boolean }>(extraParam, {}).activate,
  )
  return active?.canvasPageConfigId
    ? { canvasId: active.canvasPageConfigId, defaultPage: false }
    : { canvasId: pcCanvasJson, defaultPage: true }
}

export async function layoutOf(config: BusinessHomeConfig): Promise<Partial<CubeLayout>> {
  if (config.pcCanvasJson) return resetHomeData(await getCanvasData(canvasOf(config)))
  const [template] = await getTemplateListApi({ businessType: 4, client: 2 })
  const home = typeof template?.layout === 'string' ? readText<HomeTemplate>(template.layout, {}) : template?.layout
  return home?.listApp?.[0]?.cubeLayout ?? {}
}

/** With name and type of its branch. */
interface BranchPage extends Pick<HomeConfig, 'name' | 'type'> {
  layout: CubeLayout
}

/** One page of a branch. Of a page that belongs to another one nothing is shown; the site also decides whether guests may see it. */
export async function branchPageOf(branchId: string, pageId: string): Promise<BranchPage> {
  const { name, type, pageRelation } = await getBranch({ id: branchId })
  if (!pageRelation?.some(({ canvasPageConfigId }) => canvasPageConfigId === pageId))
    return { name, type, layout: { renderList: [] } }
  const layout = resetHomeData(await getCanvasData({ canvasId: pageId, defaultPage: false }))
  for (const block of layout.renderList.flatMap((entry) => Object.values(entry))) {
    // Drawn by the banner of the homes ever since.
    if (block.name === 'APPPostLearningBanner' && block.configName === 'APPPostLearningBannerConfig')
      Object.assign(block, { name: 'AppHomeBanner', configName: 'AppHomeBannerControl' })
  }
  return { name, type, layout }
}
