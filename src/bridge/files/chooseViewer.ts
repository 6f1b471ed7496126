import type { Component } from 'vue'
import { dispatch } from '@/common/dispatch'
import { alertBox, confirmBox, toast } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { FileRecord, FileViewerKind, PreviewedFile } from '@/contracts/files'
import { getFileArr } from './classicFiles'

const BIG = 20 * 1024 ** 2
/** By `translateFlag`; 1 and files that need no conversion can be shown. */
const UNREADY: Partial<Record<number, string>> = { 0: 'mrl.202428', 3: 'mrl.202428', 2: 'mrl.202477' }

async function findFile(id: string): Promise<FileRecord | undefined> {
  const sys = useSysStore()
  sys.MASK()
  try {
    return (await getFileArr(id))?.[0]
  } catch (error) {
    console.warn('state of the conversion', error) // The viewer finds out by itself.
    return undefined
  } finally {
    sys.UNMASK()
  }
}

async function isReady(id: string, isDocument: boolean): Promise<boolean> {
  const file = await findFile(id)
  const reason = UNREADY[file?.translateFlag ?? 1]
  if (reason) toast(t(reason))
  if (reason || !isDocument || (file?.size ?? 0) < BIG) return !reason
  return confirmBox({ title: t('mrl.105046'), message: t('mrl.103274'), confirmButtonText: t('mrl.103275') })
}

const VIEWED = [1, 2, 5, 6, 7]
/** Archives and whatever else has no viewer. */
const REFUSED = [4, 10]

function refuse(filename = ''): void {
  const reason = /rar/i.test(filename) ? 'mrl.202421' : /zip/i.test(filename) ? 'mrl.202422' : tipsMap.msg4
  void alertBox({ title: t(tipsMap.title), message: t(reason), confirmButtonText: t(tipsMap.confirm) })
}

/** The viewer for a file, or nothing when it can't be shown: the member has been told why. */
export async function chooseViewer({
  id = '',
  type,
  filename,
}: Partial<PreviewedFile>): Promise<Component | undefined> {
  const kind = Number(type)
  if (REFUSED.includes(kind)) refuse(filename)
  if (!VIEWED.includes(kind)) return undefined
  const isDocument = kind === 1
  const isShown = !(isDocument || kind === 6) || (await isReady(id, isDocument))
  return isShown ? dispatch('getFileViewer', kind as FileViewerKind) : undefined
}
