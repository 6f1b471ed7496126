/*
 * Checks how a file's kind is read from its path, and which attachment of an article is asked for.
 * The served action notes each requested id in `asked`, so the order of the calls counts.
 */
import { expect, test } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { articleFile, fileKind } from './articleFile'

test.each([
  ['default/report.DOCX', 'word'],
  ['documents/a.mp4', 'video'],
  ['pdf-course/intro.mp4?source=2&configId=x.pdf', 'video'],
  ['mp3/page.html', 'sheet'],
  ['x.tar', undefined],
  ['', undefined],
])('%s is told by its end', (path, kind) => expect(fileKind(path)).toBe(kind))

test('of a locked article only the trial part is ever asked for', async () => {
  const asked: string[] = []
  serveActions({
    getFileInfo: async () => ({
      getFileInfo: async (id: string) => (asked.push(id), { id, path: `${id}.pdf`, translateId: '' }),
    }),
  })
  const article = { id: '1', type: 2 as const, title: '', attachmentId: 'whole', attachmentPath: 'a.docx' }
  // Type 2 is locked only at 0. Without a trial id the answer is undefined before any request, so
  // `asked` stays empty.
  expect(await articleFile({ ...article, isSubscribed: 0 })).toBeUndefined()
  await articleFile({ ...article, isSubscribed: 0, partAttachmentId: 'part', partAttachmentPath: 'p.docx' })
  expect(asked).toEqual(['part'])
  await articleFile({ ...article, isSubscribed: 1 })
  expect(asked).toEqual(['part', 'whole'])
})
