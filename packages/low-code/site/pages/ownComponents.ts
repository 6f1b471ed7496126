import { makeId } from '~/local/site/types'
import { page } from '../build'
import type { SamplePage } from '../lowCode.site'

/** Components of the company's own: one built outside, one put together in the designer. */
const ownComponents: SamplePage = () =>
  page(makeId('lowCodeOwn', 0), '车间看板 | Workshop board', [
    {
      compName: 'shift-board',
      type: 'business',
      sourceType: 1,
      compAttr: { uid: 'shift001', origin: '/gwapi/v1/components/', label: '早班 | Early shift' },
    },
    { compName: 'contact-card', type: 'business', sourceType: 1, id: '501', compAttr: { uid: 'card0001' } },
  ])
export default ownComponents
