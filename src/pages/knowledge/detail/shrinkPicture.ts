/** Bytes: from here on a cheap phone stumbles over the picture as it is. */
const LARGE = 2_097_152

/** A large picture drawn as wide as a sharp screen needs it; as it stands where the other site lets nobody read it. */
export async function shrinkPicture(address: string, size = 0): Promise<string> {
  if (size <= LARGE) return address
  const picture = new Image()
  picture.crossOrigin = 'anonymous'
  picture.src = address
  try {
    await picture.decode()
    const width = 2 * document.body.clientWidth
    const canvas = document.createElement('canvas')
    canvas.width = width
    canvas.height = (picture.naturalHeight * width) / picture.naturalWidth
    const pen = canvas.getContext('2d')!
    // The format knows no transparency: it would turn black.
    pen.fillStyle = '#fff'
    pen.fillRect(0, 0, canvas.width, canvas.height)
    pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
    return canvas.toDataURL('image/jpeg', 0.8)
  } catch (error) {
    console.warn('large picture', error)
    return address
  }
}
