/** For a step that the page can do without: it goes on, and the log says why. */
export function quietly(what: string, step: Promise<unknown> | (() => unknown) | undefined): void {
  const work = typeof step === 'function' ? Promise.resolve().then(step) : step
  work?.catch((failure: unknown) => console.warn(what, failure))
}
