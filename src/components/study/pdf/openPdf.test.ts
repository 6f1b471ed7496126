/*
 * Checks opening with the renderer replaced by a mock, so that only the order of loading and the
 * bytes handed to `getDocument` count.
 */
import { expect, test, vi } from 'vitest'
import { useHeldPdfStore } from './heldPdf.store'
import { openPdf } from './openPdf'

/**
 * `vi.mock` is moved above the imports, so the function that its factory uses has to be hoisted as
 * well.
 */
const getDocument = vi.hoisted(() => vi.fn((_: { data?: Uint8Array }) => ({ promise: Promise.resolve() })))
vi.mock('pdfjs-dist/legacy/build/pdf.mjs', () => ({ getDocument, GlobalWorkerOptions: {} }))

test('no document is opened before the worker is there: where it gets lost, the next try asks for it again', async () => {
  // Fails once and works from then on; a load that remembered its first failure would reject the
  // second `open` too.
  window.loadScript = vi.fn().mockRejectedValueOnce(new TypeError('lost')).mockResolvedValue(undefined)
  const open = () => openPdf({ pdfurl: new Uint8Array([1]) })
  await expect(open()).rejects.toThrow('lost')
  expect(getDocument).not.toHaveBeenCalled()
  await open()
  expect(getDocument).toHaveBeenCalledOnce()
  delete window.loadScript
})

test('without an address the document opens that a page has handed over; bytes are there for another try', async () => {
  const opened = () => getDocument.mock.lastCall![0].data!
  useHeldPdfStore().SET_PDFBASE64_STR(btoa('%PDF'))
  await openPdf({ pdfurl: '' })
  expect(new TextDecoder().decode(opened())).toBe('%PDF')

  const bytes = new Uint8Array([1, 2])
  await openPdf({ pdfurl: bytes })
  expect(opened()).toEqual(bytes)
  // Equal content in another buffer: the caller's bytes stay usable even if the renderer takes its
  // copy away.
  expect(opened().buffer).not.toBe(bytes.buffer)
})
