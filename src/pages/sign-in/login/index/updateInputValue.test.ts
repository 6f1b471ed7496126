/*
 * Checks that updateInputValue rewrites the field, fires an input event and gives the focus back.
 */
import { expect, test } from 'vitest'
import { updateInputValue } from './updateInputValue'

test('the container’s text takes the place of the selection, and the caret stands one after its start', async () => {
  document.body.innerHTML = '<input value="abcd">'
  const field = document.querySelector('input')!
  let heard = ''
  field.addEventListener('input', () => (heard = field.value))
  field.focus()
  // Offsets 1 to 3 select "bc", so "a" and "d" stay around the insertion.
  field.setSelectionRange(1, 3)
  await updateInputValue('XYZ')
  expect([field.value, heard, field.selectionStart, document.activeElement]).toEqual(['aXYZd', 'aXYZd', 2, field])
})
