import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { isIOS } from '@/common/platform/platform'

/** Draws what stands on the paper, in twice its size, and puts it into the phone's album; a browser downloads it. */
export async function savePaper(paper: HTMLElement, name: string): Promise<void> {
  const { toCanvas } = await import('html-to-image')
  // A remark in the markup may hold what no picture may.
  const filter = ({ nodeType }: Node) => nodeType !== Node.COMMENT_NODE
  const draw = () =>
    toCanvas(paper, {
      width: paper.offsetWidth,
      height: paper.offsetHeight,
      pixelRatio: 2,
      skipFonts: true,
      filter,
      style: { transform: 'none' },
    })
  // iPhones leave the pictures out of a first drawing.
  if (isIOS) await draw()
  const canvas = await draw()
  if (hasContainer())
    return void (await dispatch('startPlugin', 'saveImageDataToLibrary', { androidParams: canvas, iosParams: canvas }))
  Object.assign(document.createElement('a'), {
    href: canvas.toDataURL('image/png'),
    download: `${name || 'certificate'}.png`,
  }).click()
}
