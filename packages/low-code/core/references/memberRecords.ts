import { readText } from '@/common/stored'
import type { PageComponent } from '@/contracts/lowCode'
import { openPages } from '../openPages'
import { allComponents } from '../components'
import { isRecord } from '../values/paths'
import type { MemberItem, OrganizationItem, OrganizationPath } from './organizations.api'

/** A record that a field points at, as it is stored. */
export interface Reference {
  id?: string | null
  [field: string]: unknown
}
/** One reference, or several with their ids joined by commas. */
export type SelectorValue =
  | { detail?: Reference; showDefault?: boolean }
  | { detail?: Reference[]; ids?: string | null }

interface FieldShape {
  code: string
  dataType?: string
  children?: FieldShape[]
}
/** Fields that the company has added to its members. */
function extendedShape(): FieldShape[] {
  const components = openPages.flatMap(({ pageInfor, compConfigData }) => [
    ...(compConfigData as PageComponent[]),
    ...allComponents(pageInfor),
  ])
  const attr: unknown = components.find(({ compName }) => compName === 'personnel-ext')?.compAttr
  const { extendDefinedSaaSData = [] } = (typeof attr === 'string' ? readText<object>(attr, {}) : (attr ?? {})) as {
    extendDefinedSaaSData?: FieldShape[]
  }
  return extendDefinedSaaSData
}
function shaped(shape: FieldShape[], item: unknown): Record<string, unknown> {
  const valueOf = ({ code, dataType, children = [] }: FieldShape) => {
    const value = isRecord(item) ? item[code] : undefined
    if (dataType === 'OBJECT') return shaped(children, value)
    if (dataType !== 'ARRAY') return value
    return Array.isArray(value) ? value.map((element) => shaped(children[0]?.children ?? [], element)) : []
  }
  return Object.fromEntries(shape.map((field) => [field.code, valueOf(field)]))
}

const FIELDS = [
  'companyId',
  'email',
  'enFullName',
  'fullName',
  'id',
  'name',
  'organizationId',
  'phoneNumber',
  'sex',
  'status',
]
const some = (value: unknown, names: string[]) =>
  Object.fromEntries(names.map((name) => [name, isRecord(value) ? value[name] : undefined]))

/** A chosen member as a record holds them. */
export function toPersonnelRecord(item?: MemberItem): Reference {
  if (!item) return {}
  return {
    ...some(item, FIELDS),
    job: some(item.job, ['id', 'name']),
    majoyPosition: some(item.majoyPosition, ['id', 'name']),
    organization: some(item.organization, ['companyName', 'id', 'level', 'name', 'path']),
    memberDetail: {
      headPortraitPath: (item.memberDetail as MemberItem | undefined)?.headPortraitPath ?? item.headPortraitPath,
    },
    ...shaped(extendedShape(), item),
  }
}

const ORGANIZATION = [
  'code',
  'companyId',
  'depth',
  'id',
  'level',
  'name',
  'shortName',
  'order',
  'path',
  'status',
  'type',
]
/** Found by its id a department has only its path, which ends with its name. */
export function toOrganizationRecord(item?: OrganizationItem | OrganizationPath): Reference {
  if (!item) return { id: null }
  const { organizationName } = item as OrganizationPath
  const { name, nodeChecked } = item as OrganizationItem
  return {
    ...some(item, ORGANIZATION),
    name: name ?? organizationName?.split('->').pop(),
    // Chosen from a tree: with the departments below it.
    ...(nodeChecked !== undefined && { includeNode: nodeChecked }),
  }
}
