import { toAlbum } from '@/bridge/device/toAlbum'
import { masked } from '@/common/feedback/masked'
import { getModuleCoverUrlNotCDN } from '@/common/settings/addresses'

/** Into the phone's album; the container fetches the picture itself. */
export const savePhoto = (src: string): Promise<void> =>
  masked(() => toAlbum('saveImageByUrl', getModuleCoverUrlNotCDN(src)))
