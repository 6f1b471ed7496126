import { isAbsolute } from '@/common/settings/ownPictures'
import type { TreeItem } from '@/components/lists/TreeNode/treeItem'
import type { ScormItem } from '@/contracts/studyService'

/** An item of a package among the others; what only holds others has no `href`. */
export type PackageNode = TreeItem &
  Pick<ScormItem, 'href' | 'attachmentId' | 'scormtype'> & { id: string; children?: PackageNode[] }

/** The service answers one list; an item whose parent isn't in it stands at the top. */
export function makeTree(items: readonly ScormItem[]): PackageNode[] {
  const nodes = new Map(items.map(({ parentId: _, ...item }) => [item.id, { ...item, open: true } as PackageNode]))
  const top: PackageNode[] = []
  for (const { id, parentId } of items) {
    const parent = parentId && parentId !== id ? nodes.get(parentId) : undefined
    if (parent) (parent.children ??= []).push(nodes.get(id)!)
    else top.push(nodes.get(id)!)
  }
  return top
}

export const firstItem = (tree: readonly PackageNode[]): PackageNode | undefined => {
  for (const node of tree) {
    const found = node.href ? node : firstItem(node.children ?? [])
    if (found) return found
  }
  return undefined
}

/** Only what would end the value or begin another one: players take the rest as it stands. */
const inQuery = (value: string) => value.replace(/[%&#+]/g, encodeURIComponent)

interface Launch {
  webRoot: string
  fileRoot: string
  path: string
  companyId: string
  courseId: string
  userId: string
  saasWebUrl: string
}

/** Where the player of packages starts an item. */
export function launchAddress(
  { id, href = '', attachmentId = '', scormtype }: PackageNode,
  { webRoot, fileRoot, path, ...about }: Launch,
): string {
  const { companyId, courseId, userId, saasWebUrl } = about
  const query = {
    scoUrl: `${isAbsolute(path) ? '' : fileRoot}${path}/${href}`,
    companyId,
    courseId,
    scormId: attachmentId,
    scormItemId: id,
    userId,
    saasWebUrl,
  }
  return `${webRoot}${scormtype === 'sco' ? 'scorm_api.jsp' : 'url_api.jsp'}?${Object.entries(query)
    .map(([name, value]) => `${name}=${inQuery(value)}`)
    .join('&')}`
}
