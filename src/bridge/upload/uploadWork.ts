import { sysAPI, uploadAPI } from '@/common/api/sysPaths'
import { http, type RequestOptions } from '@/common/request/http'
import { isCloudFileOpen } from '@/common/settings/addresses'
import type { FileData } from '../files/fileAddresses'
import { formatFileSize, mapFileTypes } from '../files/fileFacts'
import { companyId, inService, ofPage } from '../files/lowCodeFiles.api'
import { contentTypeOf } from './contentTypes'
import { calcFileKey, randomKey, sourceOf, type PickedFile } from './fileKey'

export const UploadStatus = {
  toUpload: '待上传',
  uploading: '上传中',
  success: '上传成功',
  failed: '上传失败',
} as const
export const UploadCode = { success: 'success', failed: 'failed' } as const
type Status = (typeof UploadStatus)[keyof typeof UploadStatus]
type Code = (typeof UploadCode)[keyof typeof UploadCode]

export interface UploadProgress {
  id: string
  fileName: string
  fileSize: number
  percent: number
  uploadedSize: number
}
export interface UploadResult {
  id: string
  fileName: string
  uploadCode?: Code
  fileData?: FileData
}
type Fields = Record<string, string | number | boolean | Blob | undefined>

/** What the store says of a key: the file that it already holds, or the key to send it under. */
interface KnownKey extends FileData {
  fileKey?: string
  attachmentId?: string
  attachments?: FileData[]
}

export interface UploadWorkOptions {
  outerPageId?: string
  appId?: string
  /** The company's file cloud, else the classic store. */
  isOpenCloud?: boolean
  /** Sends the file also when the store holds it already. */
  supportRepeatUpload?: boolean
  /** Bytes a request. */
  chunkSize?: number
  url?: string
  /** Asks for forms that every phone shows. */
  convert?: boolean
  cutSize?: string
  encrypt?: 0 | 1
  pathJoin?: 0 | 1
  configId?: string
  trackerServerKey?: string
  /** Further fields for pictures and for videos. */
  coverImg?: { photo?: Fields; video?: Fields }
  customFileName?: string
}

/**
 * Carries one file to its store, big ones in pieces, one after another. Started again after a failure, it begins anew.
 * Whoever shows its state wraps it in `reactive` and calls it through that.
 */
export class UploadWork {
  readonly id = randomKey(12)
  readonly fileName: string
  readonly fileSize: string
  readonly fileChunks: number
  readonly chunkSize: number
  uploadStatus: Status = UploadStatus.toUpload
  progress = 0
  uploadedSize = 0
  uniqueKey = ''
  fileOrder = 1
  isLastPiece = false
  uploadCode?: Code
  fileData?: FileData

  protected readonly file: File
  protected readonly option: UploadWorkOptions
  private readonly onProgress?: (progress: UploadProgress) => void
  private readonly onUploaded?: (result: UploadResult) => void
  private run = new AbortController()

  constructor({
    file,
    option = {},
    onProgress,
    onUploaded,
  }: {
    file: PickedFile
    option?: UploadWorkOptions
    onProgress?: (progress: UploadProgress) => void
    onUploaded?: (result: UploadResult) => void
  }) {
    this.file = sourceOf(file)
    this.option = { isOpenCloud: isCloudFileOpen(), chunkSize: 20 * 1024 ** 2, convert: true, ...option }
    this.onProgress = onProgress
    this.onUploaded = onUploaded
    this.fileName = this.file.name
    this.fileSize = formatFileSize(this.file.size)
    this.chunkSize = Math.min(this.option.chunkSize!, this.file.size)
    this.fileChunks = Math.ceil(this.file.size / this.chunkSize) || 1
  }

  /** Bytes. */
  get size(): number {
    return this.file.size
  }
  get isSlice(): boolean {
    return this.fileChunks > 1
  }

  upload(): Promise<void> {
    return this.start(() => calcFileKey(this.file))
  }
  /** For a file that shall be stored as a new one. */
  uploadRandomFileKey(length = 16): Promise<void> {
    return this.start(async () => randomKey(length))
  }

  /** The owner still hears of the end, as of a failure. */
  cancel(): void {
    this.run.abort()
    this.resetData()
  }

  private resetData(): void {
    Object.assign(this, {
      uploadStatus: UploadStatus.toUpload,
      progress: 0,
      uploadedSize: 0,
      fileOrder: 1,
      isLastPiece: false,
      uploadCode: undefined,
      fileData: undefined,
      uniqueKey: '',
    })
  }

  private async start(makeKey: () => Promise<string>): Promise<void> {
    if (this.uploadCode === UploadCode.failed) this.resetData()
    const run = new AbortController()
    this.run = run
    try {
      this.uniqueKey = await makeKey()
      const stored = (this.option.supportRepeatUpload ? undefined : await this.findStored()) ?? (await this.send())
      if (run.signal.aborted) throw new Error('cancelled')
      this.end(UploadCode.success, stored)
    } catch (error) {
      console.warn('upload', this.fileName, error)
      // A newer run reports for itself.
      if (run === this.run) this.end(UploadCode.failed)
    }
  }

  private end(uploadCode: Code, fileData?: FileData): void {
    Object.assign(this, {
      uploadCode,
      fileData,
      uploadStatus: UploadStatus[uploadCode],
      ...(fileData && { progress: 100 }),
    })
    this.onUploaded?.({ id: this.id, fileName: this.fileName, uploadCode, fileData })
  }

  protected get options(): RequestOptions {
    return { signal: this.run.signal, ...ofPage(this.option.outerPageId) }
  }

  /** Takes over what the store holds under this key; else learns the key to send it under. */
  private async findStored(): Promise<FileData | undefined> {
    this.progress = 0
    this.uploadStatus = UploadStatus.uploading
    const fileKey = this.uniqueKey
    const answer = await (this.option.isOpenCloud
      ? http.post<KnownKey | KnownKey[]>(
          inService('system/file-cloud/check-file-key', 'paas-mgr/file-cloud/check-file-key'),
          { fileKey, companyId: companyId() },
          { ...this.options, emulateJSON: true },
        )
      : http.get<KnownKey>(
          inService('human/sharding-file/get-upload-files', 'human/integrate/sharding-file/get-upload-files'),
          { ...this.options, params: { fileKey } },
        ))
    const known = Array.isArray(answer) ? answer[0] : answer
    if (!known) throw new Error('the store knows nothing of the key')
    if (known.id && known.path) return known
    if (known.attachmentId && known.attachments) return known.attachments[0]
    const given = known.fileKey || fileKey
    this.uniqueKey = this.option.url?.includes('cloud-file/') ? given.split('#')[0]! : given
    return undefined
  }

  private async send(): Promise<FileData> {
    let answer: unknown
    do answer = await (this.option.isOpenCloud ? this.uploadCloud() : this.uploadFile())
    while (this.isSlice && !this.isLastPiece)
    if (!Array.isArray(answer) || !answer[0]) throw new Error('the file was not stored')
    return answer[0] as FileData
  }

  /** One request to the file cloud; what it answers to the last piece is the list of stored files. */
  protected uploadCloud(): Promise<unknown> {
    const { convert, cutSize, encrypt, pathJoin, appId, coverImg = {} } = this.option
    const more = { 2: coverImg.photo, 6: coverImg.video }[mapFileTypes(this.fileName.split('.').pop())]
    return this.post(inService('tools-center/file-cloud/upload', 'paas-mgr/file-cloud/upload'), {
      convert,
      cutSize,
      encrypt,
      pathJoin,
      needParse: convert,
      appId,
      ...more,
    })
  }

  protected uploadFile(): Promise<unknown> {
    const { trackerServerKey = 'default', appId } = this.option
    return this.post(
      inService('human/sharding-file/upload-parse-file', 'human/integrate/sharding-file/upload-parse-file'),
      { fileChunks: this.fileChunks, convert: true, trackerServerKey, appId },
    )
  }

  /** Sends the next piece, or the whole file. */
  protected post(path: string, fields: Fields, options = this.options): Promise<unknown> {
    const from = (this.fileOrder - 1) * this.chunkSize
    const piece = this.isSlice ? this.file.slice(from, from + this.chunkSize) : this.file
    const fileOrder = this.fileOrder
    this.isLastPiece = fileOrder === this.fileChunks
    if (!this.isLastPiece) this.fileOrder++
    const form = new FormData()
    const all: Fields = {
      fileKey: this.uniqueKey,
      flag: !this.isSlice ? 2 : this.isLastPiece ? 1 : 0,
      fileName: this.fileName,
      contentType: contentTypeOf(this.file),
      fileSize: piece.size,
      fileOrder,
      partCount: this.fileChunks,
      companyId: companyId(),
      cutSize: '',
      encrypt: 0,
      pathJoin: 0,
      appId: '',
      ...clean(fields),
    }
    form.append('file', piece, this.fileName)
    for (const [name, value] of Object.entries(all)) form.append(name, String(value))
    return http.post(path, form, { ...options, onUploadProgress: ({ loaded }) => this.report(from + loaded) })
  }

  private report(uploadedSize: number): void {
    this.uploadedSize = uploadedSize
    // The form's other fields count too.
    this.progress = Math.min(100, Math.floor((uploadedSize / this.file.size) * 100))
    this.onProgress?.({
      id: this.id,
      fileName: this.fileName,
      fileSize: this.file.size,
      percent: this.progress,
      uploadedSize,
    })
  }
}

/** The video of an article: the store makes a form of it that every phone plays. */
export class UploadVideoWork extends UploadWork {
  protected override uploadCloud(): Promise<unknown> {
    return this.sendPiece(sysAPI().cloudFileUpload)
  }
  protected override uploadFile(): Promise<unknown> {
    return this.sendPiece(uploadAPI().newUploadVideo)
  }
  private sendPiece(path: string): Promise<unknown> {
    // This store counts the pieces by itself.
    return this.post(path, { flag: this.isSlice ? 1 : 2, fileChunks: this.fileChunks, convertLimit: true })
  }
}

const clean = (fields: Fields): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined))

/** Icons and the files of page components have stores of their own. */
export class UploadIconWork extends UploadWork {
  protected path = 'gwapi/v1/paas-mgr/file-cloud/upload-icon'
  protected storedName(): string {
    return this.fileName
  }

  protected override uploadCloud(): Promise<unknown> {
    const { configId, convert, cutSize, encrypt, pathJoin, appId } = this.option
    const fields = {
      fileName: this.storedName(),
      fileSize: this.file.size,
      fileChunks: this.fileChunks,
      configId,
      convert,
      cutSize,
      encrypt,
      pathJoin,
      appId,
    }
    return this.post(this.path, fields, { signal: this.options.signal })
  }
}

// No page needs these yet.

export class UploadComponentWork extends UploadIconWork {
  protected override path = 'gwapi/v1/paas-mgr/file-cloud/upload-page-comp'
  protected override storedName(): string {
    return this.option.customFileName ?? this.fileName
  }
}
