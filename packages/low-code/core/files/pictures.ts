/*
 * Translates between the value a picture field stores, a flat list of picture records, and the
 * tiles that upload lists and the photo viewer work with. A picture may be known by id or only by
 * path, so a key holding a slash is treated as a path throughout. Showing pictures looks up the
 * ids first, then builds an address for each tile.
 */
import { formatFilePath, type FileData } from '@/bridge/files/fileAddresses'
import { beforeScope, idsOfFile } from '@/bridge/files/fileFacts'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { showPhotos } from '@/components/frame/Photos/showPhotos'
import { PICTURE, type StoredAttachment } from '@/components/forms/UploadFileList/attachedFiles'
import { referencesOf } from '../references/useReferences'
import { isRecord } from '../values/paths'

/** A picture as fields keep it: by its id, by its path, or both. */
export interface PictureRecord {
  id?: string | null
  path?: string
  filename?: string
  contentType?: string
  size?: number
  [field: string]: unknown
}

/** The pictures in a value, as they stand in it. */
export function picturesOf(value: unknown): PictureRecord[] {
  // A record without `ids` holds its pictures in `detail` alone; there, placeholders with neither
  // id nor path are dropped.
  const isById = !isRecord(value) || value.ids !== undefined
  if (isById) return referencesOf(value) as PictureRecord[]
  return [value.detail]
    .flat()
    .filter((record): record is PictureRecord => isRecord(record) && Boolean(record.id || record.path))
}

/**
 * An empty single value keeps a `detail` with null id and empty path, which `picturesOf` reads
 * back as no picture.
 */
export const toPictureValue = (pictures: PictureRecord[], isSeveral: boolean) =>
  isSeveral
    ? { detail: pictures, ids: pictures.map(({ id }) => id).join(',') }
    : { detail: pictures[0] ?? { id: null, path: '' } }

/** What names a picture: an id, or the path of one that has none. */
export const keyOf = ({ id, path = '' }: PictureRecord): string => String(id || path)

export const asTile = (picture: PictureRecord): StoredAttachment => {
  const key = keyOf(picture)
  return {
    ...picture,
    id: key,
    path: picture.path || (key.includes('/') ? key : undefined),
    filename: picture.filename ?? '',
    extention: '',
    type: PICTURE,
  }
}

/** Shows stored pictures over the page, beginning with one of them. */
export async function showPictures(tiles: StoredAttachment[], first: StoredAttachment, pageId: string): Promise<void> {
  // Paths can't be looked up by id; if nothing else is left, no request is made.
  const ids = tiles.map(({ id }) => id).filter((id) => !id.includes('/'))
  const entries = ids.length ? await dispatch('getFilePreviewList', ids.join(), pageId) : []
  const found = new Map(
    entries.flatMap(({ source }) => idsOfFile(source).map((id) => [id, source as FileData] as const)),
  )
  // What the lookup found takes precedence; the tile's own path counts only where there was no
  // entry.
  const addressOf = (tile: StoredAttachment) => {
    const { path, ...known } = found.get(beforeScope(tile.id)) ?? { path: tile.path }
    return formatFilePath({ ...known, thumbPath: undefined, path })
  }
  const shown = tiles.map((tile) => ({ tile, src: addressOf(tile) })).filter(({ src }) => src)
  // Counted after tiles without an address are gone: if the first of three has none, the third
  // opens at 1, not 2. If the chosen one itself has none, a message appears instead of the others.
  const at = shown.findIndex(({ tile }) => tile.id === first.id)
  if (at < 0) return toast(t('mrl.lowCode.notFound'))
  await showPhotos(
    shown.map(({ src, tile }) => ({ src, name: tile.filename })),
    at,
  )
}
