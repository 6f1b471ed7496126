import { button, page, text } from '../build'
import type { SamplePage } from '../lowCode.site'

const terms = () =>
  text(
    'text0001',
    '脱产培训期间工资照发；培训结束后继续在岗服务满一年。 | You are paid while you train, and stay for a year afterwards.',
  )

/** What a class asks its members to sign, and what it shows them once they have. */
const agreements: SamplePage = () => [
  page('1775399493869662209', '协议签订 | Agreement', [
    terms(),
    button('sign0001', '签署 | Sign', [
      {
        type: 'setInterface',
        interfaceInfo: { reqUri: '/demo/agreement', reqMethod: 'POST', type: 3 },
        inputParams: { body: [] },
        returnActions: { success: [{ type: 'warningTip', params: { type: 'success', content: '已签署 | Signed' } }] },
      },
    ]),
  ]),
  page('1775458470958039041', '协议详情 | Agreement', [terms()]),
]
export default agreements
