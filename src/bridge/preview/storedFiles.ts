/*
 * Looks up stored files and prepares the addresses under which players and viewers open them. Most
 * functions hand straight on to the files API. Two do more: one builds a stream address that
 * carries its own token, the other fetches a sheet's address and opens it as a page, reporting
 * failures itself instead of throwing.
 */
import * as files from '@/common/api/files.api'
import { sysAPI } from '@/common/api/sysPaths'
import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { getToken } from '@/common/platform/token'
import { addQuery, resolveAddress } from '@/common/request/address'
import { handlePath } from '@/common/settings/addresses'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { DownEncodeRequest, FileRecord } from '@/contracts/files'

export const getFileInfo = (id: string): Promise<FileRecord> => files.getFileInfo(id)
export const getFileArr = (ids: string): Promise<FileRecord[]> => files.getFileArr(ids)
/**
 * Empty `ids` give an empty list without a request.
 */
export const findFileByIds = async ({ ids }: { ids: string }): Promise<{ data: Record<string, unknown>[] }> => ({ data: ids ? await files.getFileArr(ids) : [] })

/** Players send no headers, so the token travels in the address. */
export async function getM3U8FileInfo({ id, params }: { id: string; params?: { isCloud?: number; businessId?: string } }): Promise<FileRecord> {
  // `params` comes last, so a field of the same name in it would replace the id or the token.
  const query = { attachmentId: id, access_token: getToken(useLoginStore().authorization), ...params }
  // The record's own `path` is overwritten by the stream address.
  return { ...await files.getFileInfo(id), path: addQuery(resolveAddress(sysAPI().m3u8Url), query) }
}

export const createM3u8TokenForMedia = ({ params, useCloudFile = false }: { params: { attachmentId: string }; useCloudFile?: boolean }): Promise<string> => files.createM3u8Token(params, useCloudFile)

export const getDocEncryPtionUrl = (file: { id: string }): Promise<{ configId?: string; url: string; encryption?: number }> => files.getEncryptedFile(file)

/** Sheets come as web pages, which open here; other documents are left to the caller. */
export async function getDownEncodeAuthAction({ id, title: name, fromZS: _, useCloudFile: __, ...knowledge }: DownEncodeRequest): Promise<{ url?: string; body?: string } | undefined> {
  // Covers opening the page too, so a failed navigation is shown in the same way as a failed
  // request.
  try {
    const answer = await files.getSheetAddress({ id })
    // A plain string is the content itself and goes back to the caller unopened.
    if (typeof answer === 'string') return { body: answer }
    // An answer without an address is passed on as it is, with null turned into undefined.
    if (!answer?.url) return answer ?? undefined
    const url = handlePath(answer.url)
    // What is left of the request joins the query, without `id`, `fromZS` and `useCloudFile`: a
    // field of 3 becomes '3', while 0 or false is dropped.
    await openPage({ name: 'CourseUrl', query: { url, name, ...toQuery(knowledge) } })
    return { url }
  } catch (failure) {
    showFailure(failure)
    // Looks the same to the caller as an empty answer; the user has already seen the failure.
    return undefined
  }
}

/** A query knows no false: what isn't set stays away. */
const toQuery = (fields: object) => Object.fromEntries(Object.entries(fields).filter(([, value]) => value).map(([name, value]) => [name, String(value)]))
