/** Limits and texts of the phone's camera while it records. */
export interface RecordVideoOption {
  message?: string
  isFrontCamera?: boolean
  flipCamera?: boolean
  /** Seconds. */
  lowerRecordTimeLimit?: number | string
  upperRecordTimeLimit?: number | string
  quality?: number
  abortRecord?: boolean
}

/** What the member may pick: one item a kind, handed to "openMedia" as a list for each platform. The bridge fills in the upload addresses. */
export interface MediaPickItem {
  type: 'photo' | 'video' | 'file'
  /** How many: Android, HarmonyOS. */
  num?: number
  /** How many: iOS. */
  canSelNum?: number
  mode?: 'single' | 'multiple'
  /** Callers leave it empty. */
  url: string
  keyurl?: string
  picUrl?: string
  useCloudFile?: boolean
  companyId?: string
  imgSizeLimit?: number
  videoMaxSize?: number
  /** Long videos are allowed. */
  isLong?: boolean
  requiredTransform?: boolean
  onlyAlbumVideo?: boolean
  fromlearningpackage?: boolean
  byCamera?: boolean
  allowsEditing?: boolean
  videoNeedProgress?: boolean
  keepRecordVideo?: boolean
  recordVideoOption?: RecordVideoOption
  pathJoin?: number
}

/** A file that the phone or the web view has uploaded. With the cloud store on, `path` and `thumbnailPath` are enciphered (`decrypt`). */
export interface UploadedFile {
  id: string
  path: string
  filename?: string
  /** May be empty for Android pictures. */
  contentType?: string
  size?: number
  createTime?: number
  extention?: string
  fileKey?: string
  /** 1: the video has been transcoded. */
  translateFlag?: number
  thumbnailId?: string
  /** iOS sends the text "<null>" when there is none. */
  thumbnailPath?: string
  /** Where the picked video lies on the phone. */
  originLocalPath?: string
  /** Store of the cloud that holds the file. */
  configId?: string
  /** iOS sends a video's cover as a second answer. */
  uploadReource?: 'video' | 'videoCover'
  /** Added by the app. */
  typeForFE?: 'image' | 'video' | 'file'
}

/**
 * One answer of the media picker; it comes several times for one call, as a value, as its JSON text or wrapped as {value}.
 * Android and HarmonyOS: "1" started, "0" failed, "-1" cancelled, "-2" the picker has left the app, "3" over the size limit.
 * iOS: "0" started; a failure comes through the failure callback.
 */
export type MediaUploadResult =
  | string
  | number
  | { videoProgress: unknown }
  | { value: string }
  | UploadedFile
  | UploadedFile[]
  | UploadedFile[][]

/** A picture as Base64 text without its data prefix. */
export interface Base64Upload {
  contentType: string
  fileName: string
  body: string
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Uploads of the web view. `form` holds the file in the field "file"; all resolve with the stored files. Take the cloud forms while `cloudFileOpenFlag` is on. */
    uploadFileAPI: (form: FormData) => Promise<UploadedFile[]>
    uploadParseFileAPI: (form: FormData) => Promise<UploadedFile[]>
    uploadParseFileAPIForCloud: (form: FormData) => Promise<UploadedFile[]>
    uploadBase64API: (picture: Base64Upload) => Promise<UploadedFile[]>
    uploadBase64APIToCloud: (picture: Base64Upload) => Promise<UploadedFile[]>
  }
}

declare module '@/common/bus' {
  interface BusEvents {
    /** An upload of any upload button, for pages that don't hold the button: begun, how far, failed, done. */
    'start-upload': [begun: true]
    'upload-video': [progress: { videoProgress: unknown }]
    'upload-fail': [failed: true]
    'upload-img-success': [file: UploadedFile | undefined, kind: 'img']
    'upload-video-success': [file: UploadedFile, kind: 'video']
  }
}
