import type { UploadedFile } from '@/contracts/media'

/** By what the phone says the file is; the cover of "clip.mp4" may be called "clip.mp4.jpg". */
export const isVideo = ({ uploadReource, contentType, filename = '', path }: UploadedFile): boolean =>
  uploadReource
    ? uploadReource === 'video'
    : contentType
      ? contentType.includes('video')
      : /\.(mp4|mov)$/i.test(filename || path)
