/* eslint-disable */
import { appendFileSync } from 'node:fs'
import { test } from '~/local/walk/walk'
const console = { log: (...a: unknown[]) => appendFileSync('/tmp/rev25/out.txt', a.join(' ') + '\n') }

test('select all, delete: a note that begins with a bookmark', async ({ open }) => {
  const page = await open('/rank', { as: 'member' })
  await page.context().route('**/RichEditor/useEditor.ts*', async (route) => {
    const answer = await route.fetch()
    const body = (await answer.text()).replace('quill.value = own;', 'quill.value = own; window.q = own;')
    console.log('patched', body.includes('window.q'))
    await route.fulfill({ response: answer, body })
  })
  await page.evaluate(() => void (location.hash = '/dev/components/NoteComponent'))
  const editor = page.locator('.ql-editor')
  await editor.tap()
  await page.getByRole('button', { name: '添加书签' }).tap()
  await page.keyboard.type('再检修')
  await editor.press('Control+a')
  const look = () =>
    page.evaluate(() => {
      const s = document.getSelection()!
      const w = window as any
      const name = (n: any) => (n ? n.nodeName + '.' + (n.className ?? n.data) : 'none')
      return JSON.stringify([
        name(s.anchorNode),
        s.anchorOffset,
        name(s.focusNode),
        s.focusOffset,
        w.q?.getSelection(),
        w.q?.hasFocus(),
        w.q?.getContents().ops,
      ])
    })
  console.log('all', await look())
  await page.evaluate(() => (window as any).q.setSelection(0, (window as any).q.getLength()))
  console.log('set', await look())
  await page.keyboard.press('Backspace')
  await page.waitForTimeout(300)
  console.log('AFTER', await editor.innerHTML(), await look())
})
