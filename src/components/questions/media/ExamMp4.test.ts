/*
 * Mounts the video player of a question with a faked file address and checks that no video element
 * exists until the button is tapped, after which playback starts.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import ExamMp4 from './ExamMp4.vue'

// Vitest hoists this above the imports, so the component already gets the fake.
vi.mock('./fileAddress', () => ({ fileAddress: () => Promise.resolve('lesson.mp4') }))

test('one tap plays the video of a question', async () => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
  const question = mount(ExamMp4, { props: { id: '1', resourceId: '8' } })
  expect(question.find('video').exists()).toBe(false)
  await question.get('button').trigger('click')
  await vi.waitFor(() => expect(play).toHaveBeenCalled())
})
