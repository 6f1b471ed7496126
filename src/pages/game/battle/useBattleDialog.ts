import { reactive } from 'vue'
import { t } from '@/common/i18n/i18n'

export const OK = 'mrl.105044'
export const CANCEL = 'mrl.105041'
export const GOT_IT = 'mrl.296566344533544960'

/** One dialog of a page, for `GameModal`. A new message takes the place of the one that stands, which then gets no answer. */
export function useBattleDialog() {
  const dialog = reactive({ isOpen: false, content: '', btnGroup: [] as string[] })
  let answer: ((value: number) => void) | undefined

  /** 1 for OK, 0 for all else. */
  function ask(content: string, buttons: readonly string[] = [OK]): Promise<number> {
    Object.assign(dialog, { isOpen: true, content, btnGroup: buttons.map((key) => t(key)) })
    return new Promise((resolve) => (answer = resolve))
  }
  function close(): void {
    dialog.isOpen = false
    answer = undefined
  }
  function click(value: number): void {
    const given = answer
    close()
    given?.(value)
  }
  return { dialog, ask, close, click }
}
