/*
 * Checks which hint wins in `isVideo`: the mark of the upload beats the content type, and the
 * ending of the name counts only where both are missing.
 */
import { expect, test } from 'vitest'
import type { UploadedFile } from '@/contracts/media'
import { isVideo } from './isVideo'

test.each<[Partial<UploadedFile>, boolean]>([
  [{ filename: 'clip.mp4.jpg' }, false],
  [{ filename: 'clip.MP4' }, true],
  [{ filename: 'clip.mp4', contentType: 'image/jpeg' }, false],
  [{ filename: 'clip', contentType: 'video/mp4' }, true],
  [{ filename: 'clip.mp4', uploadReource: 'videoCover' }, false],
])('%o: %s', (file, isOne) => {
  expect(isVideo({ id: '1', path: 'default/a', ...file })).toBe(isOne)
})
