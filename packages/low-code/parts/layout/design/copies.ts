import { randomId } from '@/common/randomId'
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

export interface CopyComps {
  pcCopyComps: PageComponent[]
  appCopyComps: PageComponent[]
  pcCopyLayoutComps: PageComponent[]
  appCopyLayoutComps: PageComponent[]
}
const MOST = { layout: 5, other: 20 }

/** Puts a copy on the clipboard of its kind and screen; gives the message of what speaks against it. */
export function addCopyComp(copies: CopyComps, component: PageComponent, isDesktop: boolean): string | undefined {
  const isLayout = component.type === 'layout'
  const list = copies[`${isDesktop ? 'pc' : 'app'}${isLayout ? 'CopyLayoutComps' : 'CopyComps'}`]
  if (list.length >= (isLayout ? MOST.layout : MOST.other))
    return isLayout ? '最多支持复制5个容器' : '最多支持复制20个组件'
  list.push(copy(component))
  return undefined
}
