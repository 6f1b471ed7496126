/* eslint-disable */
import { expect, type Page, screenshot, test } from '~/local/walk/walk'

test('select all, delete: a note that begins with a bookmark', async ({ open }) => {
  const page = await open('/dev/components/NoteComponent', { as: 'member' })
  const editor = page.locator('.ql-editor')
  await editor.tap()
  await page.getByRole('button', { name: '添加书签' }).tap()
  await page.keyboard.type('再检修')
  console.log('BEFORE', await editor.innerHTML())
  await editor.press('Control+a')
  await page.keyboard.press('Backspace')
  await page.waitForTimeout(300)
  console.log('AFTER', await editor.innerHTML())
  await editor.press('Control+a')
  await page.keyboard.press('Delete')
  console.log('AFTER2', await editor.innerHTML())
  await page.keyboard.type('x')
  console.log('AFTER3', await editor.innerHTML())
})
