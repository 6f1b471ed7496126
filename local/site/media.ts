/*
 * Describes the stored files of the sample company and reads their bytes. Records for files on
 * disk take their size from the media folder, while portraits are drawn from the member whenever
 * they are needed. Both kinds carry a stored path, and readMedia finds the way back from that path
 * to the bytes. typeOf supplies the content type for these records and for the built site.
 */
import { existsSync, readFileSync, statSync } from 'node:fs'
import { extname, join } from 'node:path'
import { makeId } from './ids'
import type { Member } from './people'
import { pictureId, picturePath, pictures } from './pictures'
import { portrait } from './portrait'
import { bilingual } from './texts'

const folder = join(import.meta.dirname, '../media')

/** What the platform tells about a stored file. */
export interface StoredFile {
  id: string
  filename: string
  /** Without dot. */
  extention: string
  type: string
  contentType: string
  size: number
  /** Stored path: stands behind the file root of the settings. */
  path: string
  configId: string
  isCloud: 0 | 1
  source: number
  isAuth: 0 | 1
  scopeType: number
  companyId: string
  /** 1: the renditions are ready. */
  translateFlag: number
  /** The PDF made of another kind of document. */
  translateId?: string
  /** Milliseconds. */
  duration?: number
  thumbPath?: string
  thumbnailPath?: string
}

/**
 * Keys are in lower case and without dot, as typeOf looks them up. `ts` means a piece of a video
 * stream here, not TypeScript.
 */
const types: Record<string, string> = {
  mp4: 'video/mp4',
  mp3: 'audio/mpeg',
  pdf: 'application/pdf',
  epub: 'application/epub+zip',
  webp: 'image/webp',
  svg: 'image/svg+xml',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  gif: 'image/gif',
  html: 'text/html; charset=utf-8',
  js: 'text/javascript; charset=utf-8',
  mjs: 'text/javascript; charset=utf-8',
  css: 'text/css; charset=utf-8',
  wasm: 'application/wasm',
  woff2: 'font/woff2',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  txt: 'text/plain; charset=utf-8',
  json: 'application/json',
  ts: 'video/mp2t',
}
/**
 * "Plan.PDF" becomes "pdf". A name without an ending, or with an unknown one, counts as plain
 * bytes.
 */
export const typeOf = (name: string): string =>
  types[extname(name).slice(1).toLowerCase()] ?? 'application/octet-stream'

/**
 * `more` is spread last, so it can replace any of the defaults as well as add the optional fields.
 */
export function describe(
  id: string,
  filename: string,
  path: string,
  size: number,
  more: Partial<StoredFile> = {},
): StoredFile {
  const extention = extname(filename).slice(1)
  return {
    id,
    filename,
    extention,
    type: extention,
    contentType: typeOf(filename),
    size,
    path,
    configId: 'default',
    isCloud: 1,
    source: 3,
    isAuth: 0,
    scopeType: 0,
    companyId: '',
    translateFlag: 1,
    ...more,
  }
}

/**
 * Stands before the name in each path that onDisk makes; readMedia cuts off the same length again.
 */
const root = 'default/M00/'
/**
 * Throws when the file isn't there, so a missing sample shows as soon as the records are made.
 */
const onDisk = (id: string, filename: string, name: string, more?: Partial<StoredFile>) =>
  describe(id, filename, root + name, statSync(join(folder, name)).size, more)

/** The files that every company begins with, by name. `video` is also there as a playlist. */
export function makeFiles() {
  const poster = { thumbPath: picturePath('wrench'), thumbnailPath: picturePath('wrench') }
  // The number goes into the id and is written out instead of counted, so the entries can change
  // places freely. `word` relies on it: its translateId repeats number 2, the id of `pdf`.
  const file = (n: number, zh: string, en: string, name: string, more?: Partial<StoredFile>): StoredFile =>
    bilingual(onDisk(makeId('media', n), en, name, more), { filename: [zh, en] })
  return {
    video: file(0, '扭矩扳手校准示范.mp4', 'Calibrating a torque wrench.mp4', 'lesson.mp4', {
      duration: 200_000,
      ...poster,
    }),
    sound: file(1, '安全早会录音.mp3', 'Morning safety talk.mp3', 'talk.mp3', { duration: 200_000 }),
    pdf: file(2, '装配作业指导书.pdf', 'Assembly work instructions.pdf', 'manual.pdf'),
    word: file(3, '班组长手记.docx', 'Notes of a team leader.docx', 'notes.docx', { translateId: makeId('media', 2) }),
    book: file(4, '星河手册.epub', 'The Starriver handbook.epub', 'handbook.epub'),
    rules: file(6, '上锁挂牌作业规程.pdf', 'Lock-out in six steps.pdf', 'lockout.pdf'),
    picture: file(5, '车间平面图.webp', 'Shop floor plan.webp', 'pictures/plan.webp'),
  }
}
export type Files = ReturnType<typeof makeFiles>

export const makePictures = (): StoredFile[] =>
  pictures.map((name, n) => onDisk(pictureId(n), name, `pictures/${name}`))

/**
 * Uses describe directly, as no file lies on disk to be measured.
 */
export const makePortraits = (members: Member[]): StoredFile[] =>
  members.map((member) =>
    describe(member.headPortrait, `${member.name}.svg`, member.headPortraitPath, portrait(member).length),
  )

/** The bytes of a file that came with the company; the path is one of its own records, never what somebody sent. */
export function readMedia(path: string, members: Member[]): Buffer | undefined {
  // Portraits come first, since the folder knows nothing of their paths.
  const member = members.find(({ headPortraitPath }) => headPortraitPath === path)
  if (member) return Buffer.from(portrait(member))
  // "default/M00/lesson.mp4" becomes "lesson.mp4" in the folder. The start is cut by length
  // without being compared.
  const file = join(folder, path.slice(root.length))
  return existsSync(file) ? readFileSync(file) : undefined
}
/**
 * Unlike readMedia, this throws when there is no such file.
 */
export const readSegment = (name: string): Buffer => readFileSync(join(folder, 'hls', name))
