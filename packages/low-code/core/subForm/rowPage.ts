import type { PageComponent } from '@/contracts/lowCode'
import { allComponents, findComponentByUid } from '../components'
import { endUploads } from '../files/uploadsOf'
import { asOpening, contextOf, type LowCodePage } from '../page'
import { referencesOf } from '../references/useReferences'
import { copy } from '../values/copy'
import { getValueByPath, isEmptyValue, isRecord, KIND, walk } from '../values/paths'
import { setValueByPath } from '../values/write'
import { fromPlainValue, plainValue, toStoredRows } from './rowValues'
import type { ObjectField, SubPageFieldMapping, SubTableRow } from './subForm.types'

/* One row of a sub-form on a page of its own: which of its fields stands where, there and back. */

const placeOf = ({ from, rightValue = [] }: SubPageFieldMapping) => [...from, ...rightValue.slice(1)]

/** A reference or rich text is replaced whole, with what the row knows of it: nothing of another row's stays beside it. */
function write(page: LowCodePage, mapping: SubPageFieldMapping, own: unknown): void {
  const value = copy(plainValue(own))
  const place = placeOf(mapping)
  const last = place[place.length - 1]
  const holder = place.slice(0, -1)
  if (place[0] === KIND.component && last === 'ids')
    return setValueByPath(page, holder, { detail: copy(referencesOf(own)), ids: value ?? '' })
  if (place[0] === KIND.component && holder[holder.length - 1] === 'detail') {
    const known = isRecord(own) && isRecord(own.detail) ? copy(own.detail) : {}
    return setValueByPath(page, holder, { ...known, [last!]: value ?? (last === 'html' ? '' : null) })
  }
  setValueByPath(page, place, value ?? (place[0] === KIND.component ? null : ''))
}

export interface RowPage {
  /** Shows a row: whatever the one before had left is gone. A new one begins as the page's own fields do. */
  show: (row: SubTableRow, isNew?: boolean) => void
  /** The row with what the member has changed on the page; everything else as it was. */
  take: () => SubTableRow
}

/** `isStored`: the rows come from the record, not from an action of the page. */
export function useRowPage(
  page: LowCodePage,
  mappings: SubPageFieldMapping[],
  fields: ObjectField[],
  isStored = false,
): RowPage {
  const first = copy({ saasData: page.saasData, varMap: page.varMap })
  const read = (mapping: SubPageFieldMapping) => getValueByPath(contextOf(page), placeOf(mapping))
  let shown: SubTableRow = { customId: '' }
  let before: (string | undefined)[] = []
  return {
    show(row, isNew) {
      shown = row
      endUploads(page)
      Object.assign(page.saasData, copy(first.saasData))
      for (const uid of Object.keys(page.saasData)) if (!(uid in first.saasData)) delete page.saasData[uid]
      for (const mapping of mappings) {
        const own = row[mapping.code]
        // What a stored row lacks is empty: the field's default doesn't return.
        if (isNew ? !isEmptyValue(plainValue(own)) : mapping.code in row || isStored) write(page, mapping, own)
      }
      before = mappings.map((mapping) => (isNew ? 'null' : JSON.stringify(read(mapping) ?? null)))
      page.isStoredRow = !isNew
      void asOpening(page)
    },
    take() {
      const next = { ...shown }
      mappings.forEach((mapping, at) => {
        const value = read(mapping)
        const field = fields.find(({ code }) => code === mapping.code)
        if (!field || JSON.stringify(value ?? null) === before[at]) return
        const plain = rowsAsStored(value, page, mapping, shown[mapping.code])
        next[mapping.code] = withDetail(fromPlainValue(field, plain), page, mapping)
      })
      return next
    },
  }
}

/** A table on the page goes into the row as it is stored: the row doesn't know its columns. */
function rowsAsStored(value: unknown, page: LowCodePage, mapping: SubPageFieldMapping, before: unknown): unknown {
  const [last, uid] = placeOf(mapping).reverse()
  if (last !== 'subForm') return value
  return toStoredRows(value, findComponentByUid(String(uid), page.pageInfor)?.compAttr.showFields ?? [], before)
}

/** What the page knows of a chosen record beside its id: its name, say. */
function withDetail(value: unknown, page: LowCodePage, mapping: SubPageFieldMapping): unknown {
  if (!isRecord(value) || mapping.from[0] !== KIND.component) return value
  const place = placeOf(mapping)
  const last = place[place.length - 1]
  const holder = place.slice(0, last === 'ids' ? -1 : -2)
  if (last !== 'ids' && place[place.length - 2] !== 'detail') return value
  const detail = walk(getValueByPath(contextOf(page), holder), ['detail'])
  return detail === undefined || detail === null ? value : { ...value, detail: copy(detail) }
}

/** A closed sub-form shows its rows closed. */
export function setSubPageEditType(components: PageComponent[], editType = 'edit'): void {
  const type = editType === 'showText' ? 'disabled' : editType
  for (const { compName, compAttr } of allComponents(components)) {
    if ('editType' in compAttr) compAttr.editType = type
    if (compName === 'form-component') compAttr.useScene = type === 'edit' ? 'modify' : 'view'
  }
}
