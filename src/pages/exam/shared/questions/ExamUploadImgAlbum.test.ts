/*
 * Mounts the answer album in marking mode with three picture addresses and checks where each image
 * tag points. Addresses under the service path must come out under another first path segment,
 * while a plain file keeps its own.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { computed, defineComponent, h } from 'vue'
import type { ExamQuestion, PaperMode } from '../exam.types'
import ExamUploadImgAlbum from './ExamUploadImgAlbum.vue'
import { providePaper } from './paperContext'

test('no picture of an answer asks a service in the name of whoever marks it', () => {
  window._domain_ = 'https://learn.example.com/app/share'
  const service = '/api/v1/human/task/study-reminder?content=x'
  // The same service appears as a bare path and as a full address, since both forms lead to one
  // host.
  const answerImageList = [service, `https://learn.example.com${service}`, 'https://learn.example.com/files/a.png'].map(
    (path, id) => ({ id: `${id}`, path }),
  )
  const question = { answerRecord: { answerImageList } } as unknown as ExamQuestion
  const paper = defineComponent({
    setup() {
      providePaper({ mode: computed(() => ({ kind: 'mark' }) as unknown as PaperMode), save: () => undefined })
      return () => h(ExamUploadImgAlbum, { question })
    },
  })
  const shown = mount(paper)
    .findAll('img')
    .map((picture) => picture.attributes('src')!)
  // A pathname starts with a slash, so index 1 is its first segment: "/files/a.png" gives "files".
  // A relative src would make new URL throw.
  expect(shown.map((address) => new URL(address).pathname.split('/')[1])).toEqual(['engine', 'engine', 'files'])
})
