import type { PageComponent } from '@/contracts/lowCode'

interface Box {
  left: number
  top: number
  width: number
  height: number
}
interface Drop {
  clientX: number
  clientY: number
  /** Where in the component the pointer has taken it. */
  grab: { x: number; y: number }
}

/** How far a box stands from the sides that it is measured from; without its size from the left and top. */
export function positionOf(
  { clientX, clientY, grab }: Drop,
  around: Box,
  own: Pick<Box, 'width' | 'height'> | undefined,
  relativePosition = '',
): { x: number; y: number } {
  const x = clientX - around.left - grab.x
  const y = clientY - around.top - grab.y
  if (!own) return { x, y }
  return {
    x: relativePosition.includes('left') ? x : around.width - x - own.width,
    y: relativePosition.includes('top') ? y : around.height - y - own.height,
  }
}

/** What is dragged goes with the pointer by its name. */
export function dragName({ dataTransfer }: DragEvent, title = '组件'): void {
  const name = Object.assign(document.createElement('span'), { textContent: title })
  // The browser takes a picture of what stands on the page, also above the screen.
  name.style.cssText = 'position:fixed;top:-99px;padding:8px;font:16px Arial'
  document.body.append(name)
  dataTransfer?.setDragImage(name, 0, 0)
  setTimeout(() => name.remove())
}

const ID = 'drop-mask'
export const removeDropMask = (): void => document.getElementById(ID)?.remove()

/** Drags a container that stands freely: a mask over the page takes the drop, and the container's position with it. */
export function startPositionDrag(component: PageComponent, event: DragEvent, around: Element): void {
  const grab = { x: event.offsetX, y: event.offsetY }
  // The drag has to begin before anything lies over its element.
  setTimeout(() => {
    const mask = document.createElement('div')
    mask.id = ID
    mask.style.cssText = 'position:fixed;inset:0;z-index:20000'
    mask.addEventListener('dragover', (over) => over.preventDefault())
    mask.addEventListener('drop', ({ clientX, clientY }) => {
      const config = (component.compAttr.styleConfig ??= {}) as { position?: { relativePosition?: string } }
      const own = document.getElementById(component.compAttr.uid)?.getBoundingClientRect()
      const { relativePosition = 'left-top' } = config.position ?? {}
      const place = positionOf({ clientX, clientY, grab }, around.getBoundingClientRect(), own, relativePosition)
      config.position = { ...config.position, relativePosition, ...place }
    })
    ;(document.querySelector('.design-iframe') ?? document.body).append(mask)
  })
}
