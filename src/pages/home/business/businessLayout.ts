import type { CubeLayout } from '@/contracts/engine'
import type { DetailBrowse } from '@/common/stores/home/home.store'
import { currentLanguage } from '@/common/i18n/i18n'
import { getBusinessHomeConfig, getCanvasPage, getChildHomes, getDefaultHome, getTemplateListApi, type BusinessHomeConfig, type HomeTemplate } from './business.api'
import { resetHomeData } from './legacyBlocks'

/** Damaged or missing settings count as none. */
function parse<T>(text: string | undefined, fallback: T): T {
  try {
    return text ? (JSON.parse(text) as T) : fallback
  } catch (error) {
    console.warn('business home', error)
    return fallback
  }
}

/** In English a home may have a version of its own. */
export async function ownVersion(homeId: string): Promise<{ id: string; config: BusinessHomeConfig }> {
  const id = currentLanguage() === 'en' ? ((await getChildHomes(homeId))?.[0]?.id ?? homeId) : homeId
  return { id, config: await getBusinessHomeConfig(id) }
}

const KINDS = { 1: 'course', 2: 'subject', 3: 'train', 4: 'skill' } as const

/** Which details guests may open. */
export function detailBrowse(text?: string): DetailBrowse {
  const codes = parse<unknown>(text, [])
  return Object.fromEntries((Array.isArray(codes) ? codes : []).flatMap((code: keyof typeof KINDS) => (KINDS[code] ? [[KINDS[code], true]] : [])))
}

/** `defaultPage`: the canvas is the home's default one, not one of its pages. */
export async function getCanvasData({ canvasId, defaultPage }: { canvasId: string; defaultPage: boolean }): Promise<CubeLayout> {
  const { layout } = await (defaultPage ? getDefaultHome(canvasId) : getCanvasPage(canvasId))
  return JSON.parse(layout) as CubeLayout
}

/** The page that is active in the home, else its default canvas. */
export function canvasOf({ homePageJson, pcCanvasJson = '' }: BusinessHomeConfig): { canvasId: string; defaultPage: boolean } {
  const active = homePageJson?.find(({ type, extraParam }) => type === 2 && parse<{ activate?: boolean }>(extraParam, {}).activate)
  return active?.canvasPageConfigId ? { canvasId: active.canvasPageConfigId, defaultPage: false } : { canvasId: pcCanvasJson, defaultPage: true }
}

export async function layoutOf(config: BusinessHomeConfig): Promise<Partial<CubeLayout>> {
  if (config.pcCanvasJson) return resetHomeData(await getCanvasData(canvasOf(config)))
  const [template] = await getTemplateListApi({ businessType: 4, client: 2 })
  const home = typeof template?.layout === 'string' ? (JSON.parse(template.layout || '{}') as HomeTemplate) : template?.layout
  return home?.listApp?.[0]?.cubeLayout ?? {}
}
