/*
 * Turns a numbered business type and its values into the address of a page in the app. `selectUrl`
 * picks the builder from `ROUTES` and calls it with the values; `paramsOf` cuts such values out of
 * a text, in the shape that the builders take. Nothing here navigates: the caller gets a string,
 * or undefined for an unknown type.
 */
import { t } from '../i18n/i18n'

export type BusinessParams = Record<string, string | null | undefined>

/**
 * A missing value leaves the bare path: with `businessId` "5" the course builder gives
 * "/study/course/detail/5", without it "/study/course/detail/".
 */
const post =
  (path: string, field = 'businessId') =>
  (params: BusinessParams) =>
    `${path}${params[field] ?? ''}`

/** Pages by the business types that stand in addresses of codes and links. Records number their types otherwise. */
const ROUTES: Record<number, (params: BusinessParams) => string> = {
  1: post('/study/course/detail/'),
  2: post('/study/subject/detail/'),
  3: post('/activity/basic/exam/'),
  4: ({ businessId }) => `/activity/research/${businessId}/0`,
  5: post('/activity/gensee/'),
  6: post('/classdetails/'),
  7: post('/home?lotteryId='),
  // `signType` is left out only when it is undefined: an empty one, which `paramsOf` gives as
  // null, becomes "&signType=0".
  8: ({ businessId, signId, timeStamp, signType }) =>
    `/home?classId=${businessId}&signId=${signId}&timeStamp=${timeStamp}${signType === undefined ? '' : `&signType=${signType || 0}`}`,
  9: ({ businessId }) => `/home?classId=${businessId}&baodao=true`,
  10: post('/home?lotteryId='),
  11: post('/knowledge/detail/'),
  12: ({ businessId }) => `/qDetails/${businessId}/2`,
  13: ({ businessId }) => `/qDetails/${businessId}/3`,
  14: ({ businessId }) => `/dDetails/${businessId}/2`,
  15: post('/activity/live-introduce/'),
  16: ({ businessId, memberId, source }) =>
    `/artical-detail/${businessId}${memberId ? `?memberId=${memberId}&source=${source}` : ''}`,
  17: ({ businessId, parentId }) => `/branch-post-learning-detail/${businessId}/${parentId}`,
  18: ({ gameId, recordId }) => `/game/waitingGame/1/${gameId}/${recordId}/challenger/qrcode`,
  19: post('/game/goPk/'),
  20: post('/match/detail/'),
  21: post('/match/worksDetail/'),
  22: () => '/medal-wall/index',
  30: ({ recruitPlanId, memberId }) =>
    `/paasrend/1773541777008848898?titleName=${encodeURIComponent(t('mrl.517482375563841536'))}&recruitPlanId=${recruitPlanId ?? null}&pageStatus=1&editType=1&memberId=${memberId ?? null}`,
}

/** Nothing for a type that has no page. */
export const selectUrl = (type: number, params: BusinessParams): string | undefined => ROUTES[type]?.(params)

/** The values behind the last "?" of a text, as they stand there; an empty one is null. */
export function paramsOf(text: string): BusinessParams {
  // Without a "?" `lastIndexOf` gives -1 and the slice starts at 0, so the whole text is read. Of
  // two equal names the later one wins.
  return Object.fromEntries(
    text
      .slice(text.lastIndexOf('?') + 1)
      .split('&')
      .map((piece) => {
        const [name = '', value] = piece.split('=')
        return [name, value || null]
      }),
  )
}
