/*
 * Makes the settings of a new sub-form: an editable table without columns that takes ten rows. The
 * label gets four random digits, with 42 written as `0042`; two sub-forms may draw the same ones,
 * so only `uid` can tell them apart. The operator options are turned by two places: a, b, c, d
 * becomes c, d, a, b.
 */
import type { CompAttr } from '@/contracts/lowCode'
import { getDefaultStyleConfig } from '../../../core/design/defaultStyle'
import { fullOperatorOptions } from '../../../core/field/dataObject/operatorOptions'

/**
 * Gives a new object each time, so changing one text leaves the others alone.
 */
const text = (zhCn: string) => ({ zhCn, i18nKey: '' })

/** What a new sub-form begins with; `label` is the name of its kind. */
export const newSubForm = (uid: string, label: string, useScene = 'create'): CompAttr => ({
  uid,
  labelI18n: text(label + String(Math.floor(Math.random() * 10_000)).padStart(4, '0')),
  showLabel: true,
  layoutMode: 'vertical',
  titleWidth: 100,
  titleAlign: 'left',
  editType: 'edit',
  operator: 'show',
  operatorOptions: [...fullOperatorOptions.slice(2), ...fullOperatorOptions.slice(0, 2)],
  dynamicShowRules: {},
  dynamicHideRules: {},
  placeholderI18n: text('请选择'),
  placeholderTextI18n: text('暂无数据'),
  renderMode: 'table',
  showFields: [],
  canUseFields: [],
  statisticList: [],
  subPageConfig: { targetPage: {}, fields: [] },
  required: 0,
  conditions: {},
  requiredMsgI18n: text('必填项'),
  maxCount: 10,
  maxCountMsgI18n: text('超出数量限制'),
  fieldCode: '',
  useScene,
  actionSwitch: 0,
  apis: [],
  definedSaaSData: [],
  styleConfig: {
    ...getDefaultStyleConfig({ compName: 'sub-form-component' }),
    font: undefined,
    labelPosition: 'up-down',
    childComponentStyle: 'admin',
  },
})
