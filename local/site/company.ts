import { type Catalogue, makeCatalogue } from './catalogue'
import { makeId } from './ids'
import { type Files, makeFiles } from './media'
import { makePeople, type Member, type Organization } from './people'
import { bilingual } from './texts'

export type { Thing } from './catalogue'
export type { StoredFile } from './media'
export type { Member, Organization, Role } from './people'
export { makeId } from './ids'

/** A home page that the tenant composed. type 0: of an organisation, 1: of a branch of business. */
export interface Home {
  id: string
  name: string
  type: 0 | 1
  organizationId: string
}

/** The sample company. Every site has one of its own, with the same ids. */
export interface Company extends Catalogue {
  /** The tenant's id in the edition and in the tenant headers; its organisation's id is `organizations[0].id`. */
  id: string
  name: string
  organizations: Organization[]
  members: Member[]
  homes: Home[]
  /** One of each kind, to hang on courses and the like. */
  files: Files
}

export function makeCompany(): Company {
  const { organizations, members } = makePeople()
  const homes = (
    [
      ['星河学堂', 'Starriver Academy', 0],
      ['生产学院', 'School of Production', 1],
    ] as const
  ).map(([zh, en, type], n): Home =>
    bilingual({ id: makeId('home', n), type, organizationId: organizations[n].id }, { name: [zh, en] }),
  )
  const company = {
    id: '5f0c1d3e-7a42-4b19-9c86-2e4d8a6b7c10',
    organizations,
    members,
    homes,
    files: makeFiles(),
    ...makeCatalogue(),
  }
  return Object.defineProperty(company, 'name', { get: () => organizations[0].name, enumerable: true }) as Company
}
