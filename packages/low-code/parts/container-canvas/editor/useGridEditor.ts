import { computed, ref } from 'vue'
import type { BlockParams } from '@/contracts/engine'
import type { PageComponent } from '@/contracts/lowCode'
import { writeEntry } from '../../../../engine/components/FormView/dictionaryTexts'
import { placedBlocks } from '../../../../engine/engine/cubeLayout'
import { copy } from '../../../core/values/copy'
import { newUid } from '../../layout/design/copies'
import type { CanvasBlock, CanvasSettings } from '../canvas.types'
import { cellsOf, keyOf, layoutOf, sizeOf, type Cells } from '../cells'
import { bottomOf, placeItem, stackItem, type GridItem } from './gridLayout'

type Device = 'pc' | 'app'
export interface EditedBlock extends GridItem {
  block: CanvasBlock
}

/** On phones a row is a pixel. `spare`: rows that stay free below the last block. */
const GRIDS = {
  pc: { rows: 24, columns: 24, spare: 3 },
  app: { rows: 670, columns: 1, spare: 90 },
} as const
/** Blocks whose width may be changed, and how far. */
const WIDTHS: Record<string, [least: number, most: number] | undefined> = { Application: [5, 6] }

/** No message key yet. */
const isTyped = (text: unknown) => typeof text === 'string' && text !== '' && !text.startsWith('mrl.')

/** The blocks of a canvas while it is designed. All that changes stands in the page at once, as it will be stored. */
export function useGridEditor(component: PageComponent<CanvasSettings>, device: Device) {
  const { compAttr } = component
  const { columns, ...grid } = GRIDS[device]
  const chosen = ref('')

  const layout = computed(() => layoutOf(compAttr.pageObj))
  const rows = computed(() => sizeOf(layout.value.rowcol, { rows: grid.rows, columns }).rows)

  const items = computed<EditedBlock[]>(() =>
    placedBlocks(layout.value).map(({ cells, config }) => {
      const place = cellsOf(cells)
      const [minW, maxW] = WIDTHS[config.name] ?? [place.w, place.w]
      return { ...place, i: config.newID ?? cells, minW, maxW, block: config }
    }),
  )

  function keep(next: EditedBlock[]): void {
    const needed = Math.max(grid.rows, bottomOf(next) + grid.spare)
    compAttr.pageObj = {
      ...(compAttr.pageObj ?? { label: '容器画布', initPageI18n: 1, extraParam: { companyId: '', identity: [] } }),
      mode: undefined,
      layout: {
        canvasType: 'center',
        ...layout.value,
        deviceType: device,
        rowcol: `${needed}x${columns}`,
        renderList: next.map(({ block, ...cells }) => ({ [keyOf(cells)]: block })),
      },
    }
  }

  // Whatever names a block does so by its own id: copied pages may lack it, have one twice, or have those of another page.
  const known = new Set<string>()
  const parts = (compAttr.childList ?? []).flat().map((part) => part.compAttr.uid)
  const isOwn = (id: string) => !known.has(id) && (compAttr.pageObj?.mode !== 'add' || parts.includes(id))
  const named = items.value.map((item) => {
    const newID = item.block.newID && isOwn(item.block.newID) ? item.block.newID : newUid()
    known.add(newID)
    return newID === item.block.newID ? item : { ...item, i: newID, block: { ...item.block, newID } }
  })
  if (named.some((item, at) => item !== items.value[at])) keep(named)

  /** How the grid looks with an item there. The item may have moved since it was drawn: several tell their heights at once. */
  function placed({ i, ...drawn }: EditedBlock, wanted: Partial<Cells>): EditedBlock[] {
    const item = items.value.find((one) => one.i === i) ?? { i, ...drawn }
    return device === 'app' ? stackItem(items.value, item, wanted) : placeItem(items.value, item, wanted, columns)
  }

  /** From the palette; false where it is wider than what is left of the grid. */
  function addGridItem(entry: CanvasBlock, { x, y }: Pick<Cells, 'x' | 'y'>, part?: PageComponent): boolean {
    const at = { x: device === 'app' ? 0 : x, y }
    const size = device === 'app' ? { rows: 90, columns } : sizeOf(entry.density, { rows: 6, columns: 8 })
    if (at.x + size.columns > columns) return false
    const newID = part?.compAttr.uid ?? newUid()
    const block = { ...copy(entry), newID, client: device === 'app' ? 2 : 1 }
    const item = { i: newID, ...at, w: size.columns, h: size.rows, block }
    if (part) compAttr.childList = [[...(compAttr.childList ?? []).flat(), part]]
    keep(placed(item, at))
    chosen.value = newID
    return true
  }
  function deleteLayout(id: string): void {
    keep(items.value.filter(({ i }) => i !== id))
    // A component of the page goes with its place.
    if (compAttr.childList)
      compAttr.childList = compAttr.childList.map((list) => list.filter((part) => part.compAttr.uid !== id))
    if (chosen.value === id) chosen.value = ''
  }
  /** Settings that a panel has made. The block on the grid and on the phone is drawn from them. */
  function handleConfigData(config: BlockParams): void {
    if (!config.newID) throw new Error('没有提供组件的newID')
    const item = items.value.find(({ i }) => i === config.newID)
    if (!item) return
    const { newRow } = item.block.extraParam ?? {}
    const next = { ...item, block: { ...item.block, extraParam: copy(config) } }
    // Some settings need another number of rows.
    const isOther = config.newRow && config.newRow !== newRow
    keep(items.value.map((one) => (one === item ? next : one)))
    if (isOther) keep(placed(next, { h: Number(config.newRow) }))
  }
  /** Texts that were typed for a block become entries of the dictionary, where they can be translated. */
  async function setI18nKey({ block }: EditedBlock): Promise<void> {
    const texts = { ...block.extraParam?.i18n } as Record<string, unknown>
    const typed = Object.entries(texts).filter(([name, text]) => name.startsWith('d-') && isTyped(text))
    for (const [name, text] of typed)
      texts[name] = (await writeEntry('', [{ code: 'zh_cn', content: text as string }])) || text
    if (typed.length) handleConfigData({ ...block.extraParam, i18n: texts, newID: block.newID } as BlockParams)
  }
  const place = (item: EditedBlock, wanted: Partial<Cells>) => keep(placed(item, wanted))

  return {
    layout,
    rows,
    columns,
    items,
    chosen,
    placed,
    place,
    addGridItem,
    deleteLayout,
    handleConfigData,
    setI18nKey,
  }
}
