import type { CompAttr } from '@/contracts/lowCode'
import type { PictureRecord } from '../../core/files/pictures'

export interface PictureSettings {
  /** 0 one picture, 1 several. */
  type?: number | string | null
  fileNum?: number | string
  /** Kilobytes. */
  fileSize?: number | string
  /** Endings. */
  ext?: string[]
  signSwitch?: boolean
  /** How a shown picture fits its box. */
  showMode?: string
  /** Where the picture comes from that stands there first. */
  typeOfValue?: 'none' | 'value' | 'field'
  uploadImg?: PictureRecord
  fieldImg?: PictureRecord
  avatar?: PictureRecord
  /** The member cuts pictures before they are sent. */
  openCropper?: boolean
  cropperRadioType?: string
  cropperRadio?: string
  fixedCropperRadio?: string
  customCropperRadio?: string
}

/** The picture that stands in a record without one. */
export function firstPicture({ typeOfValue, uploadImg, fieldImg, avatar, fieldDetail }: CompAttr & PictureSettings) {
  const own: Record<string, (PictureRecord | undefined)[]> = {
    value: [uploadImg, avatar],
    field: [fieldImg, avatar, { id: fieldDetail?.defaultValue as string | undefined }],
  }
  return own[typeOfValue ?? 'none']?.find((picture) => picture?.id || picture?.path)
}

/** The shape that the author has chosen; without one the member chooses. */
export function givenRatio({
  cropperRadioType,
  cropperRadio,
  ...more
}: CompAttr & PictureSettings): string | undefined {
  if (cropperRadioType === 'fixed') return more.fixedCropperRadio || cropperRadio || '1:1'
  return cropperRadioType === 'custom' ? more.customCropperRadio || cropperRadio : undefined
}
