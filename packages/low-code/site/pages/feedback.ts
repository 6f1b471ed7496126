/*
 * Describes a whole page as one literal, without the shared builders, so the full shape of page,
 * parameters and components can be seen in one place. The components know each other by uid alone.
 * A click on the button posts the name typed into fld00001 together with the page parameter p1,
 * then writes data.tip from the answer into txt00001, where the question stood before. Each call
 * returns a new object, so a caller may change its copy without touching the next one.
 */
import type { SamplePage } from '../lowCode.site'

/** The smallest whole page: a text, a field, and a button that saves. */
const feedback: SamplePage = () => ({
  id: '1900000000000000001',
  appId: '1800000000000000001',
  companyId: '1',
  appCode: 'demo',
  layout: '{"default":{}}',
  CurrentApps: { appId: '1800000000000000001', companyId: '1', belongType: 1 },
  AppInfor: {
    default: {
      title: '意见反馈 | Feedback',
      paramList: [{ id: 'p1', name: 'formId', dataType: 'SHORT_TEXT', defaultValue: '' }],
      variableConfig: [],
      cacheList: [],
      pullRefresh: { openAutoRefresh: false },
    },
    styleConfig: {},
  },
  pageEvents: [],
  pageActions: '',
  PageInfor: [
    {
      compName: 'input',
      type: 'form',
      compAttr: {
        uid: 'txt00001',
        operator: 'showText',
        editType: 'showText',
        showLabel: false,
        ruleType: 'customDetail',
        customDetail: { defaultValue: '请留下您的称呼 | What may we call you?', required: 0, rules: [] },
      },
    },
    {
      compName: 'input',
      type: 'form',
      compAttr: {
        uid: 'fld00001',
        operator: 'show',
        editType: 'edit',
        showLabel: true,
        label: '称呼 | Name',
        layoutMode: 'horizinal',
        ruleType: 'customDetail',
        customDetail: {
          defaultValue: '',
          required: 1,
          rules: [{ type: 'REQUIRED', value: 1, message: '请填写称呼 | Please give a name' }],
        },
      },
    },
    {
      compName: 'paas-button',
      type: 'base',
      compAttr: {
        uid: 'btn00001',
        operator: 'show',
        editType: 'edit',
        text: '保存 | Save',
        type: 'fashion',
        bindingEvents: [
          {
            eventType: 'click',
            eventName: '点击事件',
            actions: [
              { type: 'setSystemAction', subType: 'validate', params: {} },
              {
                type: 'setInterface',
                isShowLoading: true,
                interfaceInfo: { id: '501', type: 3, reqUri: '/demo/feedback', reqMethod: 'POST' },
                inputParams: {
                  body: [
                    { id: '1', code: 'name', dataType: 'SHORT_TEXT', assignType: 2, rightValue: [2, 'fld00001'] },
                    { id: '2', code: 'formId', dataType: 'SHORT_TEXT', assignType: 2, rightValue: [1, 'p1'] },
                  ],
                },
                outputParams: [
                  { code: [2, 'txt00001'], dataType: 'SHORT_TEXT', assignType: 2, rightValue: ['data', 'tip'] },
                ],
                returnActions: {
                  success: [{ type: 'warningTip', params: { type: 'success', content: '已保存 | Saved' } }],
                  fail: [],
                },
              },
            ],
          },
        ],
      },
    },
  ],
})
/**
 * The click runs a list of actions, and validate stands before setInterface so that the required
 * name is checked ahead of the request. In the body, [2, 'fld00001'] repeats the uid of the field,
 * while [1, 'p1'] repeats the id from paramList and not its name, formId. Change either in one
 * place and the other must follow.
 */
export default feedback
