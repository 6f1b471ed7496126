import type { FilePreviewParams } from '@/contracts/files'

/** What a viewer needs of the record that it was opened with. */
export function viewedFile({ file = {}, options = {} }: FilePreviewParams) {
  const {
    filename: name = '',
    extention,
    location,
  } = file as { filename?: string; extention?: string; location?: string | number }
  return {
    // What follows "_" tells files of several scopes apart; the store knows only the number.
    id: String(file.id ?? '').split('_')[0]!,
    name,
    location,
    extension: (extention ?? /\.([^.]+)$/.exec(name)?.[1] ?? '').toLowerCase(),
    isCloud: options.isCloud as number | undefined,
    courseId: options.courseId as string | undefined,
    needWaterMask: String(options.needWaterMask) === 'true',
  }
}
