import { expect, test } from 'vitest'
import { isAiEnterShown, showAiEnter } from './aiEnter'

test('the button stays hidden until the last page that hides it is left', async () => {
  const shown: boolean[] = []
  // A page opens; the next one opens before the first has gone.
  for (const visible of [true, false, false, true, true]) {
    await showAiEnter(visible)
    shown.push(isAiEnterShown.value)
  }
  expect(shown).toEqual([true, false, false, false, true])
})
