const address = () => location.hash.split('?')[0]
let begun: string | undefined

/** From now on the page in front has something to lose: an answer that stands there, or what somebody does with it. */
export const endOpening = (): void => void (begun = address())
for (const act of ['pointerdown', 'input']) window.addEventListener(act, endOpening, true)

/** Whether the page in front has nothing to show yet, and nobody has touched it. */
export const isOpening = (): boolean => begun !== address()
