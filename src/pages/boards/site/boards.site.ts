/*
 * Answers the board requests of the sample site: whether boards show at all, which ones there are,
 * one whole board, and the figures of a single widget. The last two pass through inSight first;
 * the list is merely empty for those without the role.
 */
import { refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { Board, DashWidgetItem } from '../boards.types'
import { boardSlices, widgetFigures } from './boardFigures'
import { BOARDS } from './templates'

/** Boards are for those who lead. */
const sees = ({ member }: SiteCall) => member.roles.includes('director')
/**
 * Hands the call back so that the check fits inside an expression. Callers count on refuse not
 * returning.
 */
function inSight<T extends SiteCall>(call: T): T {
  if (!sees(call)) refuse(30160, say('您没有查看这个数据看板的权限', 'This data board is not for you'))
  return call
}

const SERVICE = 'GET davinci/api/v3/data-dashboard-info'

export default {
  [`${SERVICE}/dashboard/show`]: sees,
  // Whatever id is asked for: only the member's own boards.
  [`${SERVICE}/findDashBoards/:id`]: (call: SiteCall) => {
    if (call.params.id !== call.member.id) refuse(30160, say('只能查看自己的看板', 'These are not your boards'))
    return sees(call)
      ? BOARDS.map(({ key, name }) => ({ id: key, dashboardIdR: key, dashboardName: say(...name) }))
      : []
  },
  // A template's title becomes extraParam.name, unless the template sets a name there itself. Its
  // data function runs now, with this call.
  [`${SERVICE}/template`]: (call: SiteCall): Board => {
    const board = BOARDS.find(({ key }) => key === inSight(call).query.dashboardIdR)
    if (!board) refuse(30161, say('这个数据看板已不存在', 'This data board is gone'))
    return {
      id: board.key,
      dashboardName: say(...board.name),
      startMonth: 202401,
      widgets: board.widgets.map(({ title, data, ...widget }): DashWidgetItem => ({
        ...widget,
        extraParam: { name: say(...title), ...widget.extraParam },
        data: data?.(call),
      })),
      slices: boardSlices(call),
    }
  },
  [`${SERVICE}/widget/:name`]: (call: SiteCall) => {
    // The name comes from the address, so it may match no figure; that gives a 404.
    const answer = widgetFigures[inSight(call).params.name as keyof typeof widgetFigures]
    return answer ? answer(call) : refuse(404, 'no such widget', 404)
  },
} satisfies SiteAnswers
