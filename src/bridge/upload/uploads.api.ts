/*
 * Sends each upload of a page in a single request: files as the form the caller built, pictures as
 * Base64 text among plain fields. The exported calls differ only in their path, which is looked up
 * anew at each call.
 */
import { indexApi, sysAPI, uploadAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'
import type { Base64Upload, UploadedFile } from '@/contracts/media'

const send = (path: string, form: FormData): Promise<UploadedFile[]> => http.post(path, form)
const sendText = (path: string, picture: Base64Upload): Promise<UploadedFile[]> =>
  http.post(path, picture, { emulateJSON: true, timeout: 0 })

export const uploadFileAPI = (form: FormData) => send(indexApi().homeImgUpload_URL, form)
export const uploadParseFileAPI = (form: FormData) => send(uploadAPI().newUploadVideo, form)
export const uploadParseFileAPIForCloud = (form: FormData) => send(sysAPI().cloudFileUpload, form)
export const uploadBase64API = (picture: Base64Upload) => sendText(uploadAPI().uploadPhoto, picture)
export const uploadBase64APIToCloud = (picture: Base64Upload) => sendText(sysAPI().clouduploadBase64, picture)
