/** Questions without an answer yet, and since when. */
const silent = new Map<AbortController, number>()

/** Gives what ends the question, whoever wants it ended. */
export async function untilAnswered<T>(signal: AbortSignal | undefined, ask: (signal: AbortSignal) => Promise<T>): Promise<T> {
  const controller = new AbortController()
  const abort = () => controller.abort()
  if (signal?.aborted) abort()
  signal?.addEventListener('abort', abort)
  silent.set(controller, Date.now())
  try {
    return await ask(controller.signal)
  } finally {
    silent.delete(controller)
    signal?.removeEventListener('abort', abort)
  }
}

/** A browser keeps six connections to a server: once they all hang, a member who tries again would wait with them. */
export function dropSilentRequests(patience: number): void {
  for (const [controller, since] of silent) if (Date.now() - since >= patience) controller.abort()
}
