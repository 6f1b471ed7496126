/*
 * Checks that the looks of a certificate's place move between the inside of its label and the
 * outside, with emoji codes kept whole.
 */
import { expect, test } from 'vitest'
import { placesToEditor, placesToStore } from './places'

const place = (inner: string) => `<label class="celt-pc" data-code="name">${inner}</label>`
const STYLE = 'style="font-size: 18px;"'

// The size goes onto `strong` where there is one; otherwise a `span` around the label carries it.
test.each([
  [
    `<p>to ${place(`<strong><em><u><span ${STYLE}>Name</span></u></em></strong>`)} for&#xemoji7;</p>`,
    `<p>to <strong ${STYLE}><em><u>${place('<span>Name</span>')}</u></em></strong> for&#xemoji7;</p>`,
  ],
  [`<p>${place(`<span ${STYLE}>Name</span>`)}</p>`, `<p><span ${STYLE}>${place('<span>Name</span>')}</span></p>`],
])('the looks of a place move out for the editor and back', (stored, edited) => {
  expect(placesToEditor(stored)).toBe(edited)
  expect(placesToStore(edited)).toBe(stored)
})

// The `strong` is split at the label, which gets one of its own inside.
test('words beside a place keep theirs', () => {
  expect(placesToStore(`<p><strong>to ${place('<span>Name</span>')} for</strong></p>`)).toBe(
    `<p><strong>to </strong>${place('<strong><span>Name</span></strong>')}<strong> for</strong></p>`,
  )
})
