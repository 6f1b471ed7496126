import type { Component } from 'vue'

/** A file of the company's cloud store as its preview or download request answers it; `getCloudFilePreUrl` gives its viewing address. */
export interface CloudFileDescriptor {
  size: number
  /** Extension: "pdf", "png", "xlsx" … */
  type?: string
  extention?: string
  contentType?: string
  filename?: string
  url?: string
  configId?: string
  cloudConfigId?: string
  source?: number
  isCloud?: number
}

export interface CloudFileQuery {
  id: string
  /** 0: no Base64 text. */
  supportBase64Txt: 0
  /** 1 for a picture where the web view can't show WebP. */
  sourceConfig?: 1
  isCloud?: number
}

/** A file of the classic store; `getResourceUrl` (`configId`, "viewUrl", `path`) gives its address. */
export interface FileRecord {
  id?: string
  path: string
  configId?: string
  cloudConfigId?: string
  size?: number
  contentType?: string
  filename?: string
  extention?: string
  /** 1: converted, 0 and 3: on the way, 2: failed. */
  translateFlag?: number
  /** The converted copy. */
  translateId?: string
}

/** A file of a low-code record: the stored file and what it was converted into. */
export interface FilePreviewEntry {
  source: Record<string, unknown>
  convertList: Record<string, unknown>[]
}

/** What the viewer of low-code files opens. `type`: 1 document, 2 picture, 4 archive, 5 sound, 6 video, 7 e-book, 10 other. */
export interface PreviewedFile {
  id: string
  type: number | string
  filename?: string
  [field: string]: unknown
}

export interface FilePreviewParams {
  file?: Partial<PreviewedFile>
  options?: Record<string, unknown>
}
/** The kinds that have a viewer. */
export type FileViewerKind = 1 | 2 | 5 | 6 | 7

/** A document to open. The knowledge fields only for knowledge items. */
export interface DownEncodeRequest {
  /** The stored file. */
  id: string
  title: string
  fromZS?: boolean
  useCloudFile?: boolean
  needWaterMask?: boolean
  isKnowledge?: boolean
  knowledgeId?: string
  homeConfigId?: string
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Where the company's cloud store shows a file; the second form serves guests. */
    getCloudFilePreview: (query: CloudFileQuery) => Promise<CloudFileDescriptor>
    getCloudFilePreviewWithNoAuth: (query: CloudFileQuery & { companyId: string }) => Promise<CloudFileDescriptor>
    /** Where it is downloaded: a knowledge file, a section of a course. */
    getCloudFileDownload: (query: CloudFileQuery) => Promise<CloudFileDescriptor>
    getCourseCloudFileDownload: (query: CloudFileQuery) => Promise<CloudFileDescriptor>
    /** Size and type of a cloud file before it is streamed. Nothing: don't play it. */
    getSizeAndM3u8Token: (file: { attachmentId: string }) => Promise<CloudFileDescriptor | undefined>
    /** A short link for a long address. */
    getShort: (link: { longUrl: string }) => Promise<{ shortUrl?: string }>

    /** Files of the classic store, by id and by ids joined with ",". */
    getFileInfo: (id: string) => Promise<FileRecord>
    getFileArr: (ids: string) => Promise<FileRecord[]>
    /** The address (`path`) under which a video streams. `businessId`: the course or knowledge item that it belongs to. */
    getM3U8FileInfo: (file: { id: string; params?: { isCloud?: number; businessId?: string } }) => Promise<FileRecord>
    /** A fresh play token for the streams of that file. After it the same address may be loaded again. */
    createM3u8TokenForMedia: (media: { params: { attachmentId: string }; useCloudFile?: boolean }) => Promise<string>

    /** Address of an enciphered document, and whether it is one. */
    getDocEncryPtionUrl: (file: { id: string }) => Promise<{ configId?: string; url: string; encryption?: number }>
    /**
     * Asks whether the member may read a document. An answer with `url`: the file has been opened already; one without:
     * open it yourself, `body` being the document as Base64 text when there is one. Nothing: refused, stop.
     */
    getDownEncodeAuthAction: (file: DownEncodeRequest) => Promise<{ url?: string; body?: string } | undefined>

    /** Files of low-code records, by ids joined with ",". */
    findFileByIds: (query: { ids: string }) => Promise<{ data: Record<string, unknown>[] }>
    getFilePreviewList: (ids: string, outerPageId?: string) => Promise<FilePreviewEntry[]>
    /** The viewer for a kind of file: a component that takes `show` and `params` (`FilePreviewParams`) and emits "close". */
    getFileViewer: (kind: FileViewerKind) => Promise<Component>
  }
}
