type Listener = (sentToken: string) => void

const listeners = new Set<Listener>()

/** Called with the token of each request that the server refuses for it. */
export function onRefusedToken(listener: Listener): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export function tellRefusedToken(sentToken: string | undefined): void {
  if (sentToken) for (const listener of listeners) listener(sentToken)
}
