import type { CompAttr, FieldRule, I18nText } from '@/contracts/lowCode'

/** A field of a data object; settings and rules may be JSON texts. */
export interface DataField {
  id?: string
  objectId?: string
  code: string
  label?: string
  labelI18n?: I18nText
  dataType: string
  attrVals?: string | Record<string, unknown>
  rules?: string | FieldRule[]
  [setting: string]: unknown
}
export interface DataObject {
  id: string
  code: string
  label?: string
  fields?: DataField[]
}

/** What a value consists of, as paths reach it. */
export interface ValueShape {
  label?: string
  code: string
  dataType?: string
  attrVals?: unknown
  children?: ValueShape[]
}

/** A kind of component as the platform lists it; settings may be JSON texts. */
export interface ComponentRecord {
  compName: string
  type?: string
  compAttr: CompAttr | string
  customizedJson?: string | { extendDefinedSaaSData?: ValueShape[] }
  [setting: string]: unknown
}

/** The form that takes the fields, and the data objects that selections may name. */
export interface Scene {
  scene?: string
  dataObjects?: DataObject[]
  [setting: string]: unknown
}
