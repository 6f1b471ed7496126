import { getBoard } from './boards.api'
import type { Board } from './boards.types'
import { useDashboardStore } from './dashboard.store'

/** Loads a board for its page; the page of another asks by itself. */
export async function dashTemplate(key: string): Promise<void> {
  const store = useDashboardStore()
  store.CLEAR_BOARD_DATAS()
  store.dashInfo = { key, board: await getBoard(key) }
}

/** For the page: what was loaded for it, once; after a reload or by a link it asks. */
export async function takeBoard(key: string): Promise<Board> {
  const store = useDashboardStore()
  const held = store.dashInfo
  store.CLEAR_BOARD_DATAS()
  return held?.key === key ? held.board : getBoard(key)
}
