import type { ApiInfo, PageAction, PageComponent, ParamConfigItem } from '@/contracts/lowCode'
import { field } from './build'

/* Short forms for what the designer writes into lists. */

/** "price[]" takes a list. */
const body = (...codes: string[]): ParamConfigItem[] =>
  codes.map((code) => ({ code: code.replace('[]', ''), dataType: code.endsWith('[]') ? 'ARRAY' : 'SHORT_TEXT' }))
/** The list interface of a data object, which takes these values. */
export const listApi = (object: string, ...codes: string[]): ApiInfo => ({
  reqUri: `/demo/${object}/list`,
  reqMethod: 'POST',
  type: 3,
  reqBody: JSON.stringify(body('current', 'size', ...codes)),
  reqParams: '[]',
})
/** "1", "2" … for texts in both languages. */
export const choices = (labels: string[]) => labels.map((label, at) => ({ code: String(at + 1), label }))

/** A text in a card that shows a field of the record. */
export const shown = (uid: string, label = '', attr: object = {}): PageComponent => ({
  ...field('input', uid, label, { operator: 'showText', editType: 'showText', showLabel: Boolean(label), ...attr }),
  type: 'base',
})

/** Sends the record of the card to a service, then loads the list again. */
export const sendRecord = (path: string, list: string, said: string): PageAction => ({
  type: 'setInterface',
  interfaceInfo: { reqUri: path, reqMethod: 'POST', type: 3 },
  inputParams: { body: [{ code: 'id', dataType: 'SHORT_TEXT', assignType: 2, rightValue: [5, 'id'] }] },
  returnActions: {
    success: [
      { type: 'warningTip', params: { content: said } },
      { type: 'setView', target: list, value: 'refresh' },
    ],
  },
})
