/*
 * Turns the settings and rules of a data object's field into the attributes that one kind of
 * component needs beside the common ones. A converter is looked up by component name and returns a
 * plain object, which the caller spreads last, so whatever it names wins over the component's
 * record and the common attributes. Settings and rules may arrive as JSON text, so they are read
 * through settingsIn and rulesIn. The small helpers for messages, counts and multiplicity also
 * serve the selection of objects, which has a converter elsewhere.
 */
import { readText } from '@/common/stored'
import type { FieldRule } from '@/contracts/lowCode'
import { settingsOf } from '../../values/display'
import type { ComponentRecord, DataField, Scene, ValueShape } from './dataField.types'
import { fullOperatorOptions } from './operatorOptions'
import {
  departmentApis,
  departmentFields,
  fileFields,
  personFields,
  pictureFields,
  richTextShape,
  shapeOf,
} from './shapes'

type Attributes = Record<string, unknown>
/** The settings that a field gives its component beside those that all share. */
export type Converter = (field: DataField, record: ComponentRecord, scene: Scene) => Attributes

const UNFILLED = '字段未填写'

/**
 * Text that can't be read counts as no rules, and so does a missing value.
 */
export const rulesIn = ({ rules }: DataField): FieldRule[] =>
  typeof rules === 'string' ? readText<FieldRule[]>(rules, []) : (rules ?? [])
export const settingsIn = (field: DataField): Attributes => settingsOf(field)

/** The message of a rule, and where its translation stands. */
export function messagesOf(field: DataField, types: Record<string, string>): Attributes {
  // Each name in types yields two attributes, even when the field has no such rule: the message
  // then is undefined, except for REQUIRED, which falls back to the fixed text. The first rule of
  // a type counts.
  const rules = rulesIn(field)
  return Object.fromEntries(
    Object.entries(types).flatMap(([name, type]) => {
      const rule = rules.find((one) => one.type === type)
      const message = rule?.message ?? (type === 'REQUIRED' ? UNFILLED : undefined)
      return [
        [name, message],
        [`${name}I18n`, { zhCn: message, i18nKey: rule?.messageI18n }],
      ]
    }),
  )
}
const REQUIRED = { REQUIRED_ERROR: 'REQUIRED' }
const FILES = {
  ...REQUIRED,
  MAX_FILE_NUM_LIMIT: 'MAX_FILE_NUM_LIMIT',
  FILE_TYPE_ERROR: 'FILE_TYPE_ERROR',
  MAX_FILE_SIZE_LIMIT: 'MAX_FILE_SIZE_LIMIT',
}

const richText: Converter = (field) => {
  // Without the rule nothing is returned, so the default count above it in the spread stands:
  // textCount stays 200 until a MAX_LENGTH of, say, '500' makes it 500. A minimum has no default
  // and is then absent.
  const limit = (type: string, count: string, name: string): Attributes => {
    const rule = rulesIn(field).find((one) => one.type === type)
    if (!rule) return {}
    const message = { [`${name}_ERROR`]: rule.message, [`${name}_ERRORI18n`]: { i18nKey: '', zhCn: rule.message } }
    return { [count]: Number(rule.value), ...message }
  }
  return {
    definedSaaSData: richTextShape,
    apis: [],
    operatorOptions: fullOperatorOptions,
    typeOfValue: 'none',
    textCount: 200,
    maxTextCount: 20_000,
    value: { text: '', html: '' },
    editorHeight: 120,
    fieldValue: '字段无默认值',
    contentStyle: { colorValue: '#FFFFFF00', padding: { bottom: 0, left: 0, right: 0, top: 0 }, radius: 0 },
    ...messagesOf(field, REQUIRED),
    ...limit('MAX_LENGTH', 'textCount', 'MAX'),
    ...limit('MIN_LENGTH', 'textCountMin', 'MIN'),
  }
}

/** Formats that phones and browsers can't show. */
const UNSHOWN: Record<string, string[]> = { pic: ['PJG', 'PJP', 'PJPEG', 'JFIF'], audioVideo: ['M4V'] }
const uploadFile: Converter = (field, { compAttr }) => {
  // With fileNum and template taken out, whatever settings remain are treated as groups of
  // formats, and a group that has no fileFormat passes through as it is.
  const { fileNum, template: _template, ...groups } = settingsIn(field)
  const fileFormat = Object.fromEntries(
    Object.entries(groups).map(([name, group]) => {
      const { fileFormat: formats } = (group ?? {}) as { fileFormat?: string[] }
      if (!UNSHOWN[name] || !formats) return [name, group]
      // A new group is built instead of changing the field's own settings: pic with JPG, PJPEG and
      // JFIF keeps JPG alone.
      return [name, { ...(group as object), fileFormat: formats.filter((format) => !UNSHOWN[name]!.includes(format)) }]
    }),
  )
  return {
    definedSaaSData: shapeOf('文件', fileFields, true),
    apis: (compAttr as Attributes).apis ?? [],
    operatorOptions: fullOperatorOptions,
    showCreateTime: false,
    fileNum,
    fileFormat,
    ...messagesOf(field, FILES),
  }
}

const CLOUD = ['/system/file-cloud/', '/tools-center/file-cloud/', '/paas-mgr/file-cloud/']
const uploadImage: Converter = (field) => {
  const { picNum, picSize, picFormat } = settingsIn(field) as {
    picNum?: number
    picSize?: number
    picFormat?: string[]
  }
  // A missing picNum becomes NaN, which isn't above 1, so the field then takes one picture. The
  // same flag decides the declared value and type, so the two agree.
  const isSeveral = Number(picNum) > 1
  return {
    definedSaaSData: shapeOf('图片', pictureFields, isSeveral),
    apis: [
      ...['check-file-key', 'preview'].map((name) => CLOUD[0] + name),
      `${CLOUD[1]}upload`,
      ...['check-file-key', 'upload', 'preview'].map((name) => CLOUD[2] + name),
    ].map((uri) => ({ uri, method: 'POST', operatorType: 1 })),
    operatorOptions: fullOperatorOptions,
    typeOfValue: 'field',
    uploadImg: {},
    fieldImg: {},
    openCropper: false,
    cropperRadioType: 'fixed',
    cropperRadio: '1:1',
    fixedCropperRadio: '1:1',
    customCropperRadio: '1:1',
    fileSize: picSize,
    ext: (picFormat ?? []).map((format) => format.toLowerCase()),
    fileNum: picNum,
    type: Number(isSeveral),
    ...messagesOf(field, FILES),
  }
}

export const isSeveralIn = (field: DataField) => settingsIn(field).associatedType === 'ONE_TO_MANY'
/** How many can be chosen, and how many are shown. */
export const countsOf = (isSeveral: boolean) => ({ maxCount: isSeveral ? 10 : 500, limitCount: isSeveral ? 10 : 1 })

/**
 * Builds the converter for people or departments. The event is the one the component must listen
 * to, and disabled is the name of an attribute, since each component calls it differently. Where
 * ownApis are given they replace those of the component's record.
 */
const selector =
  (name: string, fields: ValueShape[], event: string, disabled: string, ownApis?: object[]): Converter =>
  (field, { compAttr, customizedJson }) => {
    const isSeveral = isSeveralIn(field)
    const { apis = [], events = [] } = compAttr as { apis?: object[]; events?: string[] }
    // The record may declare further parts of a value in its customized settings; they are added
    // behind the standard ones, so that paths can reach them too.
    const own = typeof customizedJson === 'string' ? readText<object>(customizedJson, {}) : customizedJson
    const more = (own as { extendDefinedSaaSData?: ValueShape[] } | undefined)?.extendDefinedSaaSData ?? []
    return {
      definedSaaSData: shapeOf(name, [...fields, ...more], isSeveral),
      apis: ownApis ?? apis,
      operatorOptions: fullOperatorOptions,
      associatedType: settingsIn(field).associatedType,
      type: Number(isSeveral),
      ...countsOf(isSeveral),
      isAuth: 1,
      rootOrganization: [],
      [disabled]: 0,
      showDefault: false,
      events: events.includes(event) ? events : [...events, event],
      ...messagesOf(field, REQUIRED),
    }
  }

/** What takes its settings from the rules and the field alone. */
export const plain: Converter = () => ({})

/**
 * Keyed by compName. The converter for 'object-selection' is added where these are used: it
 * imports helpers from here, and naming it here would make the two modules import each other.
 */
export const converters: Record<string, Converter> = {
  'quill-editor': richText,
  uploadfile: uploadFile,
  uploadimg: uploadImage,
  personnel: selector('人员', personFields, 'personnelRequestCallback', 'showDisabledPersonnel'),
  apartment: selector('部门', departmentFields, 'apartmentRequestCallback', 'showDisabledApartment', departmentApis),
}
