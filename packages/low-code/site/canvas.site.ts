import type { PageComponent } from '@/contracts/lowCode'
import { blocks } from '~/packages/engine/site/blocks.site'
import { refuse, say, type SiteAnswers } from '~/local/site/types'
import type { CanvasBlock } from '../parts/container-canvas/canvas.types'
import { makePages } from './lowCode.site'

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
  'GET gwapi/v1/paas-mgr/platform-comp/page': () => ({
    code: 0,
    data: {
      records: OFFERED.map(([name, zh, en, configName], n) => ({
        ...(JSON.parse(JSON.stringify(blocks.get(name)![0]), (_, value: unknown) => {
          const [first, second] = typeof value === 'string' ? value.split(' | ') : []
          return second ? say(first!, second) : value
        }) as CanvasBlock),
        id: String(n + 1),
        label: say(zh, en),
        density: '6x8',
        configName,
      })),
    },
  }),
  'PUT gwapi/v1/paas-mgr/page-info/:id': ({ state, params, body, member }) => {
    const page = state('lowCodePages', makePages)[params.id!]
    if (!page || !member.roles.includes('director')) refuse(403, say('没有修改权限', 'You may not change it'), 403)
    page.PageInfor = (body as { PageInfor: PageComponent[] }).PageInfor
    return { code: 0, data: params.id }
  },
} satisfies SiteAnswers
