import { idPath } from '@/common/api/paths'
import { currentLanguage } from '@/common/i18n/i18n'

/** How a page's services want to be asked. */
export interface Dialect {
  /** Below "saas/page-info/": where the page's definition stands, and where it says whether it is published as a file. */
  definition: (client: number, id: string) => string
  published: (client: number, id: string) => string
  /** What the definition is asked with. */
  headers?: Record<string, string>
  /** Interfaces whose path begins with "/workflow" have a service of their own. */
  hasWorkflow: boolean
  /** Paths that are used as they are written count from the root of the site. */
  isFromRoot: boolean
  /** In portals: the terminals that count as browsers. */
  browsers: unknown[]
  /** What a single call sends of fixed zeros and of values that are missing. */
  hasNothings: boolean
  /** What a list is asked with: also empty lists, and null where the page wants records without a value. */
  hasEmptyLists: boolean
  /** Names the process that is started. */
  process: 'processDefId' | 'procdefId'
  /** Of the ways in which a dialog gets its title: those that hold a fixed text. */
  fixedTitles: (number | undefined)[]
  /** What a refused formula leaves behind; undefined: what stood there. */
  refusedFormula: '' | undefined
}

const PAGES: Dialect = {
  definition: (client, id) => `meta/show-detail/${client}/${idPath(id)}/${currentLanguage()}`,
  published: (client, id) => `meta/cdn-detail/${client}/${idPath(id)}/${currentLanguage()}`,
  hasWorkflow: true,
  isFromRoot: false,
  browsers: [undefined, null, 0, 1, 11],
  hasNothings: true,
  hasEmptyLists: true,
  process: 'processDefId',
  fixedTitles: [2],
  refusedFormula: '',
}

/** Pages made on the canvas, such as those of "me", are older. */
export const CANVAS: Dialect = {
  definition: (client, id) => `show-detail/${client}/${idPath(id)}`,
  published: (client, id) => `meta/cdn-detail/${client}/${idPath(id)}`,
  // They stand in no menu whose rights the service could ask for.
  headers: { permitEnable: 'false' },
  hasWorkflow: false,
  isFromRoot: true,
  browsers: [11],
  hasNothings: false,
  hasEmptyLists: false,
  process: 'procdefId',
  fixedTitles: [1, 2],
  refusedFormula: undefined,
}

export const dialectFor = ({ useType }: Record<string, string>): Dialect => (useType === 'personal' ? CANVAS : PAGES)
