import { settingsIn } from '../field/dataObject/converters'
import type { DataField } from '../field/dataObject/dataField.types'

const TARGETS: Record<string, string | undefined> = {
  MEMBER: '人员)',
  ORG: '部门)',
  CUSTOM: '普通数据表)',
  EXT: '外部数据表)',
}

/** The fields that name records of other data objects, to choose one from; those of `excludedObjectIds` are left out. */
export const toAssociationFieldNodes = (fields: readonly DataField[], excludedObjectIds: readonly string[] = []) =>
  fields.flatMap((field) => {
    const { template, associatedObjectId } = settingsIn(field)
    if (field.dataType !== 'ASSOCIATION' || excludedObjectIds.includes(String(associatedObjectId))) return []
    const title = `${field.label ?? ''}(关联到${TARGETS[String(template)] ?? ''}`
    return { ...field, title, label: title, refType: 1, selectable: true, children: undefined }
  })
