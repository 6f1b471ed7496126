/*
 * Chooses between two ways out of a block. With customUrlIsShow set, the chosen address opens
 * through the jumpOut page in WeChat and through a dispatch elsewhere. Otherwise the list page
 * opens, with its settings in the query.
 */
import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { isWechat } from '@/common/platform/platform'
import { useHomeStore } from '@/common/stores/home/home.store'
import { widgetName } from '../../base/widgetName'
import type { CustomParams, CustomTag } from './customContent.types'

/** All items on a page of their own, or the address that the administrator chose for them. */
export async function openMore(
  params: CustomParams,
  { layoutStyle, tags, branchId }: { layoutStyle: number; tags?: CustomTag[]; branchId: string },
): Promise<void> {
  const {
    customUrlIsShow,
    customUrl,
    moduleUniqeId,
    tagOffModuleId,
    optimized,
    resourceList,
    tagList,
    multiRowTagList,
  } = params
  const title = widgetName(params)
  if (customUrlIsShow) {
    // Switched on without an address, it does nothing and doesn't fall back to the list page.
    if (!customUrl) return
    return void (isWechat
      ? await openPage(`/jumpOut/${encodeURIComponent(customUrl)}?titleName=${encodeURIComponent(title)}`)
      : await dispatch('jumpToUrl', { url: customUrl, title }))
  }
  // Optimized blocks pass their tags as JSON. Others pass a style, such as "2tag" for layout 2
  // with tags, and notEdit only when all three lists are missing.
  const settings = optimized
    ? { tagList: tags && JSON.stringify(tags) }
    : {
        notEdit: resourceList || tagList || multiRowTagList ? undefined : 'true',
        style: `${layoutStyle}${tags ? 'tag' : ''}`,
      }
  useHomeStore().HOME_SET_MORE_TITLE(title)
  await openPage({
    path: `/home/more/layout/${(optimized && tagOffModuleId) || moduleUniqeId}`,
    query: { branchId, title, ...settings },
  })
}
