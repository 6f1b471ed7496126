import { defineStore } from 'pinia'
import type { Board, DashboardListItem } from './boards.types'

/** The member's boards, and the one that was loaded for its page. */
export const useDashboardStore = defineStore('dashboard', {
  state: () => ({
    dashListDatas: [] as DashboardListItem[],
    dashInfo: undefined as { key: string; board: Board } | undefined,
  }),
  actions: {
    SET_DASH_LIST_DATAS(boards: DashboardListItem[]) {
      this.dashListDatas = boards
    },
    /** Before another board is loaded: nothing of the last one is left. */
    CLEAR_BOARD_DATAS() {
      this.dashInfo = undefined
    },
  },
})
