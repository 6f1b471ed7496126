/** How the platform's design tools call the kinds and formats of fields. */
export const DATA_TYPES = {
  SHORT_TEXT: '短文本',
  LONG_TEXT: '长文本',
  RICH_TEXT: '富文本',
  LOGICAL: '逻辑',
  DATE: '日期',
  INTEGER: '整数',
  DECIMAL: '小数',
  TIME: '时间',
  FILE: '文件',
  PICTURE: '图片',
  RADIO: '单选',
  CHECK: '多选',
  ASSOCIATION: '关联关系',
  COMPLEX_ASSOCIATION: '复合关联',
  REFERENCE: '引用字段',
  STATISTICS: '统计字段',
  MASTER_DETAILS: '主子明细',
}
/**
 * The same labels as INTEGER and DECIMAL in DATA_TYPES, but under other keys, so a key of one
 * table finds nothing in the other.
 */
export const NUMBER_KINDS = { INTEGRAL_NUMBER: '整数', DECIMAL_NUMBER: '小数' }
/** Of a schema's types. */
export const SCHEMA_TYPES = {
  object: 'OBJECT',
  array: 'ARRAY',
  integer: 'INTEGER',
  number: 'DECIMAL',
  string: 'SHORT_TEXT',
  boolean: 'LOGICAL',
}
/**
 * DATE_FORMAT is the fullest, down to the second; each later entry drops one more part from the
 * end.
 */
export const DATE_FORMATS = {
  DATE_FORMAT: '年-月-日 时:分:秒',
  YEAR_MONTH_DAY_HOUR_MINUTE: '年-月-日 时:分',
  YEAR_MONTH_DAY: '年-月-日',
  YEAR_MONTH: '年-月',
  YEAR: '年',
}
export const TIME_FORMATS = { HOUR_MINUTE: '时:分', HOUR_MINUTE_SECOND: '时:分:秒' }
export const OPTION_DISPLAYS = { DROP_DOWN: '下拉', TILE: '平铺' }
export const FILE_SOURCES = { CUSTOM: '自定义', COURSEWARE: '课件', ENCLOSURE: '附件' }
export const ASSOCIATION_TARGETS = { CUSTOM: '自定义', MEMBER: '人员', ORG: '部门' }
export const RELATIONS = { ONE_TO_ONE: '一对一', ONE_TO_MANY: '一对多' }
export const DATE_DEFAULTS = { ONE_TO_ONE: '无', ONE_TO_MANY: '实时日期' }

/**
 * One limit of a field. `type` names the check, `message` is the text for a value that fails it.
 */
export interface FieldRule {
  type: string
  /**
   * Text for every kind of limit: a number as '500', a flag as 'true'. File types stand as a JSON
   * array for FILE and joined by commas for PICTURE, so a reader has to know the field's type
   * before parsing.
   */
  value: string
  message: string
  /** Of numbers. */
  keyName?: string
  /**
   * Tells the upper bound from the lower one. `span` sets it together with `keyName`; rules made
   * by `rule` alone have neither.
   */
  key?: 'max' | 'min'
}
const rule = (type: string, value: string, message: string): FieldRule => ({ type, value, message })
/**
 * Makes a pair of bounds, the upper one first. Each tuple is spread into `rule` as value and
 * message: '99999999.00' and '0.00' for DECIMAL give a MAX_VALUE rule with key 'max', then a
 * MIN_VALUE rule with key 'min', both carrying the same `keyName`.
 */
const span = (keyName: string, max: [value: string, message: string], min: [value: string, message: string]) => [
  { ...rule('MAX_VALUE', ...max), keyName, key: 'max' as const },
  { ...rule('MIN_VALUE', ...min), keyName, key: 'min' as const },
]
/**
 * Split at the commas for the FILE rule, so a space after a comma would become part of a type's
 * name.
 */
const FILE_TYPES =
  'ZIP,RAR,XLS,XLSX,DOC,DOCX,PPT,PPTX,PDF,TXT,TEXT,EPUB,JPG,JPEG,PNG,MP3,MP4,MPG,MPEG,MPE,AVI,RM,3GP,RMVB,WMV,MOV,MKV,H5,SCORM1.2,M4V,FLV'
/**
 * The range of a signed 64-bit integer, kept as text: as a number the upper bound would round to
 * 9223372036854775808.
 */
const [LARGEST, SMALLEST] = ['9223372036854775807', '-9223372036854775808']

/** What a new field is held to; the messages are stored as they stand, whatever the values become. */
export const DEFAULT_FIELD_RULES: Record<string, FieldRule[]> = {
  SHORT_TEXT: [
    rule('MAX_LENGTH', '500', '短文本长度需小于等于100个字符'),
    rule('MIN_LENGTH', '0', '短文本长度需大于等于1个字符'),
  ],
  LONG_TEXT: [
    rule('MAX_LENGTH', '500', '长文本长度需小于等于2000个字符'),
    rule('MIN_LENGTH', '0', '长文本长度需大于等于1个字符'),
  ],
  DATE: [rule('REQUIRED', 'true', '字段未填写')],
  TIME: [rule('REQUIRED', 'true', '字段未填写')],
  FILE: [
    rule('MAX_FILE_NUM_LIMIT', '10', '上传文件超出数量限制'),
    rule('FILE_TYPE_ERROR', JSON.stringify(FILE_TYPES.split(',')), '不支持该类型文件'),
    rule('MAX_FILE_SIZE_LIMIT', '10', '上传文件超出大小'),
  ],
  PICTURE: [
    rule('MAX_FILE_NUM_LIMIT', '1', '上传图片超出数量限制'),
    rule('FILE_TYPE_ERROR', 'BMP,JPG,JPEG,PNG,GIF', '不支持该类型图片'),
    rule('MAX_FILE_SIZE_LIMIT', '2', '上传图片超出大小'),
  ],
  CHECK: [rule('MIN_CHOOSE', '0', '选项最少要选择1项'), rule('MAX_CHOOSE', '3', '选项最多可选择3项')],
  INTEGER: span('整数', [LARGEST, LARGEST], [SMALLEST, `整数需大于等于${SMALLEST}`]),
  LONG: span('整数', [LARGEST, `整数值需小于等于${LARGEST}`], [SMALLEST, `整数值需大于等于${SMALLEST}`]),
  DECIMAL: span('小数', ['99999999.00', '小数值需小于等于'], ['0.00', '小数值需大于等于']),
  RICH_TEXT: [],
  RADIO: [],
  LOGICAL: [],
  ARRAY: [],
  OBJECT: [],
  OBJECT_TREE: [],
}
