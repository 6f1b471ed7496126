import type { KnowledgeCategory } from '@/contracts/knowledge'
import { bilingual, makeId } from '~/local/site/types'

type Names = readonly (readonly [zh: string, en: string])[]

/** Each category of a level has all of the next one below it. */
const LEVELS: Names[] = [
  [
    ['生产', 'Production'],
    ['质量', 'Quality'],
    ['安全', 'Safety'],
    ['设备', 'Machines'],
    ['管理', 'Leadership'],
  ],
  [
    ['标准与作业指导', 'Standards'],
    ['培训资料', 'Training'],
    ['案例', 'Cases'],
  ],
  [
    ['冲压', 'Pressing'],
    ['焊接', 'Welding'],
    ['涂装', 'Painting'],
    ['总装', 'Assembly'],
    ['检验', 'Inspection'],
    ['仓储', 'Storage'],
    ['物流', 'Logistics'],
  ],
  [
    ['新人必读', 'For Beginners'],
    ['常见问题', 'Questions'],
    ['历年资料', 'Archive'],
  ],
]

/** `path`: the ids from the top, each with a comma behind, so it grows with every level. */
export type SiteCategory = KnowledgeCategory & { path: string }

export function makeCategories(): SiteCategory[] {
  const all: SiteCategory[] = []
  let above: (SiteCategory | undefined)[] = [undefined]
  for (const names of LEVELS) {
    const level = above.flatMap((parent) =>
      names.map((name) => {
        const id = makeId('knowledge category', all.length)
        const path = `${parent?.path ?? ''}${id},`
        const category = bilingual({ id, parentId: parent?.id ?? null, path }, { name })
        all.push(category)
        return category
      }),
    )
    above = level
  }
  return all
}
