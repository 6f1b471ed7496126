import { onBeforeRouteLeave } from 'vue-router'
import { isCovered } from './backToClose'

/** Asks before the member leaves the page. Back first closes what covers it: the router does that, once the page itself agrees. */
export const useLeaveQuestion = (ask: () => Promise<boolean> | boolean): void => onBeforeRouteLeave(() => isCovered() || ask())
