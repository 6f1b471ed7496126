/*
 * Builds the components that can be dragged onto a page, as a flat list of titles with a factory
 * for each. Fields and containers come from tables that map a compName to its title, while the
 * sub-form and the button are written out.
 */
import type { PageComponent } from '@/contracts/lowCode'
import { newSubForm } from '../../sub-form-component/design/newSubForm'
import { newUid } from './copies'

const FIELDS: Record<string, string> = {
  input: '短文本',
  text_area: '长文本',
  number: '数字',
  radio: '单选',
  select: '下拉单选',
  checkbox: '多选',
  switch: '开关',
  datetime: '日期',
  timeselect: '时间',
  'quill-editor': '富文本',
  progress: '进度条',
}
const CONTAINERS: Record<string, string> = {
  layout: '布局',
  tabs: '标签页',
  'position-container': '定位容器',
  'top-docked-container': '顶部容器',
  'bottom-docked-container': '底部容器',
  'form-component': '表单',
  'card-list': '卡片列表',
}

export interface PaletteEntry {
  title: string
  /** Another one for each drag. */
  make: () => PageComponent
}

/** What the stand-in for the designer offers. */
export const palette: PaletteEntry[] = [
  ...Object.entries(FIELDS).map(([compName, title]) => ({
    title,
    // The uid and the nested objects are created inside the call. A new component is placed with
    // the uid it brings, so one shared object would give two drops the same uid.
    make: () => ({
      compName,
      type: 'form',
      title,
      compAttr: {
        uid: newUid(),
        operator: 'show',
        editType: 'edit',
        showLabel: true,
        label: title,
        ruleType: 'customDetail',
        customDetail: { defaultValue: '', required: 0, rules: [] },
      },
    }),
  })),
  ...Object.entries(CONTAINERS).map(([compName, title]) => ({
    title,
    // childList is a list of lists, and the one empty list in it is where the first drop goes. The
    // type "layout" also decides the clipboard, and with it the limit of 5 copies instead of 20.
    make: () => ({
      compName,
      type: 'layout',
      title,
      compAttr: { uid: newUid(), operator: 'show', typeVal: '1', childList: [[]] },
    }),
  })),
  {
    title: '子表单',
    make: () => ({
      compName: 'sub-form-component',
      type: 'form',
      title: '子表单',
      compAttr: newSubForm(newUid(), '子表单'),
    }),
  },
  {
    title: '按钮',
    make: () => ({
      compName: 'paas-button',
      type: 'base',
      title: '按钮',
      compAttr: { uid: newUid(), operator: 'show', editType: 'edit', text: '按钮', type: 'fashion', bindingEvents: [] },
    }),
  },
]
