import { createVNode, render } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import CPhotos from './CPhotos.vue'
import type { GalleryItem } from './photos.types'

interface Options {
  hideDownload?: boolean
  deleteBtn?: boolean
  deleteImg?: (index: number) => void
}

/** Shows pictures over the page, for hosts without a gallery of their own; resolves when it is closed, or when the member has been told that it can't open. */
export function showPhotos(
  items: readonly GalleryItem[],
  index = 0,
  { deleteImg, ...options }: Options = {},
): Promise<void> {
  const place = document.createElement('div')
  return new Promise((resolve) => {
    const end = () => {
      // The gallery is still at work in the turn in which it tells.
      setTimeout(() => render(null, place))
      resolve()
    }
    const node = createVNode(CPhotos, { ...options, onDeleteImg: deleteImg, onClose: end })
    render(node, place)
    const gallery = node.component?.exposed as { open: (index: number, items: readonly GalleryItem[]) => Promise<void> }
    gallery.open(index, items).catch((error: unknown) => {
      console.warn('gallery', error)
      showFailure(error)
      end()
    })
  })
}
