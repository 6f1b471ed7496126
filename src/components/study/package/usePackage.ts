/*
 * Loads a learning package and keeps the address of the item being shown. A load asks for the
 * items and the file's place, builds the tree and launches the first item that has an `href`.
 * Later choices launch from the same loaded answer, so the file isn't looked up again. Both ways
 * end in `launch`, which sets `url` and `currentId`.
 */
import { computed, reactive, ref } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { useAnswer } from '@/common/answer/useAnswer'
import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { getResourceUrl, isCloudFileOpen } from '@/common/settings/addresses'
import { getScormCloudFileUrl } from '@/common/settings/scorm'
import { settings } from '@/common/settings/site'
import type { TreeItem } from '@/components/lists/TreeNode/treeItem'
import { firstItem, launchAddress, makeTree, type PackageNode } from './scormItems'

export interface PackageSection {
  id: string
  courseId: string
  /** The package's file. */
  resourceId: string
  isCloud?: string | number
}
interface PackageFile {
  path: string
  configId?: string
  cloudConfigId?: string
  source?: number
  isCloud?: number
}

/** Where the package is stored. */
async function findFile({ resourceId: id, isCloud: store }: PackageSection): Promise<PackageFile> {
  // A missing, empty or zero value becomes `undefined`, as does text that isn't a number; "1"
  // becomes 1.
  const isCloud = Number(store) || undefined
  if (!isCloudFileOpen()) return dispatch('getFileInfoWithCloud', { id, params: { isCloud } })
  const { url, path, ...place } = (await dispatch('getCloudFilePreview', {
    id,
    supportBase64Txt: 0,
    isCloud,
  })) as Partial<PackageFile> & { url?: string }
  return { ...place, path: url || path || '' }
}

/** The items of a learning package, and the address of the one that is open. */
export function usePackage(packageSection: () => PackageSection | undefined) {
  const section = () => packageSection() ?? { id: '', courseId: '', resourceId: '' }
  const currentId = ref('')
  const url = ref('')

  async function find() {
    const { resourceId } = section()
    const [items, file] = await Promise.all([dispatch('getScormTree', resourceId), findFile(section())])
    // Reactive, because `choose` flips `open` on the nodes themselves and the view has to follow.
    const tree = reactive(makeTree(items))
    const first = firstItem(tree)
    // The address is set before the answer is complete. Without an item to launch it stays as it
    // was, and `isEmpty` reports the package as empty.
    if (first) await launch(first, file)
    return { tree, file }
  }
  async function launch(item: PackageNode, { configId, cloudConfigId, path, ...file }: PackageFile): Promise<void> {
    const { id: sectionId, courseId } = section()
    // Everything that can fail comes before the two assignments at the end, so a failed launch
    // leaves the former item's address and id in place.
    const { id: companyId } = await dispatch('getCourseScorm', { sectionId, courseId, scormId: item.id, clientType: 1 })
    const cloud = isCloudFileOpen() ? getScormCloudFileUrl({ cloudConfigId, ...file }) : undefined
    // Both roots come from the same source, cloud or settings, never one from each.
    const [webRoot, fileRoot] = cloud?.isCloudFile
      ? [cloud.rootUrl, cloud.fileUrl]
      : [getResourceUrl(configId, 'courseScormWebUrl'), getResourceUrl(configId, 'courseScormFileUrl')]
    // The extension goes together with any query: `g/pack.zip?sig=1` becomes `g/pack`, to which
    // `launchAddress` adds a slash and the item's `href`.
    url.value = launchAddress(item, {
      webRoot,
      fileRoot,
      // A signed address goes on after the file's name.
      path: path.replace(/\.\w+(\?.*)?$/, ''),
      companyId,
      courseId,
      userId: memberId(),
      saasWebUrl: settings().global.hostName,
    })
    currentId.value = item.id
  }
  // Without a section nothing is requested at the start; the caller has to use `load` once there
  // is one.
  const { face, data, load } = useAnswer(find, {
    isEmpty: ({ tree }) => !firstItem(tree),
    patience: 8000,
    immediate: Boolean(packageSection()),
  })

  return {
    face,
    load,
    url,
    currentId,
    tree: computed(() => data.value?.tree ?? []),
    /** False: only a branch was opened or closed. */
    async choose(node: TreeItem): Promise<boolean> {
      const item = node as PackageNode
      if (!item.href) {
        item.open = !item.open
        return false
      }
      try {
        // Needs a finished load: the nodes come from `data`, so the file's place is there as well.
        await masked(() => launch(item, data.value!.file))
        return true
      } catch (failure) {
        // A failed launch also answers false, after the message has been shown.
        showFailure(failure)
        return false
      }
    },
  }
}
