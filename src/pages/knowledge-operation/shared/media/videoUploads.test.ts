/*
 * Plays the phone's messages over the bus and checks that an upload takes only what arrives for
 * it. State and cover are each settled by the first message that fits.
 */
import { beforeEach, expect, test } from 'vitest'
import { bus } from '@/common/bus'
import type { UploadedFile } from '@/contracts/media'
import { dropUpload, followPhone, uploadOf } from './videoUploads'

const file = (id: string, filename: string): UploadedFile => ({ id, filename, path: `default/${filename}` })
beforeEach(() => {
  window._domain_ = 'https://a.example/app/share'
  // Uploads live in the module, and dropping one also ends its bus listeners.
  dropUpload('a')
})

test('an article takes the video that the phone sends for it, and none that comes later', () => {
  followPhone('a')
  bus.emit('upload-video', { videoProgress: 40 })
  expect(uploadOf('a')).toMatchObject({ state: 'running', percent: 40 })
  bus.emit('upload-video-success', file('1', 'own.mp4'), 'video')
  bus.emit('upload-img-success', file('2', 'own.jpg'), 'img')
  // Homework, sent from another page meanwhile.
  bus.emit('upload-video-success', file('3', 'other.mp4'), 'video')
  // The listeners still run here, but the cover is set only while there is none, and a failure
  // counts only while running.
  bus.emit('upload-img-success', file('4', 'other.jpg'), 'img')
  bus.emit('upload-fail', true)
  expect(uploadOf('a')).toMatchObject({ state: 'stored', video: { id: '1' }, cover: { id: '2' } })
  dropUpload('a')
  expect(uploadOf('a')).toBeUndefined()
})
