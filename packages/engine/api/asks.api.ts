import { servicePath } from '@/common/api/paths'
import { ifEnablePageApp } from '@/common/guests/guests'
import { http } from '@/common/request/http'

/** A question by its path. Guests who browse an open page have roads of their own. */
export const asks =
  <T = unknown>(path: string, guestPath?: string, isGuest: () => boolean = ifEnablePageApp) =>
  (params?: object): Promise<T> =>
    http.get(servicePath(guestPath && isGuest() ? guestPath : path), { params })

export const tells =
  <T = unknown>(path: string) =>
  (body?: object): Promise<T> =>
    http.post(servicePath(path), body)
