/*
 * Picks the place where a link section opens and decides how its study is counted. The cases are
 * tried in order: sheets, the `outDetail` entry, the phone's container, outside links, then a
 * plain jump. Either the time spent is kept here, or the progress is fetched through `outside`
 * after the visit.
 */
import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { quietly } from '@/common/quietly'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CourseSection } from '@/contracts/course'
import type { CoursePage } from '../coursePage'
import type { DocumentProgress } from '../guards/useDocumentProgress'
import type { useNativeReading } from '../guards/useNativeReading'
import { displayRule, type OutsideProgress } from '../guards/useOutsideProgress'
import { isSheet, withTimeStamp, withToken } from '@/components/study/links/linkAddress'
import { openUrlPage } from './openPlace'

const RESOURCE_PLATFORM = 10
const OUTSIDE = 2

/** Opens link sections: in a page of the app, the phone's web view or another tab. */
export function useLinks(
  { state, isPreview, frompage }: CoursePage,
  progress: DocumentProgress,
  studyNatively: ReturnType<typeof useNativeReading>,
  outside: OutsideProgress,
) {
  /** Watched from here while it is open beside the app. */
  async function openBeside(url: string, keepsTime: boolean): Promise<void> {
    // Begun before the browser opens, and ended only by its `cancel` event.
    if (keepsTime) progress.begin()
    await dispatch('openInAppBrowser', {
      url,
      callback(event) {
        // Without time of our own, each event of the browser is a reason to fetch the progress
        // again.
        if (!keepsTime) return quietly('outside progress', outside.fetchProgress())
        if (event === 'cancel') quietly('reading', progress.end())
      },
    })
  }

  return async function openLink(section: CourseSection): Promise<void> {
    const isOfPlatform = useStudyStore().courseInfo.source === RESOURCE_PLATFORM
    const isOutside = section.isCloud === OUTSIDE
    // False only for an outside link, out of preview, whose `displayRule()` isn't 1. A preview or
    // a link that isn't outside always keeps time.
    const keepsTime = isPreview || !isOutside || displayRule() === 1
    const needCommitProgress = isPreview ? undefined : 'true'
    // `address` keeps its token mark and goes to our own pages and to `jumpToUrl`. Only `url`,
    // used by the web view and the browser beside the app, has the token filled in.
    const address = isOfPlatform ? withTimeStamp(section.url ?? '') : (section.url ?? '')
    const url = isOfPlatform ? withToken(address) : address
    // A copy, so the address and `frompage` don't end up in the shared `state.options`.
    const options = { ...state.options, url: address, frompage }
    // Tested first, so a sheet opens in our page even inside the container, and only there is the
    // water mark asked for.
    if (isSheet(section.fileType)) {
      await openUrlPage(options, { needWaterMask: 'true', needCommitProgress })
    } else if (frompage === 'outDetail') {
      await openUrlPage(options, { needCommitProgress })
    } else if (hasContainer()) {
      await studyNatively(() => dispatch('callHandler', 'openWebView', { url, title: section.name }), keepsTime)
      // Waits for `studyNatively` to end, since the progress is fetched after the visit.
      if (!keepsTime) await outside.fetchProgress()
    } else if (isOutside) {
      await openBeside(url, keepsTime)
    } else if (await dispatch('jumpToUrl', { url: address, title: 'mrl.103395', inApp: true })) {
      // Reached only when `jumpToUrl` gives a truthy answer; otherwise nothing more is opened
      // here.
      await openUrlPage(options, { needCommitProgress })
    }
  }
}
