/*
 * Checks under which id a document is viewed: its own if it is a PDF, otherwise that of its
 * conversion, if there is one.
 */
import { expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { documentAddress } from './documentAddress'

// As getFilePreviewUrl gives back the id here, the address itself shows which one was chosen.
vi.mock('@/common/settings/addresses', async (original) => ({
  ...(await original<object>()),
  isCloudFileOpen: () => false,
  getFilePreviewUrl: (id: string) => id,
}))
serveActions({
  getFileInfo: async () => ({
    getFileInfo: async (id: string) => ({ id, path: '', ...(id === 'word' && { translateId: 'its pdf' }) }),
  }),
})

test.each([
  [{ id: 'plan' }, 'plan'],
  [{ id: 'plan', fileType: 'PDF' }, 'plan'],
  [{ id: 'word', fileType: 'docx' }, 'its pdf'],
  [{ id: 'text', fileType: 'txt' }, 'text'],
])('%o is read as %s', async (file, address) => expect(await documentAddress(file)).toBe(address))
