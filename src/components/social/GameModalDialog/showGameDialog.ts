import { createApp } from 'vue'
import GameModalDialog, { type GameAction } from './GameModalDialog.vue'

export interface GameDialogOptions {
  /** May hold markup; never what comes from a server or the clipboard. */
  message: string
  title?: string
  type?: 'pk'
  /** false leaves the button out. */
  cancel?: boolean
  confirm?: boolean
}

/** Time for the dialog to fade. */
const LEAVING = 300

/** Asks in the look of the games, on an element of its own; resolves with the member's answer. */
export function showGameDialog(options: GameDialogOptions): Promise<GameAction> {
  const place = document.body.appendChild(document.createElement('div'))
  const app = createApp(GameModalDialog)
  const dialog = app.mount(place) as InstanceType<typeof GameModalDialog>
  return new Promise((resolve) => {
    const callback = (action: GameAction) => {
      resolve(action)
      setTimeout(() => {
        app.unmount()
        place.remove()
      }, LEAVING)
    }
    Object.assign(dialog, options, { callback, value: true })
  })
}
