/** Milliseconds without a word after which a question counts as lost. A slow answer takes less. */
export const SILENCE = 10_000

/** Milliseconds after which whoever asks the same again is trying again. */
export const SLOW = 1500

interface Question {
  url: string
  since: number
  heard: number
}
/** Questions without an answer yet. */
const silent = new Map<AbortController, Question>()

/** Whether the same has been asked a while ago, without an answer so far. */
export const isAskedAgain = (url: string): boolean =>
  [...silent.values()].some((question) => question.url === url && Date.now() - question.since >= SLOW)

/** Gives what ends the question, whoever wants it ended, and what notes that the answer is coming in: a big file takes its time. */
export async function untilAnswered<T>(
  url: string,
  signal: AbortSignal | undefined,
  ask: (signal: AbortSignal, noteSign: () => void) => Promise<T>,
): Promise<T> {
  const controller = new AbortController()
  const abort = () => controller.abort()
  if (signal?.aborted) abort()
  signal?.addEventListener('abort', abort)
  const question = { url, since: Date.now(), heard: Date.now() }
  silent.set(controller, question)
  try {
    return await ask(controller.signal, () => void (question.heard = Date.now()))
  } finally {
    silent.delete(controller)
    signal?.removeEventListener('abort', abort)
  }
}

/** A browser keeps six connections to a server: once they all hang, a member who tries again would wait with them. */
export function dropSilentRequests(patience = SILENCE): void {
  for (const [controller, { heard }] of silent) if (Date.now() - heard >= patience) controller.abort()
}
