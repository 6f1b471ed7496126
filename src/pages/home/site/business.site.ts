/*
 * Answers what the home of a single school asks for: its settings, its layout and the things shown
 * on it. One layout, built from four blocks, serves the templates, the page and the canvas; the
 * last two send it as JSON text, the templates as an object. The blocks name things only by id,
 * and `find-by-ids` then gives their details. Most routes are wrapped in `open`, and the page
 * route checks for itself what somebody without a member record may see.
 */
import { SCHOOL_PAGE } from './home.site'
import { visitsTo } from './visits'
import { open, refuse, say, type Company, type GuestCall, type SiteAnswers, type Thing } from '~/local/site/types'

/**
 * Row 4 gives "4x4-0x3".
 */
const cells = (rows: number[]) => rows.map((row) => `${row}x${row}-0x3`)
const block = (name: string, h: number, extraParam: Record<string, unknown>) => ({
  name,
  configName: `${name}Control`,
  h,
  client: 2,
  compAttr: {},
  extraParam,
})

/** The home of the school of production, as its designer stored it. */
const layout = ({ courses, subjects }: Company) => {
  const blocks = [
    block('AppHomeBanner', 300, { moduleUniqeId: 'banners', style: 2, showPersonalInfo: true }),
    block('AppQuickNav', 110, {
      regionCode: [
        ['ranking', '排行', 'Ranking'],
        ['study-tasks', '学习任务', 'Tasks'],
        ['todo-tasks', '待办', 'To do'],
        ['ask', '问答', 'Questions'],
      ].map(([code, zh, en]) => ({ code, name: say(zh, en) })),
    }),
    block('AppCustom', 420, {
      moduleUniqeId: 'chosen',
      style: '1',
      showStudyTimes: true,
      showMarking: true,
      nameIsShow: true,
      name: say('本周推荐', 'This week'),
      resourceList: { ids: [courses.machine.id, courses.safety.id, subjects.foreman.id, courses.drawing.id] },
      attr: { showBackground: true, backgroundType: 2, backgroundGradualVal: '#dbe8fa' },
    }),
    block('AppCustom', 500, {
      moduleUniqeId: 'videos',
      style: '3',
      nameIsShow: true,
      name: say('边看边学', 'Watch and learn'),
      resourceList: { ids: [courses.safety.id] },
    }),
  ]
  // Blocks start four rows apart whatever their `h`: at 0, 4, 8 and 12. The keys must differ, and
  // the order of the blocks decides their place.
  const places = cells(blocks.map((_, row) => row * 4))
  // Each entry is an object with one key, the cell, and the block under it.
  return { renderList: blocks.map((own, at) => ({ [places[at]]: own })) }
}

/**
 * Pairs each thing with its data type, 9 for courses and 10 for subjects. Courses come first, and
 * the home content relies on that for its first entry.
 */
const chosen = ({ courses, subjects }: Company) => [
  ...Object.values(courses).map((course) => [9, course] as const),
  ...Object.values(subjects).map((subject) => [10, subject] as const),
]
/**
 * Takes the company first, so that the result can be handed straight to `map`.
 */
const detail =
  (company: Company) =>
  ({ id, name, cover }: Thing) => ({
    id,
    name,
    coverPath: cover,
    visits: visitsTo(company, id),
    avgScore: 92,
  })

/**
 * Shared by two routes, one of them for guests, so both name the same video.
 */
const playable = ({ company }: GuestCall) => [
  {
    id: company.courses.safety.id,
    isTrialWatch: 1,
    courseChapterSections: [{ id: '1', sectionType: 6, resourceId: company.files.video.id, isCloud: 1 }],
  },
]

/**
 * `find-by-ids` answers in the order of `chosen`, not in that of the ids sent, and leaves out
 * unknown ids without an error.
 */
export default {
  'GET api/v1/system/business-home-config/validate/:id': open(() => ''),
  'GET api/v1/system/business-home-config/:id': open(({ company, params }) => ({
    organizationId: company.homes.find(({ id }) => id === params.id)?.organizationId,
    branchMark: 0,
    appEnableDetailBrowse: '[1,2]',
    pcCanvasJson: 'canvas',
    homePageJson: [{ id: 'page', type: 2, canvasPageConfigId: 'page', extraParam: '{"activate":true}' }],
  })),
  'GET api/v1/system/home-config/findByParentId': open(() => []),
  'GET api/v1/system/page/templates': open(({ company }) => [
    { layout: { listApp: [{ cubeLayout: layout(company) }] } },
  ]),
  // Whatever a link says: guests see the pages that are open to them.
  'GET api/v1/system/page/:id': open(({ company, member, params }) =>
    member || [SCHOOL_PAGE, 'page'].includes(params.id!)
      ? { id: params.id, client: 2, layout: JSON.stringify(layout(company)) }
      : refuse(30403, say('请登录后查看', 'Please sign in'), 403),
  ),
  'GET api/v1/system/canvas/:id': open(({ company, params }) => ({
    id: params.id,
    client: 2,
    layout: JSON.stringify(layout(company)),
  })),
  // The first can be played; then comes what the home doesn't show further up.
  'GET api/v1/system/home-content': open(({ company }) => {
    // The first stays in front and the others are turned round: A, B, C, D becomes A, D, C, B,
    // which brings the subjects before the remaining courses. `sort` is counted after that, so it
    // matches the new order.
    const [first, ...others] = chosen(company)
    return [first!, ...others.reverse()].map(([dataType, { id }], sort) => ({
      id: `c${id}`,
      dataType,
      dataId: id,
      sort,
    }))
  }),
  'POST api/v1/course-study/course-info/front/find-by-ids': open(({ company, body }) =>
    chosen(company)
      .map(([, thing]) => thing)
      .filter(({ id }) => String(body.ids).split(',').includes(id))
      .map(detail(company)),
  ),
  'GET api/v1/course-study/course-info/front/find-audio-video-by-ids': playable,
  'GET api/v1/course-study/front/guest/course/find-audio-video-by-ids': open(playable),
  'POST gwapi/v1/saas-stu/app/:version/flow/api/training/app/myProcessTaskCount': () => ({ count: 1 }),
} satisfies SiteAnswers
