import { page, text } from '../build'
import { bound, container, stepButton } from '../form'
import type { SamplePage } from '../lowCode.site'

const TERMS =
  '脱产培训期间工资照发；培训结束后继续在岗服务满一年。 | You are paid while you train, and stay for a year afterwards.'

/** What a class asks its members to sign, and what it shows them once they have. */
const agreements: SamplePage = () => [
  page(
    '1775399493869662209',
    '协议签订 | Agreement',
    [
      container(
        'form-component',
        'form0001',
        [
          [
            text('text0001', TERMS),
            bound('input', 'name0001', 'name', '签署人 | Signed by', {
              required: true,
              rules: [{ type: 'REQUIRED', value: 1, message: '请填写姓名 | Please give your name' }],
            }),
          ],
        ],
        {
          dataObjectCode: 'agreement',
          enableBuildinTableDataAction: true,
          functionList: [{ ...stepButton('save'), name: '签署 | Sign' }],
        },
      ),
    ],
    { params: ['formId'], permissionsInfo: { agreement: [2] } },
  ),
  page('1775458470958039041', '协议详情 | Agreement', [text('text0001', TERMS)]),
]
export default agreements
