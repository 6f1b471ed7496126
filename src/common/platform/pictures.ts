/** Calls back with the file's data address, or with nothing when it can't be read. */
export function getBase64Image(file: Blob, callback: (dataAddress?: string) => void): void {
  const reader = new FileReader()
  reader.onload = () => callback(reader.result as string)
  reader.onerror = () => callback()
  reader.readAsDataURL(file)
}

/** The bytes in a Base64 data address. */
export function convertDataURIToBinary(dataAddress: string): Uint8Array<ArrayBuffer> {
  const text = atob(dataAddress.slice(dataAddress.indexOf(',') + 1))
  return Uint8Array.from(text, (char) => char.charCodeAt(0))
}

// No page needs these yet.

/** Every web view we serve shows WebP: Chrome since 32, iOS since 14. Cloud previews are then asked for without `sourceConfig`. */
export const isSupportWebp = true

/** The address to load for a picture; empty when there is nothing to show. */
export const setImgWebp = (address?: string | null): string => address ?? ''
