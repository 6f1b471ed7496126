/*
 * Runs the photo viewer against a fake gallery and fake pictures, so that a test decides when a
 * picture has loaded. `FakeGallery` records what it is asked to redraw and passes events to the
 * handlers the viewer gave it; `loading` holds, by address, the function that completes a picture.
 * The first test has to leave `galleries` empty, as the second takes its first entry.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { closeTopmost } from '@/common/navigation/backToClose'
import CPhotos from './CPhotos.vue'

interface Slide {
  src?: string
  width?: number
  height?: number
}
const galleries: FakeGallery[] = []
class FakeGallery {
  refreshed: number[] = []
  currIndex = 0
  handlers: Record<string, (event: object) => void> = {}
  constructor(readonly options: { dataSource: Slide[]; index: number }) {
    galleries.push(this)
  }
  on(name: string, handler: (event: object) => void) {
    this.handlers[name] = handler
  }
  init() {
    // Announces the first two slides only, as the ones near the start; the third must stay
    // unloaded.
    for (const index of [0, 1]) this.handlers.contentInit!({ content: { index } })
  }
  refreshSlideContent(at: number) {
    this.refreshed.push(at)
  }
  destroy() {
    // Tells the viewer of its end, so a close that starts in the viewer comes back to it as an
    // event.
    this.handlers.destroy!({})
  }
}
// `vi.mock` is moved to the top of the file, but its factory runs only when photoswipe is first
// imported. By then the class must exist.
vi.mock('photoswipe', () => ({ default: FakeGallery }))
vi.mock('photoswipe/style.css', () => ({}))

/** Pictures on their way, by address. */
const loading: Record<string, () => void> = {}
vi.stubGlobal(
  'Image',
  class {
    naturalWidth = 1500
    naturalHeight = 1000
    onload = () => {}
    set src(address: string) {
      // Setting the address loads nothing; the picture is there once the test calls this.
      loading[address] = () => this.onload()
    }
  },
)
const list = ['a', 'b', 'c'].map((name) => ({ src: `https://a.example/${name}.png` }))
const isShown = () => document.querySelector<HTMLElement>('.photos')!.style.display !== 'none'

test('a picture that takes long can be left at once, and comes up nowhere later', async () => {
  const photos = mount(CPhotos)
  const opened = photos.vm.open(0, list)
  await flushPromises()
  expect(isShown()).toBe(true)
  expect(closeTopmost()).toBe(true)
  await opened
  // Left before any picture came: no gallery was made, and the close is told once.
  expect([isShown(), galleries.length, photos.emitted('close')?.length]).toEqual([false, 0, 1])
  photos.unmount()
})

test('pictures are loaded as they come near, and drawn once their size is known', async () => {
  const photos = mount(CPhotos)
  await photos.vm.open(0, list)
  const [gallery] = galleries
  // The gallery opens with empty slides; each gets its address together with its size.
  expect(gallery!.options.dataSource.map(({ src }) => src)).toEqual([undefined, undefined, undefined])
  loading['https://a.example/b.png']!()
  await flushPromises()
  expect([gallery!.refreshed, gallery!.options.dataSource[1]]).toEqual([
    [1],
    expect.objectContaining({ src: 'https://a.example/b.png', width: 750, height: 500 }),
  ])
  expect(loading['https://a.example/c.png']).toBeUndefined()
  photos.vm.close()
  // One event, although both `close` and the end of the gallery lead there.
  expect(photos.emitted('close')).toHaveLength(1)
})
