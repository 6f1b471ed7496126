import type { BannerItem } from '@/components/frame/SwiperComponents/bannerItem'

export interface LiveBannerItem extends BannerItem {
  /** 1: points at a live. */
  type?: number
  liveId?: string
  /** The service that live runs on. */
  liveSupply?: number
  /** Opened where the banner is no live of the company's own service. */
  url?: string
  appFilePath?: string
}

export interface LiveListItem {
  id: string
  subject: string
  /** 1 not started, 2 live now, 3 ended. */
  status: number
  attendNumber?: number
  coverPath?: string
}

export interface ScheduledLive extends LiveListItem {
  /** Milliseconds. */
  startTime: number
  /** The member holds it. */
  lecturer?: boolean
  /** Other than 1: it can't be reserved. */
  liveType?: number
  /** 1: the member will be told when it starts. */
  subStatus?: number
}
