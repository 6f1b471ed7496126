/*
 * Builds the attributes of a component that lets a member choose records, either of a data object
 * or of an outside service. The converter at the end picks the branch by template; both branches
 * start from the common attributes, add the settings of the modal table, and then let helpers
 * write into the same object. Those exported helpers change the attributes they are given and
 * return nothing, so they can also be applied to attributes that already exist.
 */
import type { CompAttr } from '@/contracts/lowCode'
import { copy } from '../../values/copy'
import { countsOf, isSeveralIn, messagesOf, settingsIn, type Converter } from './converters'
import type { DataField, DataObject, ValueShape } from './dataField.types'
import { operatorOptions } from './operatorOptions'
import { recordApis, shapeOf } from './shapes'

const UNFILLED = '字段未填写'
/**
 * In a chosen record these types are declared as short text.
 */
const SHORT = ['FILE', 'PICTURE', 'ASSOCIATION']
/**
 * Keeps settings and rules of a field out of the declared shape.
 */
const plainShape = ({ label, code, dataType }: DataField): ValueShape => ({ label, code, dataType })
const idField: DataField = { label: '主键', code: 'id', dataType: 'SHORT_TEXT' }

/** Declares the chosen record, or the list of them, with the fields that it has. */
export function setObjectValueShape(attributes: Partial<CompAttr>, fields: DataField[], isSeveral: boolean): void {
  // Fields are mapped to new objects, so the data object's own list keeps its types. Only
  // definedSaaSData of the attributes is replaced.
  const children = fields.map((field) => ({
    ...plainShape(field),
    dataType: SHORT.includes(field.dataType) ? 'SHORT_TEXT' : field.dataType,
  }))
  attributes.definedSaaSData = shapeOf('对象', children, isSeveral)
}

/** Types that a column can't show. */
const UNSHOWN = ['MASTER_DETAILS', 'COMPLEX_ASSOCIATION', 'RICH_TEXT']
/** The columns in which the objects to choose from are shown. */
export function fillObjectTableFields(attributes: Partial<CompAttr>): void {
  // The fields are read from modalTableConfig, so that must be filled in before this is called.
  const fields = (attributes.modalTableConfig?.dataObjectConfig?.mainFields ?? []) as DataField[]
  const columns = fields.filter(({ dataType }) => !UNSHOWN.includes(dataType))
  // With nothing to show, the declared value is emptied along with the columns; a caller that
  // still wants it declared has to set it afterwards.
  if (!columns.length) {
    Object.assign(attributes, { dataFormat: '', showField: '', definedSaaSData: [], fieldsList: [], tableFields: [] })
    return
  }
  // The first column that can be shown becomes the one by which a record is displayed. The columns
  // are copied, so that changing tableFields leaves mainFields alone.
  Object.assign(attributes, {
    fieldsList: columns.map(({ label, code, dataType }) => ({ label, value: code, dataType })),
    tableFields: copy(columns),
    showField: columns[0]!.code,
  })
}

const title = { i18nKey: '', zhCn: '选择对象' }
const rowShape = (fields: DataField[]): ValueShape[] => [
  { label: '行数据', code: 'detail', dataType: 'OBJECT', children: fields.map(plainShape) },
]

/**
 * The columns start empty here. For a data object they are filled in later, while for an outside
 * service they stay empty.
 */
function common(field: DataField): Partial<CompAttr> {
  const isSeveral = isSeveralIn(field)
  return {
    operatorOptions,
    associatedType: settingsIn(field).associatedType,
    isNewConfig: true,
    renderMode: 'tag',
    tableFields: [],
    showTableFields: [],
    fieldsList: [],
    ...countsOf(isSeveral),
    showField: '',
    dataFormat: '',
    tableDataFormatOption: [],
    ...messagesOf(field, { REQUIRED_ERROR: 'REQUIRED' }),
    // The rule's own words show through the translation.
    REQUIRED_ERROR: UNFILLED,
  }
}

function ofObject(field: DataField, object: DataObject | undefined): Partial<CompAttr> {
  const fields = object?.fields ?? []
  // Records are sorted by the time of creation if the object has such a field, otherwise by id.
  // The sort key joins the ids of object and field: objectId '7' and id '9' give '7_9'. Without a
  // field id it is empty.
  const sort = fields.find(({ code }) => code === 'createTime') ?? fields.find(({ code }) => code === 'id')
  const attributes: Partial<CompAttr> = {
    ...common(field),
    apis: recordApis,
    associatedObject: object?.id,
    selectMode: 'modal',
    modalTableConfig: {
      searchStyleMode: 'inline',
      dataSource: 'dataObject',
      tableColSet: { data: [] },
      modalTitle: title,
      dataObjectConfig: {
        useLinkTable: false,
        linkTableConfig: [],
        filterByDataPrivilege: false,
        useCustomFilter: false,
        customFileterConfig: { operator: 'and', subCriteria: [] },
        mainCode: object?.code,
        mainId: String(object?.id ?? ''),
        mainName: object?.label,
        mainFields: fields,
      },
      tableColConfig: fields.filter(({ dataType }) => !UNSHOWN.includes(dataType)),
      filterConfig: [],
      defaultSort: { id: sort?.id ? `${sort.objectId}_${sort.id}` : '', sort: 1 },
      interfaceInfo: {},
      paramsConfig: {},
      definedSaaSData: rowShape(fields),
      apis: [],
    },
  }
  // The order matters: without columns this call empties definedSaaSData, and the next one
  // declares the value again.
  fillObjectTableFields(attributes)
  setObjectValueShape(attributes, fields, isSeveralIn(field))
  return attributes
}

function ofOutside(field: DataField): Partial<CompAttr> {
  // Without a list to call there is nothing to fill a modal with, so the mode is 'custom' and
  // locked.
  const { listApiId } = (settingsIn(field).externalConfig ?? {}) as { listApiId?: string }
  const attributes: Partial<CompAttr> = {
    ...common(field),
    apis: [],
    interfaceInfo: null,
    associatedObject: 'out',
    fieldTemplate: 'EXT',
    ...(listApiId ? { selectMode: 'modal' } : { selectMode: 'custom', selectModeLock: true }),
    modalTableConfig: {
      searchStyleMode: 'inline',
      dataSource: 'interface',
      tableColSet: { data: [] },
      modalTitle: title,
      dataObjectConfig: {},
      tableColConfig: [],
      filterConfig: [],
      defaultSort: {},
      interfaceInfo: null,
      paramsConfig: {},
      definedSaaSData: rowShape([idField]),
      apis: [],
    },
  }
  // Only the id of an outside record is known here, so the value declares nothing else.
  setObjectValueShape(attributes, [idField], isSeveralIn(field))
  return attributes
}

/** A field that names records: of another data object, or of a service outside the platform. */
export const objectSelection: Converter = (field, _record, { dataObjects = [] }) => {
  const { template, associatedObjectId } = settingsIn(field)
  if (template === 'EXT') return ofOutside(field)
  // Ids are compared as text, so 12 and '12' match. If no object is found, the component is still
  // built, with no fields and an empty mainId.
  return ofObject(
    field,
    dataObjects.find(({ id }) => String(id) === String(associatedObjectId)),
  )
}
