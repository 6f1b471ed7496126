/** Saves what the page holds through the browser. */
export function saveFile(content: Blob, filename: string): void {
  const address = URL.createObjectURL(content)
  Object.assign(document.createElement('a'), { href: address, download: filename }).click()
  // Safari reads it only after the tap.
  setTimeout(() => URL.revokeObjectURL(address), 10_000)
}
