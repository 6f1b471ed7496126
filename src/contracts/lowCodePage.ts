/* What a stored low-code page consists of, and what its components and services hand one another. */

/** A text that its author wrote in Chinese, with the key of its translations. */
export interface I18nText {
  zhCn?: string
  i18nKey?: string
  isI18n?: boolean
}

/** Where a value stands: the kind of place, an id, then keys. [2, 'fld00001'] is the value of a component. */
export type ValuePath = readonly (number | string)[]

export type DataType =
  | 'SHORT_TEXT'
  | 'LONG_TEXT'
  | 'RICH_TEXT'
  | 'INTEGER'
  | 'DECIMAL'
  | 'LOGICAL'
  | 'DATE'
  | 'TIME'
  | 'FILE'
  | 'PICTURE'
  | 'RADIO'
  | 'CHECK'
  | 'OBJECT'
  | 'ARRAY'
  | 'REFERENCE'
  | 'STATISTICS'
  | 'AUTO_NUMBER'
  | 'ASSOCIATION'
  | 'MASTER_DETAILS'
  | 'COMPLEX_ASSOCIATION'

/** A parameter, variable or cache entry of a page. */
export interface PageVariable {
  id: string
  name: string
  dataType?: DataType | string
  value?: unknown
  defaultValue?: unknown
  /** Of a cache entry: the storage that holds it under its name. */
  type?: 'Storage' | 'session' | 'cookie' | (string & {})
}
export interface VarMap {
  paramList: PageVariable[]
  variableConfig: PageVariable[]
  cacheList: PageVariable[]
}
export interface SystemVariable {
  id: string
  name: string
  dataType: string
  value?: unknown
  defaultValue?: unknown
}

/** A condition on one value; `rightType` 2 compares with a value path, 3 with a formula. */
export interface Condition {
  id?: string
  dataOperator?: string
  operator?: string
  leftField?: ValuePath
  leftFieldAttr?: { dataType?: string; [field: string]: unknown }
  rightType?: number
  rightValue?: unknown
  rightFieldPath?: ValuePath | Formula
}
export interface ConditionGroup {
  id?: string
  /** "and" without it. */
  operator?: string
  items?: (ConditionGroup | Condition)[]
}

export interface Formula {
  formula?: string
  refrenceVars?: { dataName: string; dataType?: string; code: ValuePath }[]
  calculateMode?: string
}

/** One parameter of an interface, of a page to open, or of an assignment, whose `code` is then the path that is written. */
export interface ParamConfigItem {
  id?: string
  code?: string | ValuePath
  value?: unknown
  name?: string
  dataType?: DataType | string
  /** 1 fixed, 2 value path, 3 empty value, 4 list from a list, 5 and 6 put before the old list, 7 replaces in it. */
  assignType?: number | null
  rightValue?: unknown
  children?: ParamConfigItem[]
  currentCompUid?: string
  systemFill?: boolean
  defaultValue?: unknown
  attrVals?: string | Record<string, unknown>
  assignRules?: ConditionGroup
  parentId?: string | number
  valueType?: unknown
  isMerge?: boolean
}
/** An assignment of a list, or several behind a condition. */
export interface Assignment extends ParamConfigItem {
  conditionGroup?: ConditionGroup
  paramMaps?: ParamConfigItem[]
}
export interface ParamsConfig {
  params?: ParamConfigItem[]
  query?: ParamConfigItem[]
  body?: ParamConfigItem[]
  header?: ParamConfigItem[]
}

/** A service as the platform defines it; the lists may still be JSON texts. */
export interface ApiInfo {
  id?: string
  code?: string
  reqUri: string
  reqMethod?: string
  reqBodyType?: string
  /** 1 and 2: the path is used as it is written. */
  type?: number
  clientType?: number
  version?: string
  appCode?: string
  objectCode?: string
  postData?: object
  reqParams?: ParamConfigItem[] | string
  reqQuery?: ParamConfigItem[] | string
  reqBody?: ParamConfigItem[] | string
  reqHeader?: ParamConfigItem[] | string
  resBody?: ParamConfigItem[] | string
  [field: string]: unknown
}

/** What the services of the platform answer; `code` 0 is success. */
export interface PaasReply<T = unknown> {
  code?: number | string
  data?: T
  message?: string
  messageI18n?: string
  errorCode?: number | string
  [field: string]: unknown
}

export interface PageAction {
  type?: string
  subType?: string
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each type of action has parameters of its own
  params?: any
  actions?: PageAction[]
  conditionGroup?: ConditionGroup
  isShowLoading?: boolean
  returnActions?: { success?: PageAction[]; fail?: PageAction[] }
  /** A form's own step, such as its save; what it answers chooses between the `returnActions`. */
  isBuildinAction?: boolean
  buildinAction?: (action: PageAction, payload: ActionPayload | undefined, extraData: EventExtraData) => unknown
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- as above: older pages hold them beside `params`
  [field: string]: any
}
export interface EventBinding {
  eventType: string
  eventName?: string
  actions?: PageAction[]
}
/** A component's events; older pages hold it as JSON text. */
export type ActionModel = { actionData?: EventBinding[] } | string

/** The answer that a list of actions works on. */
export interface ActionPayload {
  interfaceResponse?: unknown
}

/** The item of a list that a component stands in. */
export interface BelongInfo {
  /** Of the list. */
  uid: string
  index: number
  /** For each item, what its components show: uid → operator. */
  operators?: Record<string, string>[]
  fatherBelongInfo?: BelongInfo | null
}
export interface LayoutInfo {
  belongto?: string
  parentUid?: string
  stageIndex?: number
}
/** A component that the company has made from others. */
export interface CustomPlace {
  /** What is bound to its events where it stands. */
  model?: ActionModel
  script?: string
  /** Another such component may hold it. */
  around?: CustomPlace
}
export interface EventExtraData {
  /** A field tells what its stored record holds: values of that record stay as they are. */
  keepsStored?: boolean
  /** The field has changed again since. */
  isOvertaken?: () => boolean
  /** Nothing stands in the field any more. */
  isEmptied?: boolean
  triggerInfo?: { id?: string; type?: string; label?: string }
  /** The item, card or record that the event came from. */
  partVariable?: unknown
  eventParams?: Record<string, unknown>
  interfaceResponse?: unknown
  layoutInfo?: LayoutInfo
  belongInfo?: BelongInfo | null
  jumpData?: Record<string, unknown>
  compName?: string
  isProcess?: boolean
  /** The company's own component around the trigger. */
  custom?: CustomPlace
}
export interface EventCallbacks {
  /** The list ran to its end; also where there was none. */
  executeActionsFinished?: () => unknown
  currentObjchanged?: (value?: unknown, key?: string) => void
  // Told as well; nobody listens for them yet.
  executeStartCallback?: () => void
  /** In every outcome. */
  finallyCallback?: () => void
  /** The list was stopped. */
  failedAction?: () => void
  buttonLoading?: (count: number | boolean) => void
  onValidateFail?: () => void
}

/** What every component's settings may hold; each kind adds its own. */
export interface CompAttr {
  uid: string
  ref?: string
  /** show, hide, edit, disabled, showText, dynamicShow or dynamicHide. */
  operator?: string
  editType?: string
  dynamicShowRules?: ConditionGroup
  dynamicHideRules?: ConditionGroup
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- made by the style panels of the designer
  styleConfig?: any
  isFixed?: string
  isAbsolute?: string
  label?: string
  labelI18n?: I18nText
  showLabel?: boolean
  childList?: PageComponent[][]
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each kind of component has settings of its own
  [setting: string]: any
}
export interface PageComponent<Attr extends object = object> {
  compName: string
  type?: 'form' | 'layout' | 'base' | 'business' | (string & {})
  /** 1: a component that the company has made itself. */
  sourceType?: number
  /** "2x4": a widget of the homes, by its `name`. */
  density?: string
  name?: string
  compAttr: CompAttr & Attr
  actionModel?: ActionModel
  boxOptions?: Record<string, string>
  [field: string]: unknown
}

export interface FieldRule {
  type: string
  value?: unknown
  message?: string
  messageI18n?: string | I18nText
}
/** A field's own judgement of its value. */
export interface ValidationResult {
  success: boolean
  message?: string
  messageI18n?: I18nText
  uid?: string
  x?: number
  y?: number
  /** Where the field stands: the uppermost one that fails is scrolled into view. */
  top?: number
  left?: number
  /** "modal": it can't show its fault itself; "told": a form has told of those inside. */
  type?: 'default' | 'modal' | 'told'
}
export interface SaasValidator {
  uid: string
  /** `uids`: of what stands inside, only these are meant. */
  validator: (uids?: string[]) => ValidationResult | Promise<ValidationResult>
}

export interface PageSettings {
  title?: string
  titleI18n?: I18nText
  paramList?: PageVariable[]
  variableConfig?: PageVariable[]
  cacheList?: PageVariable[]
  pullRefresh?: { event?: EventBinding; openAutoRefresh?: boolean; enable?: boolean }
}
/** By page key; "default" is the page itself. */
export interface AppInfor {
  default?: PageSettings
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- as a component's style
  styleConfig?: any
  [pageKey: string]: PageSettings | undefined
}

/** Error messages by code. */
export type ErrorCodeTable = Record<string, I18nText>

/** A page's logic: actions with inputs of their own. */
export interface LogicMap {
  id: string
  bindingInfo?: EventBinding[]
  /** Its inputs by name. */
  values?: Record<string, unknown>
  value?: unknown
  defaultValue?: unknown
}
export interface ProcessFunc {
  id: string
  bindingInfo?: EventBinding[]
}

/** A page as it is stored. What is missing takes its first value. */
export interface StoredPage {
  id?: string
  appId?: string
  companyId?: string
  appCode?: string
  /** JSON text, by page key. */
  layout?: string
  CurrentApps?: { appId?: string; companyId?: string; belongType?: number }
  AppInfor?: AppInfor
  PageInfor?: PageComponent[]
  VarMap?: Partial<VarMap>
  pageEvents?: EventBinding[]
  processFuncs?: ProcessFunc[]
  returnParams?: Assignment[]
  logicMaps?: LogicMap[]
  pageActions?: string
  defaultActions?: string
  permissionsInfo?: Record<string, (number | string)[]>
  compConfigData?: unknown[]
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- as a component's style
  Global?: any
  [field: string]: unknown
}
