import { joinUrl } from './joinUrl'
import { settings } from './site'

/** Folders of files that come with the app, as paths in data name them. */
const OWN_FOLDERS = /^\/?(engine|static|assets|404|images\/knowledge-operation)\//
export const isOwnFile = (path: string): boolean => OWN_FOLDERS.test(path)

export const isAbsolute = (path: string): boolean => /^(\w+:|\/\/)/.test(path)

/** Address of a file that comes with the app. `isPublic`: also for somebody outside, for whom files inside the phone don't exist. */
export function ownFile(path: string, isPublic = false): string {
  if (isPublic && location.protocol === 'file:') return joinUrl(settings().global.hostName, path)
  return new URL(path.replace(/^\/+/, ''), document.baseURI).href
}

const COVERS = '/engine/images/defaultCovers/'
const FILES: Record<string, string> = {
  course: 'default_course.jpg',
  video: 'default_video.jpg',
  subject: 'default_spceial.jpg',
  class: 'default_class.jpg',
  exam: 'default_exam.jpg',
  activity: 'default_research.jpg',
  gensee: 'default_live.jpg',
  newLive: 'default_live.jpg',
  cover_external: 'default_external.jpg',
  topic: 'default_topic.jpg',
  column: 'default_topic.jpg',
  news: 'default_news.jpg',
  match: 'default_match.jpg',
  works: 'default_match.jpg',
  gameList: 'default_match.jpg',
  testReport: 'default_exam.jpg',
  user: 'default_user.png',
  person: 'default_user.png',
  knowledgeEnjoy: 'default_user.png',
  default_watermark: 'default_watermark.png',
}
/** Kinds of file, as in "cover_pdf" and "voice_pdf". */
const FILE_KINDS = ['mp4', 'mp3', 'pdf', 'word', 'wps', 'excel', 'ppt', 'epub', 'txt', 'zip', 'img']

/** The picture for something of this kind that has none of its own. */
export function defaultCover(kind = '', isPublic = false): string {
  const [, fileKind] = /^(?:cover|voice)_(\w+)$/.exec(kind) ?? []
  const file =
    FILES[kind] ??
    (fileKind && FILE_KINDS.includes(fileKind)
      ? `cover_${fileKind}.jpg`
      : kind.startsWith('knowledge') || fileKind
        ? 'default_knowledge.jpg'
        : 'default_banner.jpg')
  return ownFile(COVERS + file, isPublic)
}
