import { useSysStore } from '@/common/stores/sys/sys.store'
import { isAbsolute, isOwnFile, ownFile } from './ownPictures'
import { getLocalBackendUrl, joinUrl } from './settings'

/** Which of a file store's addresses is wanted. */
export type ResourceKey = 'viewUrl' | 'cdnViewUrl' | 'courseScormWebUrl' | 'courseScormFileUrl' | (string & {})

/**
 * Address of a stored file under one of the tenant's file stores ("default" without a `configId`); without a path the store's bare address.
 * `isCloud` 1 (the number): the file lies in the cloud store.
 */
export function getResourceUrl(
  configId?: string | null,
  key: ResourceKey = 'viewUrl',
  path?: string | null,
  isCloud?: unknown,
): string {
  const file = (path ?? '').replace(/\s/g, '')
  if (file.startsWith('http')) return file
  const { settingData } = useSysStore()
  const base = String(settingData.resourceConfigs?.find(({ id }) => id === (configId || 'default'))?.[key] ?? '')
  if (!file) return base || (key.startsWith('courseScorm') && String(settingData[key] ?? '')) || ''
  const cloud = key === 'viewUrl' ? settingData.cloudPreviewAddress : settingData.cloudCdnPreviewAddress
  return joinUrl(isCloud === 1 ? (cloud ?? '') : base, file)
}

const onSite = (path: string) => joinUrl(getLocalBackendUrl(), path)

/** A path made absolute, for display or playback: stored files by where they are stored, any other on the tenant's site. */
export function handlePath(path?: string | null): string {
  if (!path || isAbsolute(path)) return path ?? ''
  return /^\/?default\/|configId=/.test(path) ? storedFile(path) : onSite(path)
}

/** What tells where a file of the cloud store is: an answer of the preview and download requests, or a path taken apart. */
export interface CloudFileDescriptor {
  /** Stored path or full address. */
  url?: string
  path?: string
  configId?: string
  /** 2: put there by a member; those are not on the content network. */
  source?: number | string
}

/** Takes a stored path apart that says in its query where it lies ("?source=2&configId=…"). */
export function handlerCloudUrl(storedPath: string): CloudFileDescriptor {
  const [url = '', query = ''] = storedPath.split('?')
  // The query can't lead elsewhere than the path.
  return { ...Object.fromEntries(new URLSearchParams(query)), url }
}

/** The address under which a cloud file is shown, played or downloaded. */
export function getCloudFilePreUrl(descriptor?: CloudFileDescriptor | null, throughCdn = true): string {
  const path = descriptor?.url || descriptor?.path || ''
  if (!path || isAbsolute(path)) return path
  const keys = throughCdn && Number(descriptor?.source) !== 2 ? ['cdnViewUrl', 'viewUrl'] : ['viewUrl']
  for (const isCloud of [1, 0])
    for (const key of keys) {
      const address = getResourceUrl(descriptor?.configId, key, path, isCloud)
      if (isAbsolute(address)) return address
    }
  return storedFile(path)
}

/** Address of a stored file, wherever its path says it lies; the files that come with the app have paths too. */
export function storedFile(path: string, throughCdn = false, isPublic = false): string {
  if (isAbsolute(path)) return path
  if (isOwnFile(path)) return ownFile(path, isPublic)
  if (path.includes('configId=')) return getCloudFilePreUrl(handlerCloudUrl(path), throughCdn)
  const address = (throughCdn && getResourceUrl('', 'cdnViewUrl', path)) || getResourceUrl('', 'viewUrl', path)
  // Before the settings are in, and without a file store of its own, a tenant's files lie on its site.
  return isAbsolute(address) ? address : onSite(path)
}
