const AGAIN = 10_000

/** Asks until there is an answer: after a failure again, with the first call that comes some time later. */
export function untilKnown(what: string, ask: () => Promise<void>): () => Promise<void> {
  let running: Promise<void> | undefined
  let isKnown = false
  let next = 0
  async function run(): Promise<void> {
    try {
      await ask()
      isKnown = true
    } catch (failure) {
      console.warn(what, failure)
      next = Date.now() + AGAIN
    }
    running = undefined
  }
  return async () => {
    if (!isKnown && (running || Date.now() >= next)) await (running ??= run())
  }
}
