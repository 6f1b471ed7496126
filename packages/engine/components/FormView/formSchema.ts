import { t } from '@/common/i18n/i18n'

export interface FormOption {
  value: string
  label: string
}
export interface FormRule {
  required?: boolean
  message?: string
  /** Is handed the settings and answers with a check: a text says what is wrong. */
  customValidator?: (
    settings: Readonly<FormSettings>,
  ) => (value: unknown) => string | undefined | Promise<string | undefined>
}

/** A field of a settings form. Its texts are message keys. */
export interface FormField {
  type: 'switch' | 'input' | 'radio' | 'custom' | 'grid'
  key?: string
  label?: string
  /** The setting that it edits. */
  model?: string
  /** Of a custom field: the component's name in the form's list. */
  componentName?: string
  options: {
    hidden?: boolean
    disabled?: boolean
    defaultValue?: unknown
    placeholder?: string
    openText?: string
    closeText?: string
    maxLength?: number
    width?: string
    options?: FormOption[]
    [name: string]: unknown
  }
  rules?: FormRule[]
  /** Of a grid; `span` out of 24. */
  columns?: { span: number; list: FormField[] }[]
}
export interface FormSchema {
  list?: FormField[]
  config?: { customStyle?: string; hideRequiredMark?: boolean; [field: string]: unknown }
}

/** A text of the settings: its entry in the dictionary, and how it reads in Chinese. */
export interface FieldText {
  i18nKey?: string
  zh_cn?: string
}
/** Below "d-<model>" stands only a key; it goes before the entry. */
export type FieldTexts = Record<string, FieldText | string | undefined>
export interface FormSettings {
  i18n?: FieldTexts
  [model: string]: unknown
}

const OPTION_TEXTS = ['placeholder', 'openText', 'closeText', 'checkedChildren', 'unCheckedChildren']
const inBraces = (text: string) => text.replace(/\{\{(.+?)\}\}/g, (_, key: string) => t(key.trim()))

/** A field as it is drawn: with texts for its keys. */
export function handleI18n(field: FormField): FormField {
  const { options, label, rules } = field
  const texts = OPTION_TEXTS.flatMap((name) => (typeof options[name] === 'string' ? [[name, t(options[name])]] : []))
  return {
    ...field,
    label: label && t(label),
    rules: rules?.map((rule) => ({ ...rule, message: rule.message && t(rule.message) })),
    options: {
      ...options,
      ...Object.fromEntries(texts),
      ...(typeof options.defaultValue === 'string' && { defaultValue: inBraces(options.defaultValue) }),
      ...(options.options && { options: options.options.map((option) => ({ ...option, label: t(option.label) })) }),
    },
  }
}

export const fieldsOf = (list: readonly FormField[]): FormField[] =>
  list.flatMap((field) => [field, ...(field.columns ?? []).flatMap((column) => fieldsOf(column.list))])

const hide = (field: FormField | undefined) => {
  if (field) field.options.hidden = true
}

/** Hides the columns of grids whose fields aren't wanted, with the captions in front of them. */
export function setDefaultFormItem(list: readonly FormField[], models: readonly string[]): void {
  for (const { type, columns = [] } of list) {
    if (type !== 'grid') continue
    columns.forEach(({ span, list: [first] }, at) => {
      if (first?.model && !models.includes(first.model)) {
        hide(first)
        for (let before = at - 1; before >= 0 && !columns[before]!.list[0]?.model; before--)
          hide(columns[before]!.list[0])
      } else if (first?.type === 'grid') {
        setDefaultFormItem([first], models)
        if (span < 24 && first.columns?.every((column) => column.list[0]?.options.hidden))
          hide(columns[at - 1]?.list[0])
      }
    })
  }
}
