import { mountOver } from '@/common/navigation/mountOver'
import CropImage from './ImageCropperModal.vue'

type Options = Omit<InstanceType<typeof CropImage>['$props'], 'file' | 'onCut' | 'onClose'>

/** Lets the member cut a picture; nothing when they leave it. */
export const cropPicture = (file: File, options: Options = {}): Promise<File | undefined> =>
  new Promise((resolve) => {
    const end = (picture?: File) => {
      close()
      resolve(picture)
    }
    const close = mountOver(CropImage, { ...options, file, onCut: end, onClose: () => end() })
  })
