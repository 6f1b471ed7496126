import { open, say, type Company, type SiteAnswers } from '~/local/site/types'
import { blockFiles } from '../engine/blockFiles'

/** Settings as administrators might have made them: one record, or a list with one for each of the block's styles. */
const samples = import.meta.glob<string>('/packages/*/blocks/*/site/sample.json', {
  eager: true,
  query: '?raw',
  import: 'default',
})

function samplesOf(file: string): object[] {
  const path = file.replace(/[^/]+$/, 'site/sample.json')
  try {
    const found = JSON.parse(samples[path] ?? '{}') as object | object[]
    return Array.isArray(found) ? found : [found]
  } catch (error) {
    // Somebody may just be writing it: their block stands without settings, the others as ever.
    console.error(`${path}:`, error instanceof Error ? error.message : error)
    return [{}]
  }
}

/** The first sample bears the block's name, further ones also a number ("AppCustom-2"). */
const single = new Map(
  [...blockFiles(Object.keys(import.meta.glob('/packages/*/blocks/*/*.vue')))].flatMap(([name, file]) =>
    samplesOf(file).map((extraParam, at) => [at ? `${name}-${at + 1}` : name, { name, extraParam }] as const),
  ),
)

/** Homes that show how blocks stand together. */
const HOMES: Record<string, string[]> = {
  'learning-home': [
    'AppApplication',
    'AppRecommend',
    'AppSchedule',
    'APPPostLearningBanner',
    'APPPostLearningList',
    'AppRecommend-2',
    'AppStudyList',
  ],
  'activity-home': ['AppApplication-2', 'AppRecommend-3', 'AppActivity'],
  'knowledge-home': ['AppApplication-3', 'AppKnowledgeCaseList', 'APPKnowledgeList'],
  'company-home': [
    'AppHomeBanner',
    'AppQuickNav',
    'AppStudyTasks',
    'AppTodoTasks',
    'AppCustom',
    'AppNews',
    'AppSmallBanner',
    'AppHottest',
    'AppNewest',
    'AppLecturer',
    'AppDiscussion',
    'AppKnowledgeContent',
    'AppKnowledgeCircle',
    'AppKnowledgeEnjoy',
    'AppPopularKnowledge',
    'AppPopularPosts',
    'AppPopulartTopic',
    'AppRankList',
    'AppSharedCourse',
    'AppBranchShow',
    'AppProductList',
    'AppMicroclassList',
  ],
}

/** How these homes are called; the others bear the names of their blocks. */
export const homeNames: Record<string, readonly [zh: string, en: string] | undefined> = {
  'learning-home': ['在线学习', 'Learning'],
  'activity-home': ['学习活动', 'Activities'],
  'knowledge-home': ['知识中心', 'Knowledge'],
  'company-home': ['星河主页', 'Starriver home'],
}

/** What stands on a home, by the home's address: every sample has one to itself. */
export const blocks = new Map(
  [...[...single.keys()].map((id): [string, string[]] => [id, [id]]), ...Object.entries(HOMES)].map(([id, names]) => [
    id,
    names.flatMap((name) => single.get(name) ?? []),
  ]),
)

const PLACE = /^\{(\w+)\.(\w+)\.(\w+)\}$/
/** In samples "{courses.safety.id}" stands for that of the company, and "中文 | English" for a text in both languages. */
const fill =
  (company: Company) =>
  (_: string, value: unknown): unknown => {
    if (typeof value !== 'string') return value
    const [, kind, name, field] = PLACE.exec(value) ?? []
    if (field)
      return (company as unknown as Record<string, Record<string, Record<string, unknown>>>)[kind!]?.[name!]?.[field]
    const [zh, en] = value.split(' | ')
    return en ? say(zh!, en) : value
  }

/** /#/business-home?id=AppCustom, or ?id=learning-home. */
export default Object.fromEntries(
  [...blocks].flatMap(([id, own]) => {
    const renderList = own.map((block, row) => ({
      [`${row * 4}x${row * 4 + 3}-0x3`]: { ...block, h: 300, client: 2, compAttr: {} },
    }))
    return [
      [
        `GET api/v1/system/business-home-config/${id}`,
        open(({ company }) => ({ organizationId: company.organizations[0].id, pcCanvasJson: id, homePageJson: [] })),
      ],
      [
        `GET api/v1/system/canvas/${id}`,
        open(({ company }) => ({ id, client: 2, layout: JSON.stringify({ renderList }, fill(company)) })),
      ],
    ]
  }),
) satisfies SiteAnswers
