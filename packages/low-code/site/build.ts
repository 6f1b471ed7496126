/*
 * Builds components and whole pages in the form in which they are stored, so that a caller gives
 * only what differs. `text` and `recordPage` are put together from `field` and `page`. Where
 * `button`, `field` and `page` take further settings, these are spread last and replace a default
 * as a whole: a `customDetail` must bring its own `rules`, and an `AppInfor` passed to `page`
 * would drop the title and the parameters.
 */
import type { CompAttr, EventBinding, PageAction, PageComponent, StoredPage } from '@/contracts/lowCode'

/* Short forms for what the designer writes into every page. */

const click = (actions: PageAction[]): EventBinding[] => [{ eventType: 'click', eventName: '点击事件', actions }]

/**
 * `attr` reaches only `compAttr`, so the outer `type` stays `base` while the inner one can be
 * replaced. `bindingEvents` in `attr` would push out the given `actions`.
 */
export const button = (uid: string, text: string, actions: PageAction[], attr: object = {}): PageComponent => ({
  compName: 'paas-button',
  type: 'base',
  compAttr: { uid, operator: 'show', editType: 'edit', text, type: 'fashion', bindingEvents: click(actions), ...attr },
})

/** A component that follows rules of its own (`customDetail`). */
export const field = (compName: string, uid: string, label: string, attr: Partial<CompAttr> = {}): PageComponent => ({
  compName,
  type: 'form',
  compAttr: {
    uid,
    operator: 'show',
    editType: 'edit',
    showLabel: true,
    label,
    layoutMode: 'horizinal',
    ruleType: 'customDetail',
    customDetail: { defaultValue: '', required: 0, rules: [] },
    ...attr,
  },
})

/** Text that is only read; actions may set it. */
export const text = (uid: string, defaultValue: string): PageComponent =>
  field('input', uid, '', {
    operator: 'showText',
    editType: 'showText',
    showLabel: false,
    customDetail: { defaultValue, required: 0, rules: [] },
  })

/** A page with parameters by name. */
export const page = (
  id: string,
  title: string,
  PageInfor: PageComponent[],
  { params = [], ...more }: Partial<StoredPage> & { params?: string[] } = {},
): StoredPage & { id: string } => ({
  id,
  appId: '1800000000000000001',
  companyId: '1',
  appCode: 'demo',
  layout: '{"default":{}}',
  CurrentApps: { appId: '1800000000000000001', companyId: '1', belongType: 1 },
  AppInfor: {
    default: {
      title,
      paramList: params.map((name) => ({ id: name, name, dataType: 'SHORT_TEXT', defaultValue: '' })),
      variableConfig: [],
      cacheList: [],
    },
    styleConfig: {},
  },
  PageInfor,
  ...more,
})

/** A page that shows one record; the service gives its fields by the uids of `labels`. */
export const recordPage = (
  id: string,
  title: string,
  kind: string,
  labels: Record<string, string>,
): StoredPage & { id: string } => {
  // One list serves both as the page's parameters and as the query of its request, where `[1,
  // code]` refers to them by name; so no query entry lacks its parameter.
  const params = ['formId', 'taskInstId']
  // With kind `order` and labels `{ name0001: 'Name' }`, the page has one read-only input
  // `name0001`, asks `/demo/records/order` when it is created and puts `data.name0001` of the
  // answer into that input. The inputs stand in the order of the keys, except that keys which are
  // whole numbers, such as `7`, come first.
  return page(
    id,
    title,
    Object.entries(labels).map(([uid, label]) => field('input', uid, label, { editType: 'showText' })),
    {
      params,
      pageEvents: [
        {
          eventType: 'created',
          actions: [
            {
              type: 'setInterface',
              interfaceInfo: { reqUri: `/demo/records/${kind}`, reqMethod: 'GET', type: 3 },
              inputParams: {
                query: params.map((code) => ({ code, dataType: 'SHORT_TEXT', assignType: 2, rightValue: [1, code] })),
              },
              outputParams: Object.keys(labels).map((uid) => ({
                code: [2, uid],
                dataType: 'SHORT_TEXT',
                assignType: 2,
                rightValue: ['data', uid],
              })),
            },
          ],
        },
      ],
    },
  )
}
