import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'

/** Pickers of other frames hand the real file over inside a wrapper. */
export type PickedFile = File & { getSource?: () => PickedFile }
export const sourceOf = (file: PickedFile): File => (file.getSource ? sourceOf(file.getSource()) : file)

/** The store knows a file again by its beginning, its name and its size. */
export async function calcFileKey(file: PickedFile, length = 2048): Promise<string> {
  const source = sourceOf(file)
  const bytes = new Int8Array(await source.slice(0, length).arrayBuffer())
  return bytesToHex(md5(new TextEncoder().encode(`${bytes.join(',')}${source.name}${source.size}`)))
}

/** Of letters and digits. */
export const randomKey = (length: number): string =>
  Array.from(crypto.getRandomValues(new Uint8Array(length)), (byte) => (byte % 36).toString(36)).join('')
