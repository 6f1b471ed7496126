/*
 * Puts together the request that starts the phone's player, and keeps the second at which a remade
 * player goes on. Members and guests share one path: a guest's differing options are worked out
 * first and then laid over the common ones. The saved place lives in `localStorage` and is used up
 * by the request that reads it.
 */
import { courseAPI } from '@/common/api/course.api'
import { sysAPI } from '@/common/api/sysPaths'
import { dispatch } from '@/common/dispatch'
import { currentPage } from '@/common/navigation/navigation'
import { siteHeaders } from '@/common/request/headers'
import { root } from '@/common/root'
import { cachedFirstData } from '@/common/session/session'
import { ifOpenPreview } from '@/common/settings/addresses'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { keepStored } from '@/common/stored'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { NativePlayerLoadRequest, PlayerOptions, VideoSource } from '@/contracts/players'
import type { Platform } from './nativeEvents'

const COURSE_PAGES = ['course-detail-preview', 'course-detail-index', 'previewCourseDetail']
const pageName = () => String(currentPage().name ?? '')
export const isCoursePage = (): boolean => COURSE_PAGES.includes(pageName())

/** Where the video goes on when its player is made anew inside the same view. */
const PLACE = 'currentTime'
/**
 * Saving, resetting and using the place all ask this, so other pages neither change it nor start
 * from it.
 */
const isStudyPage = () => pageName() === 'course-detail-index'
export function saveCurrentTimeInLocalStorage(second: string): void {
  if (isStudyPage()) keepStored(PLACE, second)
}
export function resetCurrentTimeInLocalStorage(): void {
  if (isStudyPage()) keepStored(PLACE, '0')
}
/** The start that the options name, else the place that was saved; either way that place is used up. */
export function useCurrentTimeByLocalStorage(start: PlayerOptions['start']): PlayerOptions['start'] {
  if (!isStudyPage()) return start
  // Read before the reset, which would otherwise leave '0' to be found. Without a `start`, a saved
  // '42' is returned and '0' stays behind; a `start` of 0 is kept, as `??` passes over null and
  // undefined alone.
  const saved = localStorage.getItem(PLACE) || 0
  resetCurrentTimeInLocalStorage()
  return start ?? saved
}

function tokenPath(isCloud?: boolean): string {
  // Cloud files have two paths of their own, chosen by whether the trial can be previewed; any
  // other video takes the course's path.
  if (!isCloud) return courseAPI().createM3u8Token
  return useStudyStore().trialWatchInfo.isCanPreview ? courseAPI().createCloudFileM3u8Token : sysAPI().createM3u8Token
}

/** Guests have no token of their own: the address brings one for this video, and nothing is offered that needs a member. */
async function forGuests(options: PlayerOptions): Promise<Partial<NativePlayerLoadRequest['options']>> {
  const {
    attachmentId = '',
    cloudFileOpenFlag,
    sources: [first, ...others],
  } = options
  const token = await dispatch('createM3u8TokenForMedia', { params: { attachmentId }, useCloudFile: cloudFileOpenFlag })
  // "a.m3u8?x=1" gets "&access_token=…" and "a.m3u8" gets "?access_token=…". Encoding keeps signs
  // in the token from breaking the query.
  const signed = (src: string) => `${src}${src.includes('?') ? '&' : '?'}access_token=${encodeURIComponent(token)}`
  // Only the first source is signed; the others go on unchanged. An empty list stays empty.
  return {
    sources: first ? [{ ...first, src: signed(first.src) }, ...others] : [],
    attachmentId: '',
    sourcesList: [],
    showSetBtn: false,
    isShowAudioIcon: false,
    ifOpenPreview: true,
  }
}

/** What the phone's player is started with. Rejects when a guest gets no token. */
export async function makeLoadRequest(
  platform: Platform,
  options: PlayerOptions,
  sourcesList: VideoSource[],
  courseRouteFlag: boolean,
): Promise<NativePlayerLoadRequest> {
  // Harmony is left out, so its guests get the same request as members.
  const isGuest = platform !== 'harmony' && ifOpenPreview('course')
  const { muCompanyNameHeader = '' } = await siteHeaders()
  // Empty for members. It is spread last below, so a guest's blank `attachmentId` and signed
  // sources replace those of the options.
  const guest = isGuest ? await forGuests(options) : {}
  const { query } = currentPage()
  const { alivideoflag } = usePlayersStore()
  // Built after everything that is awaited: if the token or the headers fail, the saved place has
  // not been used up and the next attempt still finds it.
  return {
    routeFlag: isCoursePage() || pageName() === 'match-worksDetail',
    courseRouteFlag,
    options: {
      ...options,
      userid: cachedFirstData()?.currentUser?.id ?? '',
      m3u8tokenUrl: tokenPath(options.cloudFileOpenFlag),
      muCompanyNameHeader,
      start: useCurrentTimeByLocalStorage(options.start),
      ...guest,
    },
    sourceList: isGuest ? [] : sourcesList,
    hostUrl: getLocalBackendUrl(),
    cdnHostUrl: root.global.cdnPreviewAddress,
    alivideoflag: alivideoflag || (platform !== 'ios' && Number(query.needM3U8Token) === 1),
  }
}
