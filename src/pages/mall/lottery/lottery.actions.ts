/*
 * Serves the home page's lottery action by taking a turn in the given activity.
 */
import type { Actions } from '@/common/dispatch'
import { takeTurn } from '../shared/lottery.api'

export const homeGetLottery: Actions['homeGetLottery'] = ({ activityId }) => takeTurn(activityId)
