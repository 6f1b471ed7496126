import { sysAPI } from '@/common/api/sysPaths'
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { withMark } from '@/common/request/sendOnce.api'

type About = { businessId: string }

export const getRewardList = (params: About): Promise<{ headPortraitPath?: string }[] | null> =>
  http.get(sysAPI().getRewardList, { params })
/** Whether the member has rewarded this already. */
export const isReward = (params: About): Promise<boolean> =>
  http.get(servicePath('system/reward/front/is-reward'), { params })
/** The service knows itself whose post it is. A post is rewarded once: another amount while the first has no answer isn't paid on top. */
export const getReward = (reward: About & { businessType: number; integral: number }): Promise<unknown> =>
  withMark(sysAPI().getReward, { businessId: reward.businessId }, (requestId) =>
    http.post(sysAPI().getReward, { ...reward, requestId }),
  )
