import { inject, provide, type InjectionKey } from 'vue'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { Board, DashWidgetExtra } from './boards.types'

const BOARD: InjectionKey<Board> = Symbol('board')

/** Each page hands its own board to the widgets: another's figures can't get among them. */
export const provideBoard = (board: Board): void => provide(BOARD, board)
export const useBoard = (): Board => {
  const board = inject(BOARD)
  if (!board) throw new Error('a widget stands on a board')
  return board
}

/** What all rankings and counts are asked with. */
export function useBoardQuery() {
  const { id, startMonth } = useBoard()
  return { id, startMonth, callBackUrl: useSysStore().domain }
}

/** A setting that chooses among several kinds; 0 and nothing mean the first. */
export const kindOf = (setting?: number | string): number | string => setting || 1

/** Rows that a ranking keeps: as many as were set, all where no number was, five without any settings. */
export const rowsOf = <Row>(rows: readonly Row[] = [], settings?: DashWidgetExtra): Row[] =>
  rows.slice(0, settings ? settings.count : 5)
