/*
 * Finds the address and play options for a section's video, sound or picture. The finders look for
 * a downloaded copy and otherwise branch on `isCloudFileOpen`: cloud files are addressed by id,
 * the others by converting the path the service gives. `findVideo` also returns the raw
 * renditions, the kind of list from which `findForm` picks the picture or the sound. A copy
 * usually replaces only the address, while size and type still come from the service.
 */
import { dispatch } from '@/common/dispatch'
import { isIOS } from '@/common/platform/platform'
import { root } from '@/common/root'
import { convertFileURL, getModuleCoverUrl, getResourceUrl, isCloudFileOpen } from '@/common/settings/addresses'
import { useStudyStore } from '@/common/stores/study/study.store'
import {
  m3u8replace,
  replaceCloudFileSourceList,
  replaceCloudFileUrl,
  replacem3u8resources,
} from '@/components/study/rules/addresses'
import type { CourseSection, SectionPlayOptions } from '@/contracts/course'
import type { VideoSource } from '@/contracts/players'
import { previewOf } from '../../../shared/filePreview'
import { getLocalPath } from '../downloads/localCopy'

const STANDARD = 0
const HIGH = 2
const SOUND = 4

export const soundOf = (sources: readonly VideoSource[]): VideoSource | undefined =>
  sources.find(({ def }) => def === SOUND)

/** The rendition that the company starts with. */
export function pictureOf(sources: readonly VideoSource[]): VideoSource | undefined {
  // Any setting other than 'hd', also a missing one, means the standard rendition.
  const wanted = useStudyStore().course.playerConfig.definition?.select === 'hd' ? HIGH : STANDARD
  // A missing high rendition falls back to standard, but not the other way round: with only `def`
  // 2 and 4 and no 'hd' setting the result is undefined.
  return sources.find(({ def }) => def === wanted) ?? sources.find(({ def }) => def === STANDARD)
}

export const posterOf = (cover?: string): string => getModuleCoverUrl(cover, 'video')

/**
 * The cloud service is asked by attachment id, which falls back to the resource id; the other one
 * is asked by resource id alone.
 */
const findRenditions = (
  { isCloud, resourceId, attachmentId = resourceId }: CourseSection,
  businessId: string,
): Promise<VideoSource[]> =>
  isCloudFileOpen()
    ? dispatch('getVideoUrlNew', { isCloud, businessId, attachmentId, appFlag: 1 })
    : dispatch('getMp4FileInfoWithCloud', {
        id: resourceId,
        params: { isCloud, businessId, clientType: isIOS ? 2 : 1 },
      })

/**
 * `place` counts from zero in a comma-separated list: for 'a,b,c', place 1 gives 'b' (used for
 * videos) and place 2 gives 'c' (used by `findFile`). A missing entry gives an empty path.
 */
const subtitleOf = async ({ convertFileId = '', isCloud }: CourseSection, place: 1 | 2): Promise<string> => {
  const id = convertFileId.split(',')[place]
  if (!id || !isCloudFileOpen()) return ''
  // A failure becomes an empty path, so it can't reject the `Promise.all` of the callers and the
  // section opens without subtitles.
  return previewOf(id, isCloud).then(
    ({ url }) => url,
    (failure: unknown) => {
      console.warn('subtitles', failure)
      return ''
    },
  )
}

interface FoundVideo {
  /**
   * Empty for an offline copy and for guests with cloud files; `options.url` is then all there is
   * to play.
   */
  sources: VideoSource[]
  options: Partial<SectionPlayOptions>
}

/** A video with its renditions. Without a network the copy on the phone is enough; guests are shown the file as it stands. */
export async function findVideo(
  section: CourseSection,
  course: { id: string; cover?: string; isForGuests?: boolean },
  whenPlayers: Promise<unknown>,
): Promise<FoundVideo> {
  // With a network the copy doesn't end the search: it only takes the place of `url` further down,
  // and exercises, subtitles and renditions are still fetched.
  const copy = await getLocalPath(course.id, section)
  const type = 'video/mp4'
  const imgCover = posterOf(course.cover)
  if (copy && !root.isConnectNetwork) return { sources: [], options: { url: copy, type, imgCover } }
  if (course.isForGuests && isCloudFileOpen()) {
    const { url, size } = await previewOf(section.attachmentId ?? section.resourceId, section.isCloud)
    return { sources: [], options: { url, size, type, imgCover } }
  }
  const about = { sectionId: section.initSectionId ?? section.id, courseId: course.id }
  // The service answers these to members alone.
  const { exerciseCount, segmentCount } = course.isForGuests ? {} : section
  // Renditions, exercises and `whenPlayers` are required: if one of them fails, the whole search
  // rejects. Named stretches and subtitles catch their own failures.
  const [sources, exercise, segment, subtitlePath] = await Promise.all([
    findRenditions(section, course.id),
    exerciseCount ? dispatch('getExerciseList', about) : [],
    // Named stretches only lie beside the video: it plays without them.
    segmentCount
      ? dispatch('getSegmentList', about).catch((failure: unknown) => void console.warn('named stretches', failure))
      : [],
    subtitleOf(section, 1),
    // They say which rendition comes first, and how it streams.
    whenPlayers,
  ])
  // Has to follow the wait above, since `pictureOf` reads the player settings from the store.
  const rendition = pictureOf(sources)
  if (!rendition) throw new Error(`no rendition of ${section.resourceId}`)
  // Changes the caller's section object, and only once a rendition is known. After a failed
  // request `segment` is undefined, not an empty list.
  Object.assign(section, { exercise, segment })
  const { id, size, path } = rendition
  const isCloud = isCloudFileOpen()
  return {
    sources,
    options: {
      url: copy ?? (isCloud ? replaceCloudFileUrl(id, false, path) : m3u8replace(path)),
      sourcesList: addressesOf(sources),
      type,
      imgCover,
      size,
      subtitlePath,
      attachmentId: id,
      skipStatus: exercise[0]?.skipStatus ?? 0,
    },
  }
}

/** The renditions as players load them; the service's own record keeps its paths. */
function addressesOf(sources: readonly VideoSource[]): VideoSource[] {
  // `findForm` converts `path` itself, so the list returned as `sources` must keep the raw paths;
  // the copies take the converted ones.
  const own = sources.map((source) => ({ ...source }))
  return isCloudFileOpen() ? replaceCloudFileSourceList(own) : replacem3u8resources(own)
}

/** A video as its picture or as its sound alone. */
export async function findForm(
  form: 'video' | 'audio',
  section: CourseSection,
  sources: readonly VideoSource[],
  courseId: string,
): Promise<Partial<SectionPlayOptions> | undefined> {
  // Unlike `findVideo`, a missing rendition isn't an error here: the caller gets undefined.
  const rendition = form === 'audio' ? soundOf(sources) : pictureOf(sources)
  if (!rendition) return undefined
  const { id, path, size } = rendition
  if (form === 'audio') {
    // The downloaded copy holds the picture: sound comes from the service as long as there is a network.
    const copy = root.isConnectNetwork ? undefined : await getLocalPath(courseId, section)
    // Without cloud files the sound's path is used as it stands, while a picture's path goes
    // through `m3u8replace`.
    const address = copy ?? (isCloudFileOpen() ? (await previewOf(id, section.isCloud)).url : path)
    return { url: address, size, type: 'audio/mp3' }
  }
  // For the picture the copy comes first even with a network, unlike for the sound.
  const copy = await getLocalPath(courseId, section)
  return {
    url: copy ?? (isCloudFileOpen() ? replaceCloudFileUrl(id, false, path) : m3u8replace(path)),
    size,
    type: 'video/mp4',
    attachmentId: id,
  }
}

const PICTURE = 2

/** A picture or a sound. */
export async function findFile(section: CourseSection, courseId: string): Promise<Partial<SectionPlayOptions>> {
  const { sectionType, isCloud, resourceId, attachmentId = resourceId } = section
  const copy = await getLocalPath(courseId, section)
  if (copy && !root.isConnectNetwork) return { url: copy, type: 'audio/mp3', attachmentId: resourceId }
  if (isCloudFileOpen()) {
    // The file itself is required, so a failed preview rejects; failed subtitles don't.
    const [file, subtitlePath] = await Promise.all([previewOf(attachmentId, isCloud), subtitleOf(section, 2)])
    // `url` and `attachmentId` stand after the spread so that they win over the preview's own
    // values. The id handed on is the resource id, even where the file was asked for by its
    // attachment id.
    return { ...file, url: copy ?? file.url, subtitlePath, attachmentId: resourceId }
  }
  const {
    configId,
    path,
    size,
    contentType = '',
  } = await dispatch('getFileInfoWithCloud', { id: resourceId, params: { isCloud } })
  // Pictures get an address built from `configId` and path; other files have just their path
  // converted.
  const address = sectionType === PICTURE ? getResourceUrl(configId, 'viewUrl', path, isCloud) : convertFileURL(path)
  return { url: copy ?? address, size, type: contentType, attachmentId: resourceId }
}
