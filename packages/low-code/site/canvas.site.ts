/*
 * Answers the requests behind the canvas editor: older addresses of pages, the blocks on offer,
 * and saving. The two older addresses reuse the handlers of lowCode.site, so both forms give the
 * same answer. Saving writes into the shared state 'lowCodePages', from which those handlers read,
 * so a change shows the next time the page is asked for. The blocks come from the engine's samples
 * and are copied for each answer.
 */
import type { PageComponent } from '@/contracts/lowCode'
import { blocks } from '~/packages/engine/site/blocks.site'
import { makeGoodsBook } from '@/pages/mall/site/goodsBook'
import { page, refuse, say, type SiteAnswers } from '~/local/site/types'
import type { CanvasBlock } from '../parts/container-canvas/canvas.types'
import pages, { makePages } from './lowCode.site'

/**
 * The place in this list gives the id: '0' is the menu, so AppApplication is '1' and AppQuickNav
 * '2'. Each name must be a key of blocks, as the lookup below takes its first entry without a
 * check.
 */
const OFFERED: [name: string, zh: string, en: string, configName?: string][] = [
  ['AppApplication', '应用入口', 'Applications', 'AppApplicationConfig'],
  ['AppQuickNav', '快捷导航', 'Quick links'],
  ['AppNews', '新闻', 'News'],
  ['AppLecturer', '讲师', 'Lecturers'],
  ['AppHottest', '热门', 'Popular'],
  ['AppNewest', '最新', 'New'],
  ['AppStudyTasks', '学习任务', 'Study tasks'],
  ['AppTodoTasks', '待办', 'To do'],
  ['AppProductList', '积分商品', 'Points mall'],
  ['AppMicroclassList', '微课大赛', 'Competitions'],
]

/** Answers for those who make pages on the canvas. */
export default {
  // Pages made on the canvas are also asked for in an older form.
  'GET gwapi/v1/saas/page-info/meta/cdn-detail/:client/:id':
    pages['GET gwapi/v1/saas/page-info/meta/cdn-detail/:client/:id/:language'],
  'GET gwapi/v1/saas/page-info/show-detail/:client/:id':
    pages['GET gwapi/v1/saas/page-info/meta/show-detail/:client/:id/:language'],
  'GET api/v1/system/home-content-cfg/pages': (call) =>
    page(
      call
        .state('mall goods', makeGoodsBook)
        .goods.slice(0, 2)
        .map(({ id }, sort) => ({ id: `c${id}`, dataId: id, dataType: 0, sort })),
      call.query,
    ),
  'GET gwapi/v1/paas-mgr/platform-comp/page': () => ({
    code: 0,
    data: {
      records: [
        { id: '0', name: 'MenuPage', label: say('菜单', 'Menu'), density: '12x6', extraParam: { menuData: [] } },
        ...OFFERED.map(([name, zh, en, configName], n) => ({
          ...(JSON.parse(JSON.stringify(blocks.get(name)![0]), (_, value: unknown) => {
            // 'A | B' becomes say('A', 'B'); a text without the separator leaves second undefined
            // and passes unchanged. The trip through JSON also copies the block, so the shared
            // sample keeps both languages.
            const [first, second] = typeof value === 'string' ? value.split(' | ') : []
            return second ? say(first!, second) : value
          }) as CanvasBlock),
          id: String(n + 1),
          label: say(zh, en),
          density: '6x8',
          configName,
        })),
      ],
    },
  }),
  'PUT gwapi/v1/paas-mgr/page-info/:id': ({ state, params, body, member }) => {
    const stored = state('lowCodePages', makePages)[params.id!]
    // The next line uses stored without a check, so refuse has to end the call here. An unknown id
    // gets the same 403 as a member who is no director.
    if (!stored || !member.roles.includes('director')) refuse(403, say('没有修改权限', 'You may not change it'), 403)
    stored.PageInfor = (body as { PageInfor: PageComponent[] }).PageInfor
    return { code: 0, data: params.id }
  },
} satisfies SiteAnswers
