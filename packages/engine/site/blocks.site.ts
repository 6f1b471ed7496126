import { open, type SiteAnswers } from '~/local/site/types'
import { blockFiles } from '../engine/blockFiles'

/** The blocks by name. The site goes on without a file that fails, but a doubled name has to stop the start. */
function findBlocks(): Map<string, string> {
  try {
    return blockFiles(Object.keys(import.meta.glob('/packages/*/blocks/*/*.vue')))
  } catch (error) {
    console.error(error instanceof Error ? error.message : error)
    return process.exit(1)
  }
}
export const blocks = findBlocks()

/** A block's settings as an administrator might have made them. */
const samples = import.meta.glob<object>('/packages/*/blocks/*/site/sample.json', { eager: true, import: 'default' })

/** Every block stands by itself on a home that bears its name: /#/business-home?id=AppCustom. */
export default Object.fromEntries([...blocks].flatMap(([name, file]) => {
  const extraParam = samples[file.replace(/[^/]+$/, 'site/sample.json')] ?? {}
  const layout = JSON.stringify({ renderList: [{ '0x3-0x3': { name, h: 300, client: 2, compAttr: {}, extraParam } }] })
  return [
    [`GET api/v1/system/business-home-config/${name}`, open(({ company }) => ({ organizationId: company.organizations[0].id, pcCanvasJson: name, homePageJson: [] }))],
    [`GET api/v1/system/canvas/${name}`, open(() => ({ id: name, client: 2, layout }))],
  ]
})) satisfies SiteAnswers
