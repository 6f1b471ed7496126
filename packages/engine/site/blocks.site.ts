import { open, type SiteAnswers } from '~/local/site/types'
import { blockFiles } from '../engine/blockFiles'

/** Settings as administrators might have made them: one record, or a list with one for each of the block's styles. */
const samples = import.meta.glob<string>('/packages/*/blocks/*/site/sample.json', { eager: true, query: '?raw', import: 'default' })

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

/** The samples by the address under which each stands: the first bears the block's name, further ones also a number ("AppCustom-2"). */
export const blocks = new Map([...blockFiles(Object.keys(import.meta.glob('/packages/*/blocks/*/*.vue')))]
  .flatMap(([name, file]) => samplesOf(file).map((extraParam, at) => [at ? `${name}-${at + 1}` : name, { name, extraParam }] as const)))

/** Every sample stands by itself on a home: /#/business-home?id=AppCustom. */
export default Object.fromEntries([...blocks].flatMap(([id, { name, extraParam }]) => {
  const layout = JSON.stringify({ renderList: [{ '0x3-0x3': { name, h: 300, client: 2, compAttr: {}, extraParam } }] })
  return [
    [`GET api/v1/system/business-home-config/${id}`, open(({ company }) => ({ organizationId: company.organizations[0].id, pcCanvasJson: id, homePageJson: [] }))],
    [`GET api/v1/system/canvas/${id}`, open(() => ({ id, client: 2, layout }))],
  ]
})) satisfies SiteAnswers
