import { useSysStore } from '@/common/stores/sys/sys.store'

/** Where the player and the files of a SCORM package lie, and whether it is a package of the cloud store at all. */
export function getScormCloudFileUrl({
  cloudConfigId,
  source,
  isCloud,
}: {
  cloudConfigId?: string
  source?: number | string | null
  isCloud?: number
}): { isCloudFile: boolean; rootUrl: string; fileUrl: string } {
  const { cloudScormUrl, scormUrl } = useSysStore().cloudFileConfig
  const base = (isCloud === 1 ? cloudScormUrl : scormUrl) ?? ''
  const isCloudFile =
    Boolean(base && cloudConfigId) && (source === undefined || source === null || source === '' || Number(source) === 3)
  return {
    isCloudFile,
    rootUrl: `${base.slice(0, Math.max(0, base.lastIndexOf('/')))}/mrl-scorm/`,
    fileUrl: `${base}/`,
  }
}
