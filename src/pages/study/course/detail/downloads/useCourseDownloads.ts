import { until } from '@vueuse/core'
import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { dispatch } from '@/common/dispatch'
import { confirmBox, toast } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { memberSetting, S_ALLOW_WIFI_DOWNLOAD } from '@/common/memberSettings'
import { hasContainer } from '@/common/platform/container'
import { isHarmony } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { settings } from '@/common/settings/site'
import { useDownloadStore } from '@/common/stores/download/download.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CourseInfo, CourseSection } from '@/contracts/course'
import type { FileRecord } from '@/contracts/files'
import type { CoursePage } from '../coursePage'
import { groupDownloads, type DownloadGroup, type DownloadRow } from './downloadList'
import { entryOf, getLocalPath, keyOf } from './localCopy'
import { keepOfflineRecord } from './offlineRecord'

/** Its code comes with the first file that anybody wants. */
const download = async (row: DownloadRow, course: Partial<CourseInfo>): Promise<void> =>
  (await import('./downloadFile')).download(row, course)

const { finish } = settings().dl
const note = (key: string) => toast(t(key), { duration: 500 })

/** The course's files for study without a network. Only the app's container keeps files. */
export function useCourseDownloads({ courseId }: CoursePage) {
  const study = useStudyStore()
  const store = useDownloadStore()
  const downloadInfo = ref<DownloadGroup[]>([])
  const files = ref<FileRecord[]>([])

  /** On the download list, whether it is on the phone yet or not. */
  const isListed = ({ section }: DownloadRow): boolean => Boolean(entryOf(courseId, section))
  const rows = computed(() => downloadInfo.value.flatMap((group) => group.rows))
  const checkDownloadLen = computed(() => ({
    downloadStatus: rows.value.every(isListed),
    isDownloadLen: rows.value.some((row) => row.select && !isListed(row)),
  }))

  function setDownloadInfo(): void {
    if (!hasContainer()) return
    downloadInfo.value = groupDownloads(study.courseChapters)
    const ids = rows.value.map(({ section }) => section.resourceId).join(',')
    if (ids)
      quietly(
        'sizes of files',
        dispatch('getFileArr', ids).then((found) => void (files.value = found)),
      )
  }
  const getSize = ({ resourceId }: CourseSection): number | undefined =>
    files.value.find(({ id }) => id === resourceId)?.size

  /** All that aren't on the list yet, or the chosen ones. */
  async function downloads(all: boolean): Promise<void> {
    const wanted = rows.value.filter((row) => !isListed(row) && (all || row.select))
    const failed: string[] = []
    // The member may open another course meanwhile.
    const { courseInfo } = study
    for (const row of wanted) {
      try {
        await download(row, courseInfo)
        keepOfflineRecord(memberId(), courseId, row.section)
        row.select = false
      } catch (failure) {
        console.warn('download', failure)
        failed.push(row.section.name)
      }
    }
    if (failed.length) toast([t('mrl.202435'), ...failed].join('\n'))
  }

  /** Mobile data cost money: the member is asked, unless they have allowed it. */
  async function mayDownload(): Promise<boolean> {
    // HarmonyOS doesn't tell which network it is.
    if (isHarmony || root.isWifiNetwork || memberSetting(S_ALLOW_WIFI_DOWNLOAD, false)) return true
    return confirmBox({
      title: t('mrl.105046'),
      message: t(tipsMap.msg2),
      confirmButtonText: t(tipsMap.confirm),
      cancelButtonText: t(tipsMap.cancel),
    })
  }

  async function downloadsAction(all = false): Promise<void> {
    if (checkDownloadLen.value.downloadStatus) return note('mrl.103337')
    if (!all && !checkDownloadLen.value.isDownloadLen) return note('mrl.103338')
    quietly('download count', dispatch('offlineCount', courseId))
    store.singleDownload = false
    if (!(await mayDownload())) return
    note('mrl.103339')
    await downloads(all)
  }

  const isLeft = ref(false)
  onScopeDispose(() => (isLeft.value = true))

  /** Asked where a big document is to be read: takes the member's answer. */
  const place = shallowRef<(where?: 'phone' | 'online') => void>()
  const askForPlace = () =>
    new Promise<'phone' | 'online' | undefined>((resolve) => {
      place.value = (where) => {
        place.value = undefined
        resolve(where)
      }
    })

  /** Key of the document that is being loaded to be read. */
  const awaited = ref('')
  /** Loads one document; nothing when it failed or the member has gone on meanwhile. */
  async function downloadDoc(section: CourseSection): Promise<string | undefined> {
    const row = rows.value.find((one) => one.section.id === section.id)
    if (!row || !(await mayDownload())) return undefined
    const key = keyOf(courseId, section)
    await download(row, study.courseInfo)
    keepOfflineRecord(memberId(), courseId, section)
    note('mrl.213497529155850240')
    awaited.value = key
    const entry = () => store.downloadListInfo[key]
    await until(() => isLeft.value || Boolean(entry()?.paused) || entry()?.status === finish).toBe(true)
    awaited.value = ''
    if (entry()?.paused === 'failed') note('mrl.202435')
    return isLeft.value ? undefined : getLocalPath(courseId, section)
  }

  return {
    downloadInfo,
    checkDownloadLen,
    isListed,
    setDownloadInfo,
    getSize,
    downloadsAction,
    downloadDoc,
    awaited,
    place,
    askForPlace,
  }
}
export type CourseDownloads = ReturnType<typeof useCourseDownloads>
