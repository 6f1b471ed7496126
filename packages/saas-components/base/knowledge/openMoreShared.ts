import { openPage } from '@/common/navigation/navigation'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { WidgetParams } from '../widget.types'

/** The full list of sharers, articles or communities; it is for members. `type`: the order, 1 to 4. */
export function openMoreShared(
  kind: 'enjoy' | 'content' | 'circle',
  moduleId = '',
  { style }: Pick<WidgetParams, 'style'>,
  title: string,
  type?: number,
): Promise<void> {
  if (!useLoginStore().isLogin) return openPage('/login', { replace: true })
  useHomeStore().HOME_SET_MORE_TITLE(title)
  return openPage({
    path: `/home/more/${kind}/${moduleId || 'false'}`,
    query: { style: kind === 'enjoy' ? 'layout-1' : style, type, title },
  })
}
