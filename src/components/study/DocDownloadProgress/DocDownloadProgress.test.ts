/*
 * Follows the download badge through the store's changes: progress, the end of a neighbouring
 * download, its own end, a failure and a pause. Two downloads are registered so that one key is
 * the beginning of the other.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { useDownloadStore } from '@/common/stores/download/download.store'
import DocDownloadProgress from './DocDownloadProgress.vue'

serveActions({ openLocalFile: async () => ({ openLocalFile: async ({ url }: { url: string }) => `file:///${url}` }) })

test('a document opens when its own download is through, not that of one whose key contains its key', async () => {
  const store = useDownloadStore()
  for (const childId of ['1', '12'])
    store.ADD_DOWNLOAD_INFO({
      section: {
        type: 'knowledge',
        userId: 'm',
        parentId: 'm',
        childId,
        childName: `${childId}.pdf`,
        resourceId: childId,
        url: childId,
        total: 100,
        progress: 0,
        status: 10,
      },
    })
  const badge = mount(DocDownloadProgress)
  expect(badge.text()).toBe('')
  badge.vm.startDownload('knowledgem1')
  store.UPDATE_DOWNLOAD_PROGRESS({ key: 'knowledgem1', progress: 57 })
  await flushPromises()
  expect(badge.text()).toBe('57%')

  // The key 'knowledgem12' contains 'knowledgem1', so matching by substring would open the
  // document here, at 57%.
  store.UPDATE_DOWNLOAD_STATUS({ key: 'knowledgem12', status: 12 })
  await flushPromises()
  expect([badge.text(), badge.emitted('openDoc')]).toEqual(['57%', undefined])
  store.UPDATE_DOWNLOAD_STATUS({ key: 'knowledgem1', status: 12 })
  await flushPromises()
  expect([badge.text(), badge.emitted('openDoc'), store.curTaskID]).toEqual(['', [['file:///1', '1', '1.pdf']], ''])

  // A failure must clear the badge just as completion does, and so must the network pause below.
  badge.vm.startDownload('knowledgem1')
  store.DOWN_LOAD_FAILED({ key: 'knowledgem1' })
  await flushPromises()
  expect(badge.text()).toBe('')
  badge.vm.startDownload('knowledgem1')
  store.UPDATE_DOWNLOAD_STATUS({ key: 'knowledgem1', status: 11, paused: 'network' })
  await flushPromises()
  expect(badge.text()).toBe('')
})
