/*
 * Describes one data object, 'repair', with three fields, and the interfaces by which forms can
 * call it. The designer first asks for an interface by object and kind of call, then for its
 * details by the id it was given. Nothing is stored between the two: the id itself carries the
 * kind. Object '1' and type '10' give '110', whose last two digits turn back into 10, so types
 * need two digits.
 */
import { say, type SiteAnswers } from '~/local/site/types'

/**
 * Both attrVals and rules are JSON texts, not objects; without rules the text is '[]'.
 */
const field = (code: string, zh: string, en: string, dataType: string, rules: object[] = []) => ({
  code,
  label: say(zh, en),
  dataType,
  attrVals: '{}',
  rules: JSON.stringify(rules),
})

/** What the designer knows of the company's data objects. */
export default {
  'GET gwapi/v1/paas-mgr/data-object/list': () => ({
    code: 0,
    data: [
      {
        id: '1',
        code: 'repair',
        label: say('设备报修', 'Repairs'),
        fields: [
          field('device', '设备', 'Device', 'SHORT_TEXT', [{ type: 'REQUIRED', value: 1 }]),
          field('what', '故障现象', 'What is wrong', 'LONG_TEXT'),
          field('since', '发生日期', 'Since', 'DATE'),
        ],
      },
    ],
  }),
  // An interface for each way to call an object: 10 creates, 12 changes, 13 reads.
  'GET gwapi/v1/paas-mgr/api/page': ({ query }) => ({
    code: 0,
    data: { records: [{ id: `${query.objectId}${query.invokerTypes}` }] },
  }),
  'GET gwapi/v1/paas-mgr/api/detail': ({ query }) => ({
    code: 0,
    data: {
      id: query.id,
      reqBody: ['device', 'what', 'since'].map((code) => ({ code, dataType: 'SHORT_TEXT' })),
      apiService: { version: '1', invokerType: Number(query.id!.slice(-2)), invokerCode: 'repair' },
    },
  }),
} satisfies SiteAnswers
