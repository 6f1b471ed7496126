/*
 * Resets the attributes of a single component in place, by its kind, and tells the caller whether
 * a binding was lost. Components that aren't form fields stay untouched.
 */
import type { PageComponent } from '@/contracts/lowCode'

const VALUES = ['input', 'text_area', 'number', 'select', 'radio', 'checkbox', 'datetime', 'timeselect', 'switch']
const CHOICES = ['select', 'radio', 'checkbox']
const OBJECTS = ['object-selection-single', 'object-selection-multiple', 'object-selection']
const FILE_LIMITS = { MAX_FILE_NUM_LIMIT: null, FILE_TYPE_ERROR: null, MAX_FILE_SIZE_LIMIT: null }

/**
 * A field that crosses the border of a form belongs to another data object: its binding goes, and what came from it.
 * True when it was bound.
 */
export function clearField({ type, compName, compAttr: attr }: PageComponent): boolean {
  if (type !== 'form') return false
  // Read first, since the detail may be set to null just below.
  const isBound = Boolean(attr.fieldDetail?.code)
  if (attr.field) attr.field = ''
  if (attr.fieldDetail?.id) attr.fieldDetail = null
  if (attr.ruleType === 'fieldDetail') attr.ruleType = 'customDetail'
  if (VALUES.includes(compName)) {
    // Only a default of type 2 is dropped here; a fixed one stays, except for choices, which lose
    // theirs further down together with their options.
    if (String(attr.defaultValueSelectType) === '2')
      Object.assign(attr, { defaultValueSelectType: '0', defaultValueForField: '', defaultValue: '' })
    attr.rules = []
  }
  if (CHOICES.includes(compName))
    Object.assign(attr, {
      options: [],
      defaultValueSelectType: '0',
      defaultValueForField: '',
      defaultValueForCustom: '',
      defaultValue: '',
    })
  if (compName === 'uploadimg')
    Object.assign(attr, {
      fileSize: null,
      ext: [],
      fileNum: null,
      type: null,
      typeOfValue: 'none',
      avatar: {},
      ...FILE_LIMITS,
    })
  if (compName === 'uploadfile') Object.assign(attr, { fileNum: null, ...FILE_LIMITS })
  if (OBJECTS.includes(compName)) Object.assign(attr, { associatedType: null, associatedObject: null })
  // Has to come after the general change of `ruleType` above, which would otherwise turn it into
  // "customDetail".
  if (compName === 'object-selection') attr.ruleType = 'fieldDetail'
  if (compName === 'certificate') Object.assign(attr, { cerificateFields: '', field: '', fieldDetail: null })
  // An audience selector is cleared like the others but answers false even if it was bound.
  return isBound && compName !== 'audience-selector'
}
