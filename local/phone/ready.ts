import { later, raise } from './device'

let isReady = false
const waiting: (() => void)[] = []

/** The ready channel: early calls wait, later ones run at once. */
export function whenReady(run: () => void): void {
  if (isReady) run()
  else waiting.push(run)
}

/** Tells the app that the plug-ins are there, and whoever listens later too. */
export function becomeReady(): void {
  const listen = document.addEventListener.bind(document)
  document.addEventListener = (
    type: string,
    listener: EventListenerOrEventListenerObject,
    options?: boolean | AddEventListenerOptions,
  ) => {
    if (type !== 'deviceready' || !isReady) return listen(type, listener, options)
    const event = new Event(type)
    later(() => (typeof listener === 'function' ? listener.call(document, event) : listener.handleEvent(event)))
  }
  listen('DOMContentLoaded', () =>
    later(() => {
      isReady = true
      raise('deviceready')
      waiting.splice(0).forEach((run) => run())
    }),
  )
}
