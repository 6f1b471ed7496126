import { dispatch } from '@/common/dispatch'
import { getCloudFilePreUrl, getResourceUrl } from '@/common/settings/addresses'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** Where a question's sound or video is played from; asked for at the first tap. */
export async function fileAddress(id: string): Promise<string> {
  if (useSysStore().cloudFileOpenFlag)
    return getCloudFilePreUrl(await dispatch('getCloudFilePreview', { id, supportBase64Txt: 0 }))
  const { configId, path } = await dispatch('getFileInfo', id)
  return getResourceUrl(configId, 'viewUrl', path)
}
