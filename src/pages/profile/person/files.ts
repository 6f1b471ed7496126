/*
 * Picks image files in a browser and stores a picked one on the server. The two steps are
 * separate: the caller passes a chosen file on to storeFile.
 */
import { dispatch } from '@/common/dispatch'
import { masked } from '@/common/feedback/masked'
import { isCloudFileOpen } from '@/common/settings/addresses'
import type { UploadedFile } from '@/contracts/media'

/** In a browser the file field stands in for the phone's picker. */
export function chooseFiles({ isMany = false, isCamera = false } = {}): Promise<File[]> {
  return new Promise((resolve) => {
    const field = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*', multiple: isMany })
    if (isCamera) field.setAttribute('capture', 'environment')
    field.addEventListener('change', () => resolve([...(field.files ?? [])]))
    field.addEventListener('cancel', () => resolve([]))
    field.click()
  })
}

export async function storeFile(file: File): Promise<UploadedFile> {
  const form = new FormData()
  form.append('file', file)
  // The upload answers with a list, of which only the first entry counts. A null answer becomes an
  // empty list, so both cases end in the error below instead of a failed destructuring.
  const [stored] = await masked(() => dispatch(isCloudFileOpen() ? 'uploadParseFileAPIForCloud' : 'uploadFileAPI', form)) ?? []
  if (!stored) throw new Error('the picture was not stored')
  return stored
}
