/*
 * Looks up stored files and the tokens and addresses needed to show them, mostly by passing calls
 * on to the files API. Two functions do more: getM3U8FileInfo builds an address for players, and
 * getDownEncodeAuthAction opens a sheet's page itself.
 */
import * as files from '@/common/api/files.api'
import { sysAPI } from '@/common/api/sysPaths'
import type { Actions } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { getToken } from '@/common/platform/token'
import { addQuery, resolveAddress } from '@/common/request/address'
import { handlePath } from '@/common/settings/addresses'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { FileRecord } from '@/contracts/files'

export const getFileInfo = (id: string): Promise<FileRecord> => files.getFileInfo(id)
export const getFileArr = (ids: string): Promise<FileRecord[]> => files.getFileArr(ids)
/**
 * Without ids no request is made and the list is empty.
 */
export const findFileByIds: Actions['findFileByIds'] = async ({ ids }) => ({
  data: ids ? await files.getFileArr(ids) : [],
})

/** Players send no headers, so the token travels in the address. */
export const getM3U8FileInfo: Actions['getM3U8FileInfo'] = async ({ id, params }) => {
  // The params come last, so they win over an attachmentId or access_token set here.
  const query = { attachmentId: id, access_token: getToken(useLoginStore().authorization), ...params }
  return { ...(await files.getFileInfo(id)), path: addQuery(resolveAddress(sysAPI().m3u8Url), query) }
}

export const createM3u8TokenForMedia: Actions['createM3u8TokenForMedia'] = ({ params, useCloudFile = false }) =>
  files.createM3u8Token(params, useCloudFile)

export const getDocEncryPtionUrl: Actions['getDocEncryPtionUrl'] = (file) => files.getEncryptedFile(file)

/** Sheets come as web pages, which open here; other documents are left to the caller. */
export const getDownEncodeAuthAction: Actions['getDownEncodeAuthAction'] = async ({
  id,
  title: name,
  fromZS: _,
  useCloudFile: __,
  ...knowledge
}) => {
  try {
    const answer = await files.getSheetAddress({ id })
    if (typeof answer === 'string') return { body: answer }
    // An answer without an address goes back as it came, with null turned into undefined.
    if (!answer?.url) return answer ?? undefined
    const url = handlePath(answer.url)
    // The remaining fields travel along as text: of { a: 5, b: 0 } only a = "5" arrives.
    await openPage({ name: 'CourseUrl', params: { url, name, ...toQuery(knowledge) } })
    return { url }
  } catch (failure) {
    // The member sees the failure here; the caller gets undefined, just as for an empty answer.
    showFailure(failure)
    return undefined
  }
}

/** A query knows no false: what isn't set stays away. */
const toQuery = (fields: object) =>
  Object.fromEntries(
    Object.entries(fields)
      .filter(([, value]) => value)
      .map(([name, value]) => [name, String(value)]),
  )
