/*
 * Posts one file as a form to the upload address that the cloud setting picks, and resolves with
 * the first stored record or throws if none came.
 */
import { sysAPI, uploadAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'
import { isCloudFileOpen } from '@/common/settings/addresses'
import type { UploadedFile } from '@/contracts/media'

/** Stores a file where the company keeps its files. */
export async function uploadAttachment(
  file: File,
  onPercent: (percent: number) => void,
  signal: AbortSignal,
): Promise<UploadedFile> {
  const form = new FormData()
  form.append('file', file)
  const stored = await http.post<UploadedFile[]>(
    isCloudFileOpen() ? sysAPI().cloudFileUpload : uploadAPI().newUploadVideo,
    form,
    {
      signal,
      // Held at 99 until the answer is in: 995 of 1000 bytes round to 100. An empty file divides
      // by 1.
      onUploadProgress: ({ loaded, total = file.size }) =>
        onPercent(Math.min(99, Math.round((loaded / (total || 1)) * 100))),
    },
  )
  if (!stored?.[0]) throw new Error('the file was not stored')
  return stored[0]
}
