import { untilBack } from '@/bridge/device/untilBack'

/** In a browser the file field stands in for the phone's picker. */
export function chooseFiles({ isMany = false, isCamera = false } = {}): Promise<File[]> {
  return new Promise((resolve) => {
    const field = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*', multiple: isMany })
    if (isCamera) field.setAttribute('capture', 'environment')
    field.addEventListener('change', () => resolve([...(field.files ?? [])]))
    field.addEventListener('cancel', () => resolve([]))
    // iPhones may lose what is chosen in a field that stands nowhere.
    field.hidden = true
    document.body.append(field)
    field.click()
    // Older browsers don't tell that nothing was chosen.
    void untilBack().then(() => {
      field.remove()
      resolve([])
    })
  })
}
