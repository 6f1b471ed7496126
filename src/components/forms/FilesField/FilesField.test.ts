import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import UploadFiles from '../UploadFiles/UploadFiles.vue'
import FilesField from './FilesField.vue'

vi.mock('@/common/platform/container', async (original) => ({
  ...(await original<object>()),
  hasContainer: () => true,
}))

test('what the phone sends is on its way until it says how that ended, or the member takes it away', async () => {
  const field = mount(FilesField, { props: { files: [] } })
  const phone = field.findComponent(UploadFiles).vm
  const isUploading = () => (field.vm as unknown as { isUploading: boolean }).isUploading
  const video = { id: '1', filename: 'a.mp4', path: 'default/a.mp4' }
  for (const end of [
    () => phone.$emit('upload-video-success', video),
    () => phone.$emit('upload-fail', true),
    () => field.find('.attachments .ui-icon').trigger('click'),
  ]) {
    phone.$emit('start-upload', true)
    await field.vm.$nextTick()
    expect(isUploading()).toBe(true)
    await end()
    expect(isUploading()).toBe(false)
  }
  expect(field.emitted('add')).toEqual([[{ id: '1', name: 'a.mp4', size: undefined }]])
})
