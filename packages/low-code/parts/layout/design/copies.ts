import { randomId } from '@/common/randomId'
import { keepStored, readStored } from '@/common/stored'
import type { PageComponent } from '@/contracts/lowCode'
import { allComponents } from '../../../core/components'
import { copy } from '../../../core/values/copy'

export const newUid = (): string => randomId().replace(/-/g, '').slice(0, 8)

/** A copy in which every component has a uid of its own, also where events and rules name it. */
export function copyOf(component: PageComponent): PageComponent {
  let text = JSON.stringify(component)
  for (const { compAttr } of allComponents([component])) text = text.split(compAttr.uid).join(newUid())
  return JSON.parse(text) as PageComponent
}

const CLIPBOARDS = ['pcCopyComps', 'appCopyComps', 'pcCopyLayoutComps', 'appCopyLayoutComps'] as const
export type CopyComps = Record<(typeof CLIPBOARDS)[number], PageComponent[]>
/** Also what was copied on other pages. */
export const readCopies = () =>
  Object.fromEntries(CLIPBOARDS.map((name) => [name, readStored<PageComponent[]>(name, [])])) as CopyComps
const MOST = { layout: 5, other: 20 }

/** Puts a copy on the clipboard of its kind and screen; gives the message of what speaks against it. */
export function addCopyComp(copies: CopyComps, component: PageComponent, isDesktop: boolean): string | undefined {
  const isLayout = component.type === 'layout'
  const name = `${isDesktop ? 'pc' : 'app'}${isLayout ? 'CopyLayoutComps' : 'CopyComps'}` as const
  if (copies[name].length >= (isLayout ? MOST.layout : MOST.other))
    return isLayout ? '最多支持复制5个容器' : '最多支持复制20个组件'
  const next = [...copies[name], copy(component)]
  if (!keepStored(name, next)) return '当前组件大小超出浏览器限制，不支持复制'
  copies[name] = next
  return undefined
}
