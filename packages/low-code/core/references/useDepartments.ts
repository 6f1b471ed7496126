/*
 * Supplies a picker with departments. The first search loads the list below the field's root;
 * later ones filter that same list by name and cut their page from it. Paths are fetched
 * afterwards, for the departments of that page alone.
 */
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { FindEntries } from '@/components/people/people.types'
import { contextOf, usePage } from '../page'
import { getAssignedValue, getValueByPath, KIND } from '../values/paths'
import { findOrganizationsByIds, getOrganizations, type OrganizationItem } from './organizations.api'
import type { SelectorAttr } from './selector.types'

export interface Department extends OrganizationItem {
  /** Its path, "A > B". */
  pathName?: string
}

/** The departments that a field lets choose from; they are asked for once, and searched here. */
export function useDepartments(attr: () => SelectorAttr) {
  const page = usePage()
  const { paramList, variableConfig, cacheList } = page.varMap
  // A missing value becomes "", which lets find notice that there is no root.
  const ofMember = (name: string) => String(getValueByPath(contextOf(page), [KIND.system, name]) ?? '')
  /** Where the field begins; without a setting the member's company. */
  const rootId = () =>
    String(
      getAssignedValue(
        { assignType: 2, rightValue: attr().rootOrganization },
        { ...page, paramList, variableConfig, cacheList },
      ) || ofMember('companyOrganizationId'),
    )
  // Unset counts as 1, by rights; 0, "0" and false turn that off.
  const isAuth = () => Number(attr().isAuth ?? 1) !== 0
  const withDisabled = () => Boolean(Number(attr().showDisabledApartment))

  let all: Promise<OrganizationItem[]> | undefined
  function load(): Promise<OrganizationItem[]> {
    if (all) return all
    const own = getOrganizations(
      {
        rootId: ofMember('organizationId'),
        organizationId: rootId(),
        supportMore: true,
        showAll: true,
        name: '',
        code: '',
        depthLimit: 12,
        ...(!withDisabled() && { status: 1 }),
      },
      isAuth(),
      page.pageId,
    )
    // Kept before the answer arrives, so that searches made meanwhile share the request.
    all = own
    // Asked again after a failure.
    own.catch(() => (all = undefined))
    // The caller gets the promise itself and so still sees a failure.
    return own
  }

  /** Paths are a help: without them the departments stand all the same. */
  async function withPaths<Item extends { id: string }>(items: Item[], idOf = (item: Item) => item.id) {
    // Without any id left, no request is made.
    const ids = [...new Set(items.map(idOf).filter(Boolean))].join(',')
    const paths = ids ? await findOrganizationsByIds(ids, page.pageId).catch(() => []) : []
    return items.map((item) => ({
      ...item,
      pathName: paths.find(({ id }) => id === idOf(item))?.organizationName?.replace(/->/g, ' > '),
    }))
  }

  const find: FindEntries<Department> = async ({ text, page: number, pageSize }) => {
    if (!rootId()) {
      toast(t('mrl.1058487'))
      return []
    }
    // An empty text fits every name, and a department without a status counts as in use.
    const found = (await load()).filter(
      ({ name = '', status }) => name.includes(text) && (withDisabled() || Number(status ?? 1) === 1),
    )
    // Pages count from 1: page 2 of 10 takes entries 10 to 19. recordCount is the number before
    // the cut.
    return {
      items: await withPaths(found.slice((number - 1) * pageSize, number * pageSize)),
      recordCount: found.length,
    }
  }
  return { find, withPaths, rootId, isAuth }
}
