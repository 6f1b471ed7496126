/** Saves what the page holds through the browser. */
export function saveFile(content: Blob, filename: string): void {
  const address = URL.createObjectURL(content)
  Object.assign(document.createElement('a'), { href: address, download: filename }).click()
  // iPhones ask first, and read it only then.
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
}
