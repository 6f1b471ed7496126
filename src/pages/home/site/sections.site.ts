/*
 * Answers what the sample company's home asks for: which home to show, its sections, their banners
 * and the lists in them. The template gives each section an id; banners and course lists have
 * answers of their own, drawn from the same `company`. Each list is built afresh for its call and
 * nothing is kept in between.
 */
import { makeBanners } from './banners'
import { SCHOOL_PAGE } from './home.site'
import { visitsTo } from './visits'
import {
  bilingual,
  open,
  page,
  say,
  type Company,
  type GuestCall,
  type SiteAnswers,
  type Thing,
} from '~/local/site/types'

/**
 * `n` ends the id, and the advertisement answer below picks the low banners by that last digit:
 * with a first home `h`, section 4 is `h4`. Renumbering a section can therefore change its
 * banners.
 */
const section = (company: Company, moduleCode: string, n: number, title: [string, string], more = {}) =>
  bilingual({ id: `${company.homes[0].id}${n}`, moduleCode, ...more }, { title })

/**
 * The numbers only have to differ and don't give the order: 16 stands between 10 and 13, and 11
 * comes last. `regionCode` is text throughout, a plain key such as `rank-topic` in one section and
 * JSON in another.
 */
const homeSortDatas = (company: Company) => [
  section(company, 'big-banner', 1, ['', '']),
  section(company, 'quick-nav', 2, ['', ''], {
    regionCode: JSON.stringify(
      [
        ['course', '课程', 'Courses'],
        ['special', '专题', 'Subjects'],
        ['study-tasks', '学习任务', 'Tasks'],
        ['ranking', '排行', 'Ranking'],
        ['activity', '活动', 'Activities'],
        ['live', '直播', 'Live'],
        ['download', '下载', 'Downloads'],
      ].map(([code, zh, en]) => ({ code, name: say(zh, en) })),
    ),
  }),
  section(company, 'hot-course', 3, ['大家都在学', 'Popular now'], {
    componentsStyle: 1,
    type: '',
    companyType: 1,
    dataRange: 2,
  }),
  section(company, 'small-banner', 4, ['', '']),
  section(company, 'new-course', 5, ['新上线', 'New'], { componentsStyle: '1', type: '', companyType: 1 }),
  section(company, 'branch-show', 6, ['业务学院', 'Schools'], { componentsStyle: 'layout-1' }),
  section(company, 'hot-list', 7, ['热门话题', 'Popular topics'], { regionCode: 'rank-topic', dataRange: 2 }),
  section(company, 'guess-you-like', 8, ['', '']),
  section(company, 'hot-list', 9, ['热门知识', 'Popular knowledge'], { regionCode: 'rank-knowledge', dataRange: 2 }),
  section(company, 'teacher-billboard', 10, ['讲师风采', 'Our lecturers']),
  section(company, 'custom', 16, ['边看边学', 'Watch and learn'], { componentsStyle: 'layout-video' }),
  section(company, 'knowledge-enjoy', 13, ['分享达人', 'Who shares'], {
    companyType: 1,
    regionCode: '{"sortingRules":0}',
  }),
  section(company, 'knowledge-content', 14, ['知识分享', 'Shared knowledge'], {
    companyType: 1,
    regionCode: '{"sortingRules":1}',
    componentsStyle: 'layout-2',
  }),
  section(company, 'knowledge-circle', 15, ['知识社群', 'Communities'], {
    companyType: 3,
    regionCode: '{"sortingRules":1}',
    componentsStyle: 'layout-1',
  }),
  section(company, 'news', 12, ['公司新闻', 'Company news'], { appStyle: 'app-news-1' }),
  section(company, 'hot-list', 11, ['大家在问', 'People ask'], { regionCode: 'rank-question', dataRange: 2 }),
]

/**
 * `dataTotal` follows from the place in the whole catalogue, not in the list, so filtering or
 * reversing doesn't change it: the first course has 128, the second 128 + 37 = 165.
 */
const asCourse =
  (company: Company, businessType: 0 | 2) =>
  ({ id, name, cover }: Thing) => ({ id, name, coverPath: cover, businessType, dataTotal: visitsTo(company, id) })
/** All courses and subjects, or those of one kind; a part of the company has published some of each. */
function courses({ company, query: { type, organization } }: GuestCall) {
  // Only an organization other than the company's first cuts the list, to three of each kind at
  // most; without one everything stays.
  const ofOwner = (things: Thing[]) =>
    organization && organization !== company.organizations[0].id ? things.slice(0, 3) : things
  // `type` is text from the query: '0' leaves the courses, '2' the subjects, anything else or
  // nothing both, courses first. The array is new on each call, so the `reverse()` of the newest
  // list touches no shared data.
  return [
    ...(type === '2' ? [] : ofOwner(Object.values(company.courses)).map(asCourse(company, 0))),
    ...(type === '0' ? [] : ofOwner(Object.values(company.subjects)).map(asCourse(company, 2))),
  ]
}
const branches = (company: Company) =>
  company.homes
    .filter(({ type }) => type === 1)
    .map(({ id, name }) => ({ id, name, logoPath: company.courses.machine.cover }))

/**
 * An unknown id or organization isn't refused by the first two answers: they fall back to the
 * company's first home. The template ignores the query, so every home gets the same sections.
 */
export default {
  'GET api/v1/system/home-config/branch': open(({ company, query }) => ({
    ...(company.homes.find(({ id }) => id === query.id) ?? company.homes[0]),
    pageRelation: [{ canvasPageConfigId: SCHOOL_PAGE }],
  })),
  'GET api/v1/system/home-config/company': open(
    ({ company, query }) =>
      company.homes.find(({ organizationId, id }) => organizationId === query.orgId || id === query.configId) ??
      company.homes[0],
  ),
  // Whoever works in production lands on the home of their school.
  'GET api/v1/system/home-config/user-default': ({ company, member }) => ({
    organizationId: member.name === 'zhouheng' ? company.homes[1].organizationId : company.homes[0].organizationId,
  }),
  'GET api/v1/system/home-template': open(({ company }) => ({ homeSortDatas: homeSortDatas(company) })),
  // Each home's fourth section is the low one.
  'GET api/v1/system/home-advertisement': open((call) =>
    makeBanners(call, call.query.moduleHomeConfigId?.endsWith('4') ? 'low' : 'high'),
  ),
  'GET api/v1/aggregation/rank/course/hot': open((call) => page(courses(call), call.query)),
  'GET api/v1/aggregation/rank/course/new/': open((call) => page(courses(call).reverse(), call.query)),
  'GET api/v1/system/home-branch-show-cfg/find-db-added-list': open(({ company }) => branches(company)),
  'GET api/v1/system/home-branch-show-cfg/front-page': open(({ company, query }) => page(branches(company), query)),
} satisfies SiteAnswers
