import type { ConditionGroup, EventBinding, I18nText, PageAction } from '@/contracts/lowCode'
import type { ColumnSettings } from '../../core/view/columns'

export interface FunctionButton {
  /** "save", "up-step", "down-step", "close" or that of a further button. */
  key?: string
  id?: string
  code?: string
  name?: string
  nameI18n?: I18nText
  type?: string
  size?: string
  btnIcon?: string
  iconPosition?: string
  isShowInSubMenu?: boolean
  unfold?: boolean
  eventBindingConfigList?: EventBinding[]
  /** Asks first. */
  needEnsure?: boolean
  ensureText?: string
  ensureTextI18n?: I18nText
  authType?: number | string
  isShowByRule?: boolean
  rules?: ConditionGroup | null
  enableBuildinSaveMessage?: boolean
}

export interface FormStep {
  key: string
  label?: string
  labelI18n?: I18nText
  /** Of the fields that belong to it. */
  fieldCodes?: string[]
  functionList?: FunctionButton[]
  enableBuildinSaveMessage?: boolean
}

export interface FormSettings extends ColumnSettings {
  functionList?: FunctionButton[]
  enableStepMode?: boolean
  tabOptions?: FormStep[]
  currentTabKey?: string
  /** "view": nothing can be saved. */
  useScene?: string
  /** The form saves by itself, in the groups of actions that its buttons hold. */
  enableBuildinTableDataAction?: boolean
  dataObjectCode?: string
}

/** A group of actions or a single one, of which the form does the saving. */
export type FormAction = PageAction & { isFormBuildinCondition?: boolean; buildinActionType?: string }
