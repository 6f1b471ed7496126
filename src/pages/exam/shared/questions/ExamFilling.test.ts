/*
 * Mounts the fill-in question below a parent that provides the paper in answer mode, and counts
 * the inputs drawn for its brackets.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { computed, defineComponent, h } from 'vue'
import type { ExamQuestion, PaperMode } from '../exam.types'
import ExamFilling from './ExamFilling.vue'
import { providePaper } from './paperContext'

// Spaces, even as entities or underlined, make a blank; a picture or a letter between brackets
// doesn't.
test.each([
  ['门在（）侧，(  ) 开。', 2],
  ['门在（&nbsp; &nbsp;）侧，(<u>&nbsp;</u>) 开。', 2],
  ['公式 (<img src="a.png">) 中 (x) 是（）。', 1],
])('%s has %i blanks', (content, count) => {
  const question = { content, answerRecord: { answer: '' } } as unknown as ExamQuestion
  const paper = defineComponent({
    setup() {
      providePaper({ mode: computed(() => ({ kind: 'answer' }) as unknown as PaperMode), save: () => undefined })
      return () => h(ExamFilling, { question })
    },
  })
  expect(mount(paper).findAll('input')).toHaveLength(count)
})
