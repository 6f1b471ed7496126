/** How a component may stand on a page, as the designer offers it. */
export const fullOperatorOptions = [
  { label: '显示', code: 'show' },
  { label: '隐藏', code: 'hide' },
  { label: '可编辑', code: 'edit' },
  { label: '不可编辑', code: 'disabled' },
  { label: '纯展示', code: 'showText' },
]
export const operatorOptions = fullOperatorOptions.filter(({ code }) => code !== 'showText')
