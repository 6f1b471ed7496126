/*
 * Imports each globbed module into an emptied registry and collects failures by file, as an import
 * cycle may break from one entry alone.
 */
import { expect, test, vi } from 'vitest'

const modules = import.meta.glob([
  '../{root,request/http,feedback/feedback}.ts',
  '../{settings,stores,session}/**/*.ts',
  '!../**/*.{test,walk}.ts',
])

test(
  "these modules need each other; whichever of them a page's code reaches first must load",
  { timeout: 30_000 },
  async () => {
    const broken: Record<string, unknown> = {}
    for (const [file, load] of Object.entries(modules)) {
      vi.resetModules()
      await load().catch((error: unknown) => (broken[file] = error))
    }
    expect(broken).toEqual({})
    // A pattern that matches nothing would pass the check above.
    expect(Object.keys(modules).length).toBeGreaterThan(30)
  },
)
