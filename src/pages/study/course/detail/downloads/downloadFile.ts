/*
 * Turns a row of the course's download list into a started download. The file is looked up first,
 * then its address is built from the file's path or, when cloud files are open, from what the
 * cloud service answers. Both ways end in one record, which is handed to the download action. A
 * failing step rejects, so the caller learns which row failed.
 */
import { memberId } from '@/common/identity/memberId'
import { dispatch } from '@/common/dispatch'
import { getCloudFilePreUrl, getResourceUrl, isCloudFileOpen } from '@/common/settings/addresses'
import { settings } from '@/common/settings/site'
import { isMedia } from '@/components/study/rules/courseRule'
import type { CourseInfo } from '@/contracts/course'
import type { NewDownload } from '@/contracts/downloads'
import type { FileRecord } from '@/contracts/files'
import { withExtension, type DownloadRow } from './downloadList'

const DOCUMENT = 1
type File = Pick<FileRecord, 'path' | 'configId' | 'extention' | 'size'>

/**
 * Decides both which address a file gets and whether the lookup is told about `isCloud`.
 */
const plays = ({ section: { sectionType } }: DownloadRow) => isMedia(sectionType) || sectionType === 'recording'

/** The download service's record of a section. `address`: where the cloud store offers it. */
export function setDownSection(
  { path, configId, extention, size }: File,
  row: DownloadRow,
  { id = '', name, cover }: Partial<CourseInfo>,
  address?: string,
): NewDownload {
  const { section, index } = row
  return {
    parentId: memberId() + id,
    parentName: name,
    cover,
    userId: memberId(),
    childId: section.id,
    childName: withExtension(section),
    progress: 0,
    start: 0,
    resourceId: section.resourceId,
    index,
    totalTime: section.totalTime,
    url:
      address ??
      (plays(row)
        ? getResourceUrl(configId, 'cdnViewUrl', path, section.isCloud)
        : getResourceUrl(configId, 'viewUrl', path)),
    extention,
    total: size,
  }
}

/** Other documents are read as the PDF that they were converted into. */
async function findFile(
  { section: { resourceId: id, isCloud, sectionType, fileType } }: DownloadRow,
  isMedium: boolean,
): Promise<FileRecord & { id: string }> {
  // A document without a known extension counts as a PDF, so it isn't swapped for a converted
  // file.
  const isForeign = (extension = 'pdf') => sectionType === DOCUMENT && extension.toLowerCase() !== 'pdf'
  // The id is enough here: `download` asks the cloud service for the address, so the path stays
  // empty.
  if (isCloudFileOpen() && !isForeign(fileType)) return { id, path: '' }
  const file = await dispatch('getFileInfoWithCloud', { id, params: isMedium ? { isCloud } : {} })
  // The extension in the file's record goes before the section's. The converted file's id replaces
  // the original one, so that a later cloud request fetches the PDF too. Without a `translateId`
  // the original file is taken.
  return isForeign(file.extention ?? fileType) && file.translateId
    ? { ...(await dispatch('getFileInfo', file.translateId)), id: file.translateId }
    : { ...file, id }
}

/** Finds the file and puts it on the download list. */
export async function download(row: DownloadRow, course: Partial<CourseInfo>): Promise<void> {
  const file = await findFile(row, plays(row))
  let downSection: NewDownload
  if (isCloudFileOpen()) {
    // `place` is what remains of the answer without type and size; the address is built from it.
    const {
      type: extention,
      size,
      ...place
    } = await dispatch('getCourseCloudFileDownload', { id: file.id, supportBase64Txt: 0 })
    // The address passed last takes precedence, so the empty path is never used to build one.
    downSection = setDownSection({ path: '', extention, size }, row, course, getCloudFilePreUrl(place))
  } else {
    downSection = setDownSection(file, row, course)
  }
  await dispatch('startDownload', { downSection, type: settings().dl.dlcourse })
}
