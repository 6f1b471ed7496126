/** For work that nobody waits for: begins once what was changed is on the screen. A hidden page draws nothing. */
export const whenDrawn = (): Promise<void> =>
  new Promise((resolve) => {
    if (document.hidden) resolve()
    else requestAnimationFrame(() => void setTimeout(resolve))
  })
