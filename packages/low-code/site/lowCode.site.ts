/*
 * Serves the low-code pages of the sample company and the data and components they use. makePages
 * gathers pages from the files matched by the glob and keys them by id; the result is shared
 * state, which the canvas editor changes as well. pageOf looks a page up there and inLanguage
 * copies it in the language of the caller, so the stored page keeps both. Sample records are built
 * for each call, because names and figures depend on who asks.
 */
import { earned } from '~/local/site/credits'
import { startOf } from '~/local/site/studies'
import { type Company, type GuestCall, open, refuse, reply, say, type SiteAnswers } from '~/local/site/types'
import type { StoredPage } from '@/contracts/lowCode'
import { button, text } from './build'

/** As a component library publishes itself. */
const shiftBoard = `window['outer-component-library'] = { default: { install: ({ component, h }) =>
  component('shift-board', { props: ['compAttr'], render() { return h('p', this.compAttr.label + ' 18 人在岗') } }) } }`

/**
 * Two addresses share this answer. The name 'shift-board' registered in the script must equal the
 * compName that the list of components gives for client '2'.
 */
const publishBoard = open(() => reply(shiftBoard, { 'content-type': 'text/javascript' }))

/** Class hours or credits of this year, as on the member's own pages. */
const ofYear = ({ company, state, member }: GuestCall, figure: 'hour' | 'credit') =>
  member ? earned({ company, state, member }, member.id, figure, startOf('year')) : 0
/**
 * The last two digits of taskInstId choose the member: with 5 members, 07 gives 7 % 5 = 2, the
 * third. Without an id it is the first. Guests get 0 for hours and credits.
 */
const sampleRecords = (call: GuestCall): Record<string, object> => ({
  request: {
    member01:
      call.company.members[Number(call.query.taskInstId?.slice(-2) ?? 0) % call.company.members.length]!.fullName,
    course01: say('激光切割进阶', 'Advanced laser cutting'),
    cost0001: 2400,
    reason01: say('新产线下月启用，班组里还没有人会操作。', 'The new line starts next month.'),
  },
  case: {
    name0001: say('一分钟换模', 'One-minute changeover'),
    text0001: say('模具预热放到停机之前，螺栓换成快夹。', 'Warm the mould before the stop; clamps in place of bolts.'),
  },
  target: {
    year0001: say('40 学时 · 12 学分', '40 hours · 12 credits'),
    done0001: say(
      `${ofYear(call, 'hour')} 学时 · ${ofYear(call, 'credit')} 学分`,
      `${ofYear(call, 'hour')} hours · ${ofYear(call, 'credit')} credits`,
    ),
  },
  skill: { name0001: say('焊工（三级）', 'Welder, grade 3'), time0001: '2026-12-31' },
  evaluation: { name0001: say('沟通能力测评', 'How Well Do You Listen?'), member01: say('马东', 'Ma Dong') },
  recruitment: { name0001: say('内部讲师招募', 'Become a Lecturer'), time0001: '2026-12-31' },
  mentoring: {
    name0001: say('总装车间带教计划', 'On the Job in Assembly Hall One'),
    state001: say('第 3 周，共 8 周', 'Week 3 of 8'),
  },
  credits: { hours001: ofYear(call, 'hour'), credits1: ofYear(call, 'credit') },
})

/**
 * A file may give one page or several, as flatMap takes both. Ids must differ across the files,
 * for the later page would replace the earlier one.
 */
type WithId = StoredPage & { id: string }
/** A page that the sample company has made, or several. */
export type SamplePage = (company: Company) => WithId | WithId[]

// Nobody keeps a list: each file is a page.
const files = import.meta.glob<SamplePage>(['./pages/*.ts', '../parts/*/site/pages/*.ts'], {
  eager: true,
  import: 'default',
})

/** All pages by their ids. Tests read and change them with `site.state('lowCodePages', makePages)`. */
export const makePages = (company: Company): Record<string, StoredPage> =>
  Object.fromEntries(
    Object.values(files)
      .flatMap((make) => make(company))
      .map((page) => [page.id, page]),
  )

/** "中文 | English" is a text in both languages. */
const inLanguage = (page: StoredPage): unknown =>
  JSON.parse(JSON.stringify(page), (_key, value: unknown) => {
    // The whole text must be two parts around a single ' | '. A formula such as 'IsEmpty(from) ||
    // IsEmpty(to)' has two bars together and stays as it is. JSON.stringify also runs getters, so
    // a layout computed on reading is made for this caller.
    const [, zh, en] = (typeof value === 'string' && /^([^|\n]+) \| ([^|\n]+)$/.exec(value)) || []
    return zh && en ? say(zh, en) : value
  })

/** Made for guests. */
const OPEN_PAGES = ['601314844771098625']

const pageOf = ({ state, params, member }: GuestCall) => {
  // Comes before the lookup, so a guest gets 401 for a page that doesn't exist, too, and not 404.
  if (!member && !OPEN_PAGES.includes(params.id!)) refuse(401, say('请先登录', 'Please sign in'), 401)
  const page = state('lowCodePages', makePages)[params.id!]
  // An unknown id is an ordinary answer with 404 in its code, unlike the refusal above.
  return page
    ? { code: 0, data: inLanguage(page) }
    : { code: 404, message: say('页面不存在或已下线。', 'This page is gone.') }
}

/**
 * Feedback from the name '重复' fails with code 7001, the same code for which the list of error
 * codes has a text. The two must stay equal for that text to be found.
 */
export default {
  'GET gwapi/v1/saas/page-info/meta/cdn-detail/:client/:id/:language': open(() => ({
    code: 0,
    data: { companyConfig: { fileCloud: false } },
  })),
  'GET gwapi/v1/saas/page-info/meta/show-detail/:client/:id/:language': open(pageOf),
  // 2 are the components for phones.
  'GET gwapi/v1/saas/page-comp/page': ({ query }) => ({
    code: 0,
    data: query.client === '2' ? [{ compName: 'shift-board', compAttr: { origin: '/gwapi/v1/components/' } }] : [],
  }),
  'GET gwapi/v1/saas/error-code/get': () => ({
    code: 0,
    data: [{ code: 7001, msg: say('名称已存在', 'This name is taken'), i18nKey: '' }],
  }),
  'POST gwapi/v1/saas/demo/feedback': ({ body }) =>
    body.name === '重复'
      ? { code: 7001, message: 'duplicate' }
      : { code: 0, data: { tip: say(`已收到${body.name}的反馈`, `Thank you, ${body.name}`) } },
  'GET gwapi/v1/components/dist/outer-component-library.umd.min.js': publishBoard,
  'GET files/components/dist/outer-component-library.umd.min.js': publishBoard,
  'GET gwapi/v1/paas-mgr/page-comp/:id': () => ({
    code: 0,
    data: {
      module: [
        text('tel00001', '车间主任 8021'),
        button('night001', say('夜间电话', 'At night'), [
          { type: 'setCustomCode', actionFunc: 'showNight' },
          { type: 'setView', target: 'night001', value: 'hide' },
        ]),
      ],
      pageActions: `function showNight({ setDataValue }) { setDataValue.saasData('tel00001', '值班室 8000') }`,
    },
  }),
  'GET gwapi/v1/saas/demo/records/:kind': open((call) => ({
    code: 0,
    data: sampleRecords(call)[call.params.kind!],
  })),
} satisfies SiteAnswers
