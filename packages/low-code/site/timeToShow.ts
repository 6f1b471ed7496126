import type { Page } from '~/local/walk/walk'

/** Opens a page and gives the milliseconds until a component of it stands there. */
export const timeToShow = (page: Page, path: string, uid: string): Promise<number> =>
  page.evaluate(
    async ([to, id]) => {
      const started = performance.now()
      location.hash = to!
      while (!document.getElementById(id!)) await new Promise((again) => setTimeout(again, 4))
      return performance.now() - started
    },
    [path, uid] as const,
  )
