import type { MediaPickItem, RecordVideoOption } from '@/contracts/media'

/** What an upload button lets the member pick. */
export interface MediaChoice {
  /** Names of the kinds, such as "photo,video,file". */
  uploadTypes?: string
  photoExtraParams?: Partial<MediaPickItem>
  onlyAlbumVideo?: boolean
  videoNeedProgress?: boolean
  keepRecordVideo?: boolean
  /** Of the phone's camera. */
  recordVideoOption?: RecordVideoOption
  fromlearningpackage?: boolean
  /** The server turns videos and pictures into forms that all phones show. */
  needTransform?: boolean
}

/** Megabytes. */
export const PHOTO_LIMIT = 5

const given = (fields: Partial<MediaPickItem>) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value))

/** One item a kind. Each call makes them afresh: the container may change them. */
export function pickItems(choice: MediaChoice, isIOS: boolean): MediaPickItem[] {
  const {
    uploadTypes = '',
    photoExtraParams,
    onlyAlbumVideo,
    videoNeedProgress,
    keepRecordVideo,
    recordVideoOption,
    fromlearningpackage,
    needTransform,
  } = choice
  const one = isIOS ? { canSelNum: 1 } : { num: 1 }
  const photo: MediaPickItem = {
    type: 'photo',
    url: '',
    ...one,
    imgSizeLimit: PHOTO_LIMIT,
    ...(isIOS && { mode: 'single', requiredTransform: true }),
    ...photoExtraParams,
    ...(!isIOS && given({ recordVideoOption })),
  }
  const video: MediaPickItem = {
    type: 'video',
    url: '',
    ...one,
    isLong: false,
    requiredTransform: true,
    ...given({
      onlyAlbumVideo,
      videoNeedProgress,
      keepRecordVideo,
      recordVideoOption,
      ...(isIOS && { fromlearningpackage }),
    }),
  }
  if (!needTransform) for (const item of [photo, video]) delete item.requiredTransform
  return [photo, video, { type: 'file', url: '', ...one } satisfies MediaPickItem].filter(({ type }) =>
    uploadTypes.includes(type),
  )
}
