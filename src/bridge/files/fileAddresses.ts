import { lowCodeHost } from '@/common/settings/lowCodeHost'
import { decrypt } from '@/common/platform/cipher'
import { root } from '@/common/root'
import type { ResourceConfig } from '@/common/identity/session.types'
import { getFilePreviewUrl, getQueryStringByUrl, isCloudFileOpen } from '@/common/settings/addresses'
import { joinUrl } from '@/common/settings/settings'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { FileStorageConfig, MrlPaaS } from '@/contracts/lowCode'

type Code = number | string | null

/** A file as low-code records hold it. Its path may say in a query where it is stored. */
export interface FileData {
  id?: string
  url?: string
  path?: string
  thumbPath?: string
  thumbnailPath?: string
  configId?: Code
  /** Empty: not in the company's file cloud. */
  cloudConfigId?: string | null
  /** 1: needs the protected address. */
  isAuth?: Code
  /** 2: not on the content network. */
  source?: Code
  scopeType?: Code
  companyId?: string
  businessId?: string | number
  contentType?: string
  filename?: string
  extention?: string
  size?: number
  /** Milliseconds. */
  duration?: number
}

/** What tells where a file is stored, in the order in which paths name it. */
const PLACE = ['configId', 'source', 'isAuth'] as const

export function concatFilePath(file: Pick<FileData, 'path' | (typeof PLACE)[number]>): string {
  let path = file.path ?? ''
  for (const name of PLACE) {
    const value = file[name] ?? ''
    // A folder may be called "resource".
    if (path && value !== '' && !new RegExp(`[?&]${name}=`).test(path))
      path += `${path.includes('?') ? '&' : '?'}${name}=${value}`
  }
  return path
}

/** A folder or a file may have "http" in its name. */
const isAddress = (text: string): boolean => /^https?:\/\//i.test(text)

const pathOf = ({ url, thumbPath, path }: FileData) => url || thumbPath || path || ''

/** Root of the company's stored files; it may arrive enciphered. */
function defaultRoot(isCdn: boolean): string {
  const configs =
    window.mrlPaaS?.setting?.resourceConfigs ?? (root.global.resourceConfigs as ResourceConfig[] | undefined)
  const address = configs?.find(({ id }) => id === 'default')?.[isCdn ? 'cdnViewUrl' : 'viewUrl'] ?? ''
  return !address || isAddress(address) ? address : decrypt(address)
}

export function imgRedirectCDN(path: unknown, isCdn = false): string {
  if (typeof path !== 'string') return ''
  return /^\/?default/.test(path) ? joinUrl(defaultRoot(isCdn), path.replace(/^\//, '')) : path
}

/** The address that the company's own file store gives. */
export function buildFilePath(file?: FileData, isCdn = false): string {
  if (!file) return ''
  const path = pathOf(file)
  if (!path) return getFilePreviewUrl(file.id ?? '')
  return defaultRoot(isCdn) ? imgRedirectCDN(path, isCdn) : `${lowCodeHost()}/${path}`
}

function cloudRoot(
  { storageType, viewUrl = '', cdnViewUrl = '', cdnSecretUrl = '' }: FileStorageConfig,
  source: unknown,
  isAuth: unknown,
): string {
  if (Number(source) === 2) return viewUrl
  if (Number(isAuth) === 1) return cdnSecretUrl
  if (Number(storageType) === 4) return viewUrl
  return [2, 3].includes(Number(storageType)) ? cdnViewUrl : cdnViewUrl || viewUrl
}

/** Where the company's files lie: asked for at each start; pages may bring their own. */
const fileCloudConfig = (): NonNullable<MrlPaaS['fileCloudConfig']> =>
  window.mrlPaaS?.fileCloudConfig ?? (useSysStore().cloudFileConfig as MrlPaaS['fileCloudConfig']) ?? {}

/** The address that the company's file cloud gives; `isCdn` counts where the cloud doesn't know the file. */
export function getCloudFileViewUrl(file: FileData, isCdn = false): string {
  const path = pathOf(file)
  if (!path) return ''
  // A stored path knows best where it lies; a full address has no place of its own.
  const [configId, source, isAuth] = PLACE.map(
    (name) => (!file.url && getQueryStringByUrl(name, path)) || (file[name] ?? ''),
  )
  const { current, standard, saas } = fileCloudConfig()
  const groups = [current, standard, saas].map((group) => group?.configs ?? {})
  const isSetUp = groups.slice(0, 2).some((configs) => Object.keys(configs).length)
  const config = isSetUp ? groups.map((configs) => configs[String(configId)]).find(Boolean) : undefined
  return config ? joinUrl(cloudRoot(config, source, isAuth), path) : buildFilePath(file, isCdn)
}

/**
 * Address of a path that names its owner, but no store: "scopeType=1" and "standard=1" the platform, anything else the
 * company. Empty without a cloud of theirs.
 */
export function formatScopedFilePath(path: string): string {
  const { current, standard } = fileCloudConfig()
  const isStandard = ['scopeType', 'standard'].some((name) => getQueryStringByUrl(name, path) === '1')
  const config = Object.values((isStandard ? standard : current)?.configs ?? {}).find(
    (one) => one && 'purposeType' in one && Number(one.purposeType) === 1,
  )
  const root = config && isCloudFileOpen() ? cloudRoot(config, '', '') : ''
  return root && joinUrl(root, path.split('?')[0]!)
}

/** A picture that an icon is made of; with "standard=0" the company has put its own into a folder of its name. */
export function getIconViewUrl(icon: string, companyId: string): string {
  if (isAddress(icon) || !icon.includes('standard=')) return icon.includes('?') ? imgRedirectCDN(icon) : icon
  const path = companyId && icon.includes('standard=0') ? companyId + icon.slice(icon.indexOf('/')) : icon
  return formatScopedFilePath(path) || joinUrl(defaultRoot(false), path)
}

/** Where a stored file is shown or played. */
export function formatFilePath(file: FileData, isCdn = false): string {
  const path = pathOf(file)
  if (!path && !file.id) return ''
  if (isAddress(path)) return path
  const isElsewhere = 'cloudConfigId' in file && !file.cloudConfigId
  return isCloudFileOpen() && !isElsewhere ? getCloudFileViewUrl(file, isCdn) : buildFilePath(file, isCdn)
}
