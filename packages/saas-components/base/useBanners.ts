import { watch } from 'vue'
import { useAnswer, type Answer } from '@/common/answer/useAnswer'
import { getBranchBannerList, type HomeBanner } from '../api/homeConfig.api'

/** The published banners of a module; without a module there are none. */
export function useBanners(moduleId: () => string | undefined): Answer<HomeBanner[]> {
  const answer = useAnswer(async () => {
    const moduleHomeConfigId = moduleId()
    return moduleHomeConfigId ? (await getBranchBannerList({ clientType: 2, moduleHomeConfigId })).filter(({ state }) => state === 1) : []
  })
  watch(moduleId, () => answer.load())
  return answer
}
