/*
 * Turns the photo records of a class into items with ready addresses. Tiles get the thumbnail only
 * where cloud files are on and one exists; otherwise they show the full picture.
 */
import { getModuleCoverUrl, isCloudFileOpen } from '@/common/settings/addresses'
import { getClassPhotoData } from '../shared/class.api'

export interface AlbumItem {
  src: string
  /** For tiles. */
  small: string
  name: string
  createTime: number
  attachmentId: string
}

/** The photos of a class. */
export const getAlbum = async (classId = ''): Promise<AlbumItem[]> =>
  (await getClassPhotoData({ classId })).map(({ path, thumbnailPath, name, createTime, attachmentId }) => ({
    src: getModuleCoverUrl(path, 'class'),
    small: getModuleCoverUrl(isCloudFileOpen() ? thumbnailPath || path : path, 'class'),
    name,
    createTime,
    attachmentId,
  }))
