import { courseAPI } from '@/common/api/course.api'
import { sysAPI } from '@/common/api/sysPaths'
import { getToken } from '@/common/platform/token'
import { settings } from '@/common/settings/site'
import { useLoginStore } from '@/common/stores/login/login.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { VideoSource } from '@/contracts/players'

/** Renditions above this are sound. */
const SOUND = 4

/** Where the company streams its videos, a stored mp4 has its playlist beside it; `m3u8Path` is used as it stands. */
export function m3u8replace(address: string, m3u8Path?: string): string {
  if (!usePlayersStore().alivideoflag) return address
  if (m3u8Path) return m3u8Path
  const end = address.indexOf('.mp4')
  return address.includes('http') && end >= 0 ? `${address.slice(0, end)}/index.m3u8`.replace('safe', '') : address
}

/** Rewrites each `path` in place; `listed` takes the playlists that the service names. */
export function replacem3u8resources(sources: VideoSource[], listed = false): VideoSource[] {
  for (const source of sources) {
    if (!listed) source.path = m3u8replace(source.path)
    else if (source.def < SOUND) source.path = source.m3u8Path ?? source.path
  }
  return sources
}

/** The tenant's own host keeps the scheme of the page: a site without https has no other. */
function tenantRoot(): string {
  const { domainValue = '' } = useSysStore().settingData
  const site = settings().global.hostName
  return site.replace(/^https?:\/\//, '').split('/')[0] === domainValue && site.startsWith('http:')
    ? `http://${domainValue}`
    : `https://${domainValue}`
}

/** Playlist of a file in the company's cloud store, with the member's token. */
export function replaceCloudFileUrl(attachmentId: string, isCloudFile = false, oldPath = '', isGuest = false): string {
  const { guestM3u8Url, cloudFileM3u8Url } = courseAPI()
  const path = isGuest ? guestM3u8Url : isCloudFile ? cloudFileM3u8Url : sysAPI().m3u8Url
  const token = isGuest ? '' : `&access_token=${encodeURIComponent(getToken(useLoginStore().authorization) ?? '')}`
  const cloud = oldPath.includes('isCloud') ? `&isCloud=${oldPath.split('isCloud=')[1] ?? ''}` : ''
  return `${tenantRoot()}/${path}?attachmentId=${attachmentId}${token}${cloud}`
}

export function replaceCloudFileSourceList(sources: VideoSource[]): VideoSource[] {
  for (const source of sources) source.path = replaceCloudFileUrl(source.id, false, source.path)
  return sources
}
