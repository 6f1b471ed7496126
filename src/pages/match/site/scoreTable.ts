/*
 * Builds the sample score table out of small helpers: options go into items, items into
 * dimensions. Texts are given in both languages, and ids follow the order in which the helpers
 * run.
 */
import { bilingual, makeId } from '~/local/site/types'
import type { Dimension } from '../jury/scoreTable'

type Words = [zh: string, en: string]

/** How the jury judges what was put together: each option says what it is worth. */
export function sampleScoreTable(): Dimension[] {
  // Arguments are evaluated before the call, so the two `subs` take 1 and 2 and the item around
  // them 3.
  let items = 0
  // `name` is the option's position, from 0; the words go into `value`.
  const options = (...choices: [words: Words, score: number][]) =>
    choices.map(([value, score], n) => bilingual({ name: n, score }, { value }))
  const item = (type: number, content: Words, more: object = {}) =>
    bilingual({ id: makeId('scoring item', items++), type, ...more }, { content })
  // Shared by both sub-items. The best answers add up to 4000 + 2000 + 2000 = 8000.
  const levels = options([['优秀', 'Excellent'], 2000], [['良好', 'Good'], 1500], [['合格', 'Fair'], 1000])
  const dimension = (n: number, name: Words, questions: object[]) =>
    bilingual({ id: makeId('dimension', n), questions }, { name })
  return [
    dimension(
      0,
      ['装配质量', 'How well it is made'],
      [
        item(1, ['<p>关键尺寸是否合格？</p>', '<p>Are the main measures within their limits?</p>'], {
          questionAttrs: options(
            [['全部合格', 'All of them'], 4000],
            [['一处超差', 'All but one'], 2000],
            [['多处超差', 'No'], 0],
          ),
        }),
        item(9, ['<p>请分别评价</p>', '<p>Please judge each</p>'], {
          subs: [
            item(1, ['外观', 'Looks'], { questionAttrs: levels }),
            item(1, ['清洁度', 'Cleanness'], { questionAttrs: levels }),
          ],
        }),
      ],
    ),
    dimension(
      1,
      ['评语', 'In your words'],
      [item(5, ['<p>给作者一条建议</p>', '<p>One piece of advice for the author</p>'])],
    ),
  ] as Dimension[]
}
