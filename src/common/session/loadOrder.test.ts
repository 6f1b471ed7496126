import { expect, test, vi } from 'vitest'

// These modules need each other; whichever of them a page's code reaches first must load.
test.each(Object.entries(import.meta.glob([
  '../root.ts', '../request/http.ts', '../feedback/feedback.ts', '../settings/*.ts', '../stores/**/*.ts', './*.ts', '!../**/*.test.ts', '!./*.test.ts',
])))('%s can be loaded first', async (_file, load) => {
  vi.resetModules()
  expect(await load()).toBeTypeOf('object')
})
