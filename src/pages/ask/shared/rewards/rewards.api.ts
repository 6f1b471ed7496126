import { sysAPI } from '@/common/api/sysPaths'
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

type About = { businessId: string }

export const getRewardList = (params: About): Promise<{ headPortraitPath?: string }[] | null> =>
  http.get(sysAPI().getRewardList, { params })
/** Whether the member has rewarded this already. */
export const isReward = (params: About): Promise<boolean> =>
  http.get(servicePath('system/reward/front/is-reward'), { params })
/** The service knows itself whose post it is. `from`: the page; another amount after a lost answer isn't paid on top. */
export const getReward = (reward: About & { businessType: number; integral: number }, from: object): Promise<unknown> =>
  sendOnce(sysAPI().getReward, reward, undefined, from)
