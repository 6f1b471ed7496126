/* eslint-disable */
import { appendFileSync } from 'node:fs'
import { test } from '~/local/walk/walk'
/**
 * Takes the place of the global console in this module and appends each line to a file. The folder
 * must exist beforehand, as appending creates the file but not its folder.
 */
const console = { log: (...a: unknown[]) => appendFileSync('/tmp/rev25/out.txt', a.join(' ') + '\n') }

test('select all, delete: a note that begins with a bookmark', async ({ open }) => {
  const page = await open('/dev/components/NoteComponent', { as: 'member' })
  const editor = page.locator('.ql-editor')
  // The rounds share one editor that isn't emptied in between, so each starts from what the key
  // before it left.
  for (const key of ['Backspace', 'Delete', 'x']) {
    await editor.tap()
    await page.getByRole('button', { name: '添加书签' }).tap()
    await page.keyboard.type('再检修')
    await editor.evaluate((root) => {
      // This sets the selection on the root itself, from offset 0 to the number of its children,
      // not inside a text.
      const s = document.getSelection()!
      s.selectAllChildren(root)
    })
    const look = () =>
      page.evaluate(() => {
        const s = document.getSelection()!
        // Elements are named by their class, text nodes by their text, as they have no class.
        const name = (n: any) => (n ? n.nodeName + '.' + (n.className ?? n.data) : 'none')
        return JSON.stringify([name(s.anchorNode), s.anchorOffset, name(s.focusNode), s.focusOffset])
      })
    console.log('all', await look())
    await page.keyboard.press(key)
    // Gives the editor time to react before its content and selection are written down.
    await page.waitForTimeout(300)
    console.log(key, 'AFTER', await editor.innerHTML(), await look())
  }
})
