import { makeId } from '~/local/site/types'
import { page } from '../build'
import type { SamplePage } from '../lowCode.site'

/** Built outside the designer. Where its library lies, the page says, or leaves to the company's list of components. */
const board = (uid: string, label: string, origin?: string) => ({
  compName: 'shift-board',
  type: 'business',
  ...(!origin && { sourceType: 1 }),
  compAttr: { uid, label, origin },
})

/** Components of the company's own: built outside, or put together in the designer. */
const ownComponents: SamplePage = () =>
  page(makeId('lowCodeOwn', 0), '车间看板 | Workshop board', [
    board('shift001', '早班 | Early shift', 'components?scopeType=0'),
    board('shift002', '晚班 | Late shift'),
    { compName: 'contact-card', type: 'business', sourceType: 1, id: '501', compAttr: { uid: 'card0001' } },
  ])
export default ownComponents
