import { defineStore } from 'pinia'
import { settings } from '@/common/settings/site'
import type { DownloadSection } from '@/contracts/downloads'
import '../pinia'

export type DownloadList = Record<string, DownloadSection>
type Pause = DownloadSection['paused']

/** The entry's key in the list. Ids are joined without separators: compare whole keys. */
export const downloadKey = ({
  type,
  parentId,
  childId,
}: Pick<DownloadSection, 'type' | 'parentId' | 'childId'>): string => type + parentId + childId

const { finish } = settings().dl

/** The download list of everybody who uses this phone, and what runs. Only the bridge changes it; pages ask by `dispatch`. */
export const useDownloadStore = defineStore('download', {
  state: () => ({
    downloadListInfo: {} as DownloadList,
    /** False until the phone's list has been read back: before that nothing may be written over it. */
    isRestored: false,
    /** Pages of single files set it before a download. The ids that they hand over tell the same. */
    singleDownload: false,
    /** A transfer runs (Android and iOS). */
    downLoadingStatus: false,
    /** Key of the download that finished last. */
    curTaskID: '',
    /** The download that failed last; a new record each time. */
    failedkey: undefined as { key: string } | undefined,
    /** Goes up with every change of the list that the phone must keep. */
    downStatusFlag: 0,
  }),
  actions: {
    GET_DB_INFO(list: DownloadList | null) {
      this.downloadListInfo = list ?? {}
      this.isRestored = true
    },
    ADD_DOWNLOAD_INFO({ section }: { section: DownloadSection }) {
      this.downloadListInfo[downloadKey(section)] = section
      this.downStatusFlag++
    },
    /** `paused` says why an entry waits; without it, it is next in turn. */
    UPDATE_DOWNLOAD_STATUS({
      key,
      status,
      paused,
    }: {
      key: string
      status: DownloadSection['status']
      paused?: Pause
    }) {
      const entry = this.downloadListInfo[key]
      if (!entry) return
      Object.assign(entry, { status, paused, speed: undefined })
      if (status === finish) this.curTaskID = key
      this.downStatusFlag++
    },
    UPDATE_DOWNLOAD_PROGRESS({
      key,
      ...known
    }: {
      key: string
      progress: number
      start?: number
      total?: number
      speed?: number
    }) {
      const entry = this.downloadListInfo[key]
      if (entry) Object.assign(entry, known)
    },
    DOWN_LOAD_FAILED(failed: { key: string }) {
      this.failedkey = failed
    },
    DELETE_DOWNLOAD_INFO({ key }: { key: string }) {
      delete this.downloadListInfo[key]
      this.downStatusFlag++
    },
    SET_LOADER_DL_STATUS(isRunning: boolean) {
      this.downLoadingStatus = isRunning
    },
    RESET_CURTASK_ID() {
      this.curTaskID = ''
    },
  },
})
