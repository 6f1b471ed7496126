import { whenReady, type Answer } from '../container'

/** The notification that started the app comes right after "deviceready", long before the code that opens it. */
const kept: unknown[] = []
let take: Answer = (message) => void kept.push(message)

/** From the app's first moment: the container hands a notification over only once. */
export function hearNotifications(): void {
  document.addEventListener('openNotification', (event) => take((event as CustomEvent).detail))
  whenReady(() => {
    const push = window.mrlContainer?.plugins?.push
    if (push) push.onOpenNotification = (message) => take(message)
  })
}

/** Gives all that have come and will come. */
export function openNotifications(open: Answer): void {
  take = open
  kept.splice(0).forEach(open)
}
