import { dispatch } from '@/common/dispatch'
import { getLearnPlatform } from '@/common/session/session'
import { getCloudFilePreUrl } from '@/common/settings/addresses'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** Address under which the company's cloud store shows one of its files. Guests ask in the company's name, as they have none. */
export async function previewOf(id: string, isCloud?: number): Promise<{ url: string; size?: number; type: string }> {
  const query = { id, supportBase64Txt: 0 as const, isCloud }
  const companyId = useSysStore().settingData.organization?.id ?? getLearnPlatform().companyId
  const file = await (useLoginStore().isLogin
    ? dispatch('getCloudFilePreview', query)
    : dispatch('getCloudFilePreviewWithNoAuth', { ...query, companyId }))
  return { url: getCloudFilePreUrl(file), size: file.size, type: file.contentType ?? '' }
}
