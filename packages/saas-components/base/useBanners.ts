/*
 * Loads the banners of a widget's module and keeps those with `state` 1. `useHomeModule` gives the
 * module's id and hears the designer's panel, and `useBlockAnswer` runs the request for that id. A
 * list from the panel is kept in `edited` and from then on answers each load in place of the
 * server.
 */
import { computed, shallowRef, type ComputedRef } from 'vue'
import type { Answer } from '@/common/answer/useAnswer'
import { useBlockAnswer } from '../../engine/engine/useBlockAnswer'
import { getBannerList, getBranchBannerList, type HomeBanner } from '../api/homeConfig.api'
import { useHomeModule } from './useHomeModule'
import type { WidgetProps } from './widget.types'

const published = (banners?: HomeBanner[] | null) => (banners ?? []).filter(({ state }) => state === 1)

interface Banners extends Pick<Answer<HomeBanner[]>, 'face' | 'load'> {
  bannerList: ComputedRef<HomeBanner[]>
}

/** The published banners of a widget's module; without a module there are none. */
export function useBanners(props: WidgetProps): Banners {
  /** As the designer's panel has them just now. */
  const edited = shallowRef<HomeBanner[]>()
  const moduleId = useHomeModule<HomeBanner>(props, (list) => {
    edited.value = published(list)
    // `load` is declared further down, so the panel's handler may run only after setup has got
    // there, not while it is being registered.
    void load()
  })
  const { face, data, load } = useBlockAnswer(
    async () => {
      // An empty array is truthy, so a panel that has removed every banner shows none instead of
      // falling back to the server's list.
      if (edited.value) return edited.value
      const query = { clientType: 2, moduleHomeConfigId: moduleId.value ?? '' }
      // In the designer a new widget passes here before its module is made.
      if (!moduleId.value) return []
      return published(
        props.preview
          ? (await getBannerList({ ...query, pageSize: 200, page: 1 })).items
          : await getBranchBannerList(query),
      )
    },
    { about: () => moduleId.value },
  )
  return { face, load, bannerList: computed(() => data.value ?? []) }
}
