/**
 * What the PDF renderer calls and older web views lack, though its "legacy" build is meant for them: it has to stand
 * before the renderer, on the page and in the worker.
 */
function at<T>(this: ArrayLike<T>, place: number): T | undefined {
  return this[place < 0 ? this.length + place : place]
}
/** For the character maps, without which Chinese text in fonts that the document doesn't bring stays away. */
async function bytes(this: Response): Promise<Uint8Array> {
  return new Uint8Array(await this.arrayBuffer())
}
async function* parts<T>(this: ReadableStream<T>) {
  const reader = this.getReader()
  for (let part = await reader.read(); !part.done; part = await reader.read()) yield part.value
}
/** Only for pictures that several pages show. */
const share = (picture: object) => ({ ...picture })

const lacking = [
  [Array.prototype, 'at', at],
  [Object.getPrototypeOf(Uint8Array.prototype), 'at', at],
  [Response.prototype, 'bytes', bytes],
  // Newer than all iPhones that members have.
  [ReadableStream.prototype, Symbol.asyncIterator, parts],
  [globalThis, 'structuredClone', share],
] as const
for (const [owner, name, value] of lacking)
  if (!(name in owner)) Object.defineProperty(owner, name, { value, configurable: true, writable: true })
