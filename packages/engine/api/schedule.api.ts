/*
 * Asks the mix-biz service for schedules of lives and subscribes members to them. Guests have a
 * path of their own for the paged list alone; subscribing and cancelling post their argument as
 * the body, with nothing in the address.
 */
import type { ListPage } from '@/common/format/paging'
import { asks, tells } from './asks.api'
import type { LiveRow } from './schedule.types'

export const getBranchLiveSchedulesPageListApi = asks<ListPage<LiveRow>>(
  'mix-biz/resource-pool/get-live-schedule/pageList',
  'mix-biz/front/guest/resource-pool/get-live-schedule/pageList',
)
export const liveSubApi = tells('mix-biz/new/front/sub')
export const cancelLiveSubApi = tells('mix-biz/new/front/cancel-sub')

// The service offers these, too; no page asks for them yet.

export const getLiveSchedulesApi = asks('mix-biz/new/get-live-schedule')

export const getBranchLiveSchedulesApi = asks('mix-biz/resource-pool/get-live-schedule')

export const getBranchLiveHotApi = asks('mix-biz/resource-pool/get-hot-lives')
