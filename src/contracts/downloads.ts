export type DownloadKind = 'course' | 'knowledge' | 'subject'

/** One entry of the download list. Its key is `type` + `parentId` + `childId`, joined without separators; compare whole keys. */
export interface DownloadSection {
  /** The member who downloads. */
  userId: string
  /** The member's id followed by the id of the course, knowledge item or subject. */
  parentId: string
  parentName?: string
  /** Cover path of a course. */
  cover?: string
  type: DownloadKind
  /** The section of a course, else the resource. */
  childId: string
  childName: string
  /** Where the file lies on the server. */
  url: string
  /** Its name on the phone, where another file already has the one that the address ends with. */
  fileName?: string
  resourceId?: string
  extention?: string
  /** Bytes: the whole file, what is on the phone, where the current transfer began. */
  total?: number
  progress?: number
  start?: number
  /** 10 doing, 11 waiting (queued, paused or failed), 12 finished. */
  status?: 10 | 11 | 12
  /** Why it waits: the member stopped it, the Wi-Fi or the app went away, it failed. Missing: it is next in turn. */
  paused?: 'member' | 'network' | 'failed'
  /** Place in its course. */
  index?: number
  /** Study length as the course gives it. */
  totalTime?: number
  /** Bytes a second, while it loads. */
  speed?: number
}

/** What callers fill in; the manager adds kind, status and progress. Knowledge and subject files give `id` and `resourceId` in place of `parentId` and `childId`. */
export type NewDownload = Partial<DownloadSection> & { id?: string; url: string; childName: string }

/** Study of a course section without a network, not yet reported. */
export interface OffcsRecord {
  /** The section. */
  id: string
  courseId: string
  resourceId: string
  userId: string
  /** Second or page where the member stopped. */
  lessonLocation: string | number
  /** Length of the media in seconds. */
  resourceTotalTime: string | number
  /** Seconds. */
  studyTime: number
  createTime: number
  /** The study log under which it was first sent, and must be sent again: the server then counts it once. */
  logId?: string
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Puts a file on the download list and fetches it, after the running one. Starts again from what is already on the phone. */
    startDownload: (download: { downSection: NewDownload; type: DownloadKind }) => Promise<void>
    /** Reads the download list back from the phone; after the start and each sign-in. */
    getDBDownloadInfo: () => Promise<void>
    /** `key`: type + parentId + childId. A paused download stays where it is until the member resumes it. */
    pauseDownload: (entry: { key: string }) => Promise<void>
    resumeDownload: (entry: { key: string }) => Promise<void>
    pauseAllDownload: () => Promise<void>
    /** Takes entries off the list and their files off the phone. */
    deleteDownload: (entries: { keys: string[] }) => Promise<void>

    /** Fetches one file outside the list, or takes the one on the phone when its size is `size`. Resolves with the local path; rejects when it can't be fetched. */
    simpleDownload: (file: {
      url: string
      /** The member, or the folder that keeps the file outside any member's. */
      userId: string
      onProgress?: (event: { loaded: number; total?: number }) => void
      showToasts?: boolean
      /** "img": among the start pictures, used whatever its size. */
      flag?: 'img'
      size?: number
    }) => Promise<string>
    /** Local path of a downloaded file, nothing when it isn't on the phone. */
    openLocalFile: (file: { url: string; userId: string }) => Promise<string | undefined>
    /** Saves a picture to the phone's album. */
    downloadToDICM: (picture: { url: string; userId: string }) => Promise<void>
    /** Bytes of a member's downloads. Only iOS tells. */
    getLocalDirectorySize: (userId: string) => Promise<number | undefined>

    /** Makes the member's offline tables ready where a record will need them. */
    createTables: () => Promise<void>
    /** Sends what was studied without a network. */
    uploadOfflineInfo: () => Promise<void>
  }
}
