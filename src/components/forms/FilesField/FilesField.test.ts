import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import type { PluginCallOptions } from '@/contracts/bridge'
import UploadList from '../UploadFileList/UploadList.vue'
import FilesField from './FilesField.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => []) }))
vi.mock('@/common/platform/container', async (original) => ({
  ...(await original<object>()),
  hasContainer: () => true,
}))

const fields = {
  FilesField: () => {
    const field = mount(FilesField, { props: { files: [] } })
    const isUploading = () => (field.vm as unknown as { isUploading: boolean }).isUploading
    return { field, isUploading, stored: () => field.emitted('add')?.length }
  },
  UploadList: () => {
    const field = mount(UploadList, { props: { editType: 'edit' } })
    const isUploading = () => field.emitted<[boolean]>('unsent')!.at(-1)![0]
    return { field, isUploading, stored: () => field.emitted('uploaded')?.length }
  },
}
const file = (name: string) => JSON.stringify([[{ id: name, filename: name, path: `default/${name}` }]])

test.each(Object.entries(fields))(
  '%s: what the phone sends is on its way until it says how that ended, or the member takes it away',
  async (_, open) => {
    const { field, isUploading, stored } = open()
    const pick = async () => {
      await field.find('.upload-files').trigger('click')
      const calls = vi.mocked(dispatch).mock.calls as unknown as [string, string, PluginCallOptions][]
      const { androidSuc } = calls.findLast(([name]) => name === 'startPlugin')![2]
      androidSuc!('1')
      await field.vm.$nextTick()
      expect(isUploading()).toBe(true)
      return androidSuc!
    }
    for (const end of ['0', '3', file('a.mp4')]) {
      const answer = await pick()
      answer(end)
      expect(isUploading()).toBe(false)
    }
    expect(stored()).toBe(1)

    const answerOfDropped = await pick()
    await field.find('.attachments .ui-icon').trigger('click')
    expect(isUploading()).toBe(false)
    const answer = await pick()
    answerOfDropped(file('b.mp4'))
    expect([isUploading(), stored()]).toEqual([true, 1])
    answer(file('c.mp4'))
    // Its cover ends nothing that comes after it.
    await pick()
    answer(file('c.jpg'))
    expect([isUploading(), stored()]).toEqual([true, 2])
  },
)
