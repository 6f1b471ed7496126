import { shallowRef } from 'vue'
import { parseJson } from '@/common/request/json'
import type { PageComponent } from '@/contracts/lowCode'
import type { CanvasBlock } from '../canvas.types'

/** The palette's entry on its way to the grid: while it is dragged, the browser lets nobody read what it carries. */
export const dragged = shallowRef<CanvasBlock>()

/** A component of low-code pages that was dropped: it becomes part of the page, and the grid says where it stands. */
export function droppedPart({ dataTransfer }: DragEvent): PageComponent | undefined {
  const text = dataTransfer?.getData('compInfo')
  const part = text ? parseJson<Partial<PageComponent>>(text) : undefined
  return part?.compAttr?.uid && part.compName !== 'container-canvas' ? (part as PageComponent) : undefined
}
