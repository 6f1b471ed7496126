import { dispatch } from '@/common/dispatch'
import { convertFileURL, isCloudFileOpen } from '@/common/settings/addresses'
import type { SectionSound } from '@/components/study/broadcast/listeningCourse'
import type { CourseSection } from '@/contracts/course'
import { previewOf } from '../../../shared/filePreview'
import { findFile, findForm, findVideo } from '../sections/media'

const DOCUMENT = 1
const VIDEO = 6

const addressOf = async (id: string, isCloud?: number): Promise<string> =>
  isCloudFileOpen()
    ? (await previewOf(id, isCloud)).url
    : convertFileURL((await dispatch('getFileInfoWithCloud', { id, params: { isCloud } })).path)

/** What a document was made into: first its sound, then its sentences. */
async function readOut({
  convertFileId = '',
  isCloud,
  mp3Url,
  jsonUrl,
}: CourseSection): Promise<Partial<SectionSound>> {
  const [sound, sentences] = convertFileId.split(',')
  const [found, text] = await Promise.all([
    sound ? addressOf(sound, isCloud) : mp3Url,
    // It is heard without them, too.
    sentences
      ? addressOf(sentences, isCloud).catch((failure: unknown) => void console.warn('sentences', failure))
      : jsonUrl,
  ])
  return { mp3Url: found, jsonUrl: text }
}
/** One without a sound of its own is heard from its picture. */
async function soundOfVideo(
  section: CourseSection,
  courseId: string,
  whenPlayers: Promise<unknown>,
): Promise<Partial<SectionSound>> {
  const { sources, options } = await findVideo(section, { id: courseId }, whenPlayers)
  const form = await findForm('audio', section, sources, courseId)
  return { mp3Url: form?.url || options.url, jsonUrl: options.subtitlePath }
}
async function soundOf(section: CourseSection, courseId: string): Promise<Partial<SectionSound>> {
  const { url, subtitlePath } = await findFile(section, courseId)
  return { mp3Url: url, jsonUrl: subtitlePath }
}

/** Where a section is heard from. The subtitles of sounds and videos are their spoken text. */
export async function findSound(
  section: CourseSection,
  courseId: string,
  whenPlayers: Promise<unknown>,
): Promise<SectionSound> {
  const { sectionType } = section
  const { mp3Url, jsonUrl } = await (sectionType === DOCUMENT
    ? readOut(section)
    : sectionType === VIDEO
      ? soundOfVideo(section, courseId, whenPlayers)
      : soundOf(section, courseId))
  if (!mp3Url) throw new Error(`no sound of ${section.id}`)
  return { mp3Url, jsonUrl }
}
