import { markRaw, type Component } from 'vue'
import { dispatch } from '@/common/dispatch'
import { currentLanguage } from '@/common/i18n/i18n'
import { getIdentity } from '@/common/session/identity'
import { whenFirstData } from '@/common/session/session'
import { root } from '@/common/root'
import { readText } from '@/common/stored'
import { useSystemStore, type Identity } from '@/common/stores/system/system.store'
import type { CubeLayout } from '@/contracts/engine'
import type { CanvasPage } from '@/contracts/home'
import { getComposedPages, getPageCenterConfigApi, getPageConfigApi, type PageConfig } from '../shared/centre.api'

interface PageExtra {
  pageSort?: number
  hide?: boolean
  identity?: string[]
  labelKey?: string
}
export interface CentrePage {
  id: string
  labelKey: string
  layout: Partial<CubeLayout>
  /** Draws a page that was made on the canvas. */
  canvas?: Component
}

const LOW_CODE = 2
const APP = 2
const ROLES: Record<string, keyof Identity | true> = {
  teacher: 'classTeacher',
  expert: 'expert',
  lecturer: 'lecturer',
  director: 'supervisor',
  student: true,
}

/** The pages for this member, in the company's order. The designer sees also what is hidden, and for every role. */
export function choosePages(pages: readonly CanvasPage[], identity: Identity, isPreview = false): CentrePage[] {
  const isFor = (key: string) => ROLES[key] === true || Boolean(ROLES[key] && identity[ROLES[key] as keyof Identity])
  return pages
    .map(({ id, client, layout, extraParam }) => ({
      id,
      client,
      layout,
      extra: readText<PageExtra | undefined>(extraParam, undefined),
    }))
    .filter(({ client, extra }) =>
      isPreview
        ? Number(client) === APP
        : client === APP && extra && extra.hide !== true && extra.identity?.some(isFor),
    )
    .sort((a, b) => (a.extra?.pageSort ?? 0) - (b.extra?.pageSort ?? 0))
    .map(({ id, layout, extra }) => ({
      id,
      labelKey: extra?.labelKey ?? '',
      layout: readText<Partial<CubeLayout>>(layout, {}),
    }))
}

/** Titles and block texts that the company wrote for these pages. The pages come also without them. */
async function loadOwnTexts(tag: string): Promise<void> {
  const { i18nSdk, mergeLocaleMessage } = await import('@/common/i18n/dictionaries')
  mergeLocaleMessage(currentLanguage(), await i18nSdk.getDynamicTagDict(tag))
}

async function ownConfig(): Promise<PageConfig | null> {
  // On the app's first page it may not be known yet whose centre it is.
  if (!root.global.currentUser) await whenFirstData()
  return getPageCenterConfigApi(root.global.currentUser?.rootOrganization?.id ?? '')
}

interface CanvasRelation {
  canvasPageConfigId: string
  label?: string
  /** 2: for the app. */
  type?: number
  /** JSON text, as pages of blocks have it. */
  extraParam?: string
}
interface CanvasConfig extends PageConfig {
  /** 1: all pages that the company has made, whatever `pageRelation` holds. */
  pageInit?: number
  pageRelation?: CanvasRelation[]
}

const allTemplates = async (): Promise<CanvasRelation[]> =>
  (await dispatch('getPaasTemplate')).map(({ id, label, extra_param, client }) => ({
    canvasPageConfigId: id,
    label,
    extraParam: extra_param,
    type: Number(client) + 1,
  }))

/** The pages that the company has made on a canvas. What draws them loads with the first. */
async function loadCanvasPages(
  { pageInit, pageRelation }: CanvasConfig,
  isPreview: boolean,
  ownTexts: Promise<void>,
): Promise<CentrePage[]> {
  const relations = (pageInit === 1 ? await allTemplates() : pageRelation) ?? []
  const labels = new Map(relations.map(({ canvasPageConfigId, label }) => [canvasPageConfigId, label]))
  const pages = choosePages(
    relations.map(({ canvasPageConfigId: id, type, extraParam }) => ({ id, client: type, extraParam, layout: '' })),
    useSystemStore().identity,
    isPreview,
  )
  if (!pages.length) return []
  const [{ default: view }] = await Promise.all([
    import('./CanvasCentre.vue'),
    // Only titles wait for the company's own words.
    pages.some(({ labelKey }) => labelKey) && ownTexts,
  ])
  return pages.map((page) => ({ ...page, labelKey: page.labelKey || labels.get(page.id) || '', canvas: markRaw(view) }))
}

/** None where the company composed none. */
export async function loadCentre(previewId?: string): Promise<CentrePage[]> {
  const [config] = await (previewId
    ? Promise.all([getPageConfigApi(previewId)])
    : Promise.all([ownConfig(), getIdentity().catch((failure: unknown) => console.warn('identity', failure))]))
  if (!config) return []
  const ownTexts = () => loadOwnTexts(config.id).catch((failure: unknown) => console.warn('texts', failure))
  if (config.category === LOW_CODE) return loadCanvasPages(config, Boolean(previewId), ownTexts())
  const ids = config.pageRelation?.map(({ canvasPageConfigId }) => canvasPageConfigId) ?? []
  if (!ids.length) return []
  const [pages] = await Promise.all([getComposedPages(ids), ownTexts()])
  return choosePages(pages, useSystemStore().identity, Boolean(previewId))
}
