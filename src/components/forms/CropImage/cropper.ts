/*
 * Lays a picture with a cutting frame into an element and returns the means to set the frame's
 * ratio, cut and clean up. One rule is kept from two sides: a change of the frame and a transform
 * of the picture are both refused when the frame would no longer lie on the picture. Both work out
 * where the picture lies from its natural size and its matrix.
 */
import Cropper from 'cropperjs'
import { frameIn, type Frame, holds, moveInto, pictureFrame, ratioOf } from './frames'

const CORNERS = ['ne', 'nw', 'se', 'sw'].map((side) => `<cropper-handle action="${side}-resize"></cropper-handle>`)
const TEMPLATE = `<cropper-canvas>
  <cropper-image scalable translatable></cropper-image>
  <cropper-shade hidden></cropper-shade>
  <cropper-handle action="move" plain></cropper-handle>
  <cropper-selection movable resizable precise>
    <cropper-grid role="grid" bordered covered></cropper-grid>
    <cropper-handle action="move" plain></cropper-handle>
    ${CORNERS.join('')}
  </cropper-selection>
</cropper-canvas>`

const LONGEST_SIDE = 3000
const QUALITY = 0.79

/** A picture in `place` with a frame on it, which never leaves the picture. */
export async function startCropper(place: HTMLElement, address: string) {
  const source = new Image()
  source.src = address
  const cropper = new Cropper(source, { container: place, template: TEMPLATE })
  const image = cropper.getCropperImage()!
  const selection = cropper.getCropperSelection()!
  // Before the picture has loaded, its natural size is 0 and no frame could be checked against it.
  const { naturalWidth, naturalHeight } = await image.$ready()
  const frameAt = (matrix: number[]) => pictureFrame(naturalWidth, naturalHeight, matrix)

  image.$center('contain')
  selection.addEventListener('change', (event) => {
    const { detail: next } = event as CustomEvent<Frame>
    const picture = frameAt(image.$getTransform())
    if (holds(picture, next)) return
    event.preventDefault()
    // A frame that is moved stops at the edge; one that is drawn bigger stays as it is.
    const isMoved = Math.abs(next.width - selection.width) < 1 && Math.abs(next.height - selection.height) < 1
    const { x, y } = moveInto(picture, next)
    // Moving raises `change` again, and this time the frame has to pass the test above.
    if (isMoved) selection.$moveTo(x, y)
  })
  image.addEventListener('transform', (event) => {
    const { matrix } = (event as CustomEvent<{ matrix: number[] }>).detail
    // The event comes before the transform is applied, so its own matrix must be checked:
    // `$getTransform` would still give the old one.
    if (!holds(frameAt(matrix), selection)) event.preventDefault()
  })

  return {
    setRatio(ratio?: string): void {
      const { x, y, width, height } = frameIn(frameAt(image.$getTransform()), ratioOf(ratio))
      // Lifted for the moment, as `$change` would otherwise bend the new width and height to the
      // old ratio.
      selection.aspectRatio = NaN
      selection.$change(x, y, width, height)
      selection.aspectRatio = ratioOf(ratio)
    },
    /** What is in the frame, at the picture's own scale. */
    async cut(): Promise<Blob> {
      // The first number of the matrix is the scale, as the picture can be scaled and moved but
      // not turned.
      const [scale = 1] = image.$getTransform()
      const own = Math.max(selection.width, selection.height) / scale
      // A frame of 300 by 200 at scale 0.05 covers 6000 by 4000 of the picture and is halved to a
      // width of 3000. At scale 0.5 it covers 600 by 400 and keeps that size, as nothing is
      // enlarged. The height follows from the frame's shape.
      const width = Math.round((selection.width / scale) * Math.min(1, LONGEST_SIDE / own))
      const canvas = await selection.$toCanvas({
        width,
        beforeDraw(context, { width: w, height: h }) {
          // JPEG knows no transparency: it would turn black.
          context.fillStyle = 'white'
          context.fillRect(0, 0, w, h)
        },
      })
      // `toBlob` reports failure with null, which would otherwise reach the caller as a picture.
      return new Promise((resolve, reject) =>
        canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('nothing was cut'))), 'image/jpeg', QUALITY),
      )
    },
    destroy: () => cropper.destroy(),
  }
}
