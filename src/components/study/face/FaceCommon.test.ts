/*
 * Mounts the face dialog into the document with the camera and the registering action mocked, then
 * taps its buttons by message key and checks what it shows and emits. Time is faked, so the
 * five-second countdown and the two-second wait after registering pass when a test advances them.
 * Opening goes through the exposed calls, as a host would do it.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import type { FaceCalls } from './face.types'
import FaceCommon from './FaceCommon.vue'
import { FACE } from './faceStatus'

/**
 * Hoisted because the mock factory below runs before the imports. With takesFiles false, a tap on
 * the photo button reaches captureFace instead of a file input.
 */
const camera = vi.hoisted(() => ({ takesFiles: () => false, captureFace: vi.fn(), storeFace: vi.fn() }))
vi.mock('./camera', async (original) => ({ ...(await original<object>()), ...camera }))
const addUpdateFace = vi.fn()
serveActions({ addUpdateFace: async () => ({ addUpdateFace }) })

beforeEach(() => {
  vi.useFakeTimers()
  camera.captureFace.mockReset().mockResolvedValue('data:image/jpeg;base64,FACE')
  camera.storeFace.mockReset().mockResolvedValue('https://files.test/face.png')
})
afterEach(() => {
  vi.useRealTimers()
  // The tests don't unmount, and the helpers take the first dialog they find in the document.
  document.body.innerHTML = ''
})

function openDialog(props = {}) {
  const face = mount(FaceCommon, { props, attachTo: document.body })
  const calls = face.vm as unknown as FaceCalls
  calls.open()
  return {
    face,
    calls,
    text: () => document.querySelector('[role=dialog]')?.textContent ?? '',
    async tap(key: string) {
      await flushPromises()
      const button = [...document.querySelectorAll<HTMLButtonElement>('[role=dialog] .buttons button')].find(
        ({ textContent }) => textContent?.includes(t(key)),
      )
      button!.click()
      await flushPromises()
    },
  }
}

test('a photo that was not stored is kept, and sent again once five seconds are over', async () => {
  const { face, text, tap } = openDialog()
  camera.storeFace.mockRejectedValueOnce({ status: 0 })
  await tap('mrl.1074143')
  expect(text()).toContain(t('mrl.1074139'))
  await tap('mrl.1074104')
  // The countdown still stands at five, so this tap sent nothing.
  expect(camera.storeFace).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(5000)
  await tap('mrl.1074104')
  // The retry stored the kept photo; the camera wasn't asked again.
  expect(camera.captureFace).toHaveBeenCalledOnce()
  expect(face.emitted('onGetUserFaceFile')).toEqual([['https://files.test/face.png']])
})

test('a camera that gives nothing says so, and a photo that comes after closing belongs to nobody', async () => {
  const { face, calls, text, tap } = openDialog()
  camera.captureFace.mockRejectedValueOnce(new Error('no camera'))
  await tap('mrl.1074143')
  expect(text()).toContain(t('mrl.face.noPhoto'))
  // Keeps the photo pending until the dialog has been closed.
  let take = (_photo: string) => undefined as void
  camera.captureFace.mockReturnValueOnce(new Promise<string>((resolve) => (take = resolve)))
  await tap('mrl.1074103')
  calls.close()
  take('data:image/jpeg;base64,LATE')
  await flushPromises()
  expect(calls.userPhoto).toBe('')
  expect(face.emitted('onGetUserFaceFile')).toBeUndefined()
})

test('a first face is registered, and compared like any other two seconds later', async () => {
  const { face, calls, text, tap } = openDialog()
  calls.isRegisterFaceed = true
  await tap('mrl.1074141')
  // Plays the host, which moves the dialog on once it has the photo's address.
  calls.setShowBtnStatus(FACE.TAKEN)
  addUpdateFace.mockRejectedValueOnce({ status: 422, body: { errorCode: 20151 } }).mockResolvedValue({ error_code: 0 })
  await tap('mrl.1074145')
  expect(text()).toContain(t('mrl.505578789032562688'))
  await tap('mrl.1074103')
  calls.setShowBtnStatus(FACE.TAKEN)
  await tap('mrl.1074145')
  // The service gets the bare base64 text, without the head of the data address.
  expect(addUpdateFace).toHaveBeenLastCalledWith({ imageStr: 'FACE' })
  expect(face.emitted('onFaceStartVerify')).toBeUndefined()
  await vi.advanceTimersByTimeAsync(2000)
  expect(face.emitted('onFaceStartVerify')).toEqual([[true]])
})

test('every third failure in a row is told', () => {
  const { face, calls } = openDialog()
  // Told at the third and the sixth; the seventh begins a new row.
  for (let n = 0; n < 7; n++) calls.updateFildNum()
  expect(face.emitted('onFaceContinuousFailFinish')).toHaveLength(2)
})
