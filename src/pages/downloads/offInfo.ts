import type { DownloadSection } from '@/contracts/downloads'

/** What the offline study page is opened with. */
export interface OffInfo {
  /** The section of a course, else the resource: study is recorded under it. */
  id: string
  type: DownloadSection['type']
  name: string
  /** Where it was loaded from: tells where it lies on the phone. */
  url: string
  /** File type, in small letters. */
  resType: string
  /** Its study doesn't count. */
  noTimeFlag: boolean
  courseId: string
  resourceId: string
  /** Length of a section in seconds, as its course gives it. */
  totalTime: number
}

const typeOf = (name: string) => /\.([a-z\d]+)(?:\?[^/]*)?$/i.exec(name)?.[1]?.toLowerCase()
/** Converted documents keep the extension of their original; the address tells what was loaded. */
const CONVERTED = ['pdf']

export function offInfoOf({
  childId,
  type,
  childName,
  url,
  extention = '',
  parentId,
  userId,
  resourceId = '',
  totalTime = 0,
}: DownloadSection): OffInfo {
  const loaded = typeOf(url)
  const resType =
    (loaded && CONVERTED.includes(loaded) ? loaded : extention.toLowerCase()) || loaded || typeOf(childName) || ''
  return {
    id: childId,
    type,
    name: childName,
    url,
    resType,
    noTimeFlag: type === 'subject',
    courseId: parentId.replace(userId, ''),
    resourceId,
    totalTime,
  }
}
