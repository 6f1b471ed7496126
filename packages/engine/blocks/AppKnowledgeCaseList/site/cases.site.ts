/*
 * Answers the local site's requests for knowledge cases and their themes. cases builds the rows
 * anew from the fixed titles at each call, filters them by topic and theme, and cuts a page;
 * members and guests share it.
 */
import { picturePath } from '~/local/site/pictures'
import { bilingual, makeId, open, page, say, type GuestCall, type SiteAnswers } from '~/local/site/types'
import { hasTopic } from '../../../site/things'

/**
 * The rows differ on purpose in what a list has to cope with: the first title carries markup, and
 * the third and the last have no picture.
 */
const CASES = [
  ['一分钟换模：从 <b>42</b> 分钟到 9 分钟', 'One-minute changeover: from <b>42</b> to 9 minutes', 'stopwatch'],
  ['焊点虚焊怎么找到根因', 'How we found the cause of the weak welds', 'magnifier'],
  ['新人一周上岗的带教表', 'A newcomer at the line within a week', ''],
  ['夜班安全早会怎么开', 'The safety talk before a night shift', 'night'],
  ['一张看板省下三次会议', 'One board in place of three meetings', 'board'],
  ['供应商来料不良的协同处理', 'Bad parts from a supplier, mended together', ''],
] as const
/**
 * Themes alternate by position: even ones belong to 1, odd ones to 2, so theme 3 gives an empty
 * list.
 */
const cases = (call: GuestCall) => {
  const { company, query } = call
  const rows = CASES.map(([zh, en, cover], n) =>
    bilingual(
      {
        id: makeId('case', n),
        coverPath: cover && picturePath(cover),
        organization: { name: company.organizations[n % company.organizations.length]!.name },
        upvoteNum: 64 - n * 9,
        hits: 820 - n * 113,
      },
      { name: [zh, en] },
    ),
  ).filter((_, n) => hasTopic(call, n) && (!query.themeId || query.themeId === String((n % 2) + 1)))
  // Votes and hits fall with the position, 64 and 820 at first, 19 and 255 at last, so reversing
  // puts the least popular first.
  return page(query.order === '1' ? rows.reverse() : rows, query)
}

export default {
  'GET api/v1/training/resource-pool/knowledge-case/front': cases,
  'GET api/v1/training/resource-pool/knowledge-case/front-guest': open(cases),
  'GET gwapi/v1/saas-stu/web-biz/latest/asset/knowledge-case/list-theme-configs': () => ({
    datas: [
      { id: '1', name: say('降本增效', 'Saving costs') },
      { id: '2', name: say('安全生产', 'Working safely') },
      { id: '3', name: say('草稿', 'Draft') },
    ],
  }),
} satisfies SiteAnswers
