import { http } from '@/common/request/http'

/** Any address that answers JSON, such as the subtitles of a video. */
export const getUrl = <T>(url: string): Promise<T> => http.get(url)
