/*
 * Builds the knowledge base that the site answers from, and reads it back. makeLibrary adds the
 * company's own knowledge first, then the OWN_FILES, then two items that share the study package;
 * an item's place in that order decides its default figures. libraryOf fetches the library from
 * the call's state and puts its files into the store. entryOf looks an item up through it, and
 * recordOf turns that item into what a client gets.
 */
import type { KnowledgeInfo } from '@/contracts/knowledge'
import { packageFile, packageId } from '@/pages/study/shared/site/courses'
import type { Company } from '~/local/site/company'
import { describe, type StoredFile } from '~/local/site/media'
import { storeOf } from '~/local/site/store'
import { inLanguage } from '~/local/site/texts'
import { fromNow, bilingual, type GuestCall, makeId, refuse, say } from '~/local/site/types'
import { makeCategories, type SiteCategory } from './categories'

export interface Entry extends KnowledgeInfo {
  categoryId: string
  topicIds: string[]
  createTime: number
  /** Of ten, by member. */
  scores: Map<string, number>
  /** Who has paid for it, or needn't. */
  downloaders: Set<string>
}
type Names = readonly [zh: string, en: string]

const DAY = 86_400_000
/** Files that only the knowledge base has: what they are called, and the PDF that they were converted into. */
const OWN_FILES: [kind: number, name: Names, filename: string, convertedTo?: 'pdf' | 'rules'][] = [
  [2, ['班组长手记', 'Notes of a Team Leader'], 'notes.docx', 'pdf'],
  [4, ['每日点检表', 'Daily Inspection Sheet'], 'inspection.xlsx'],
  [5, ['上锁挂牌培训课件', 'Lock-out Slides'], 'lockout.pptx', 'rules'],
  [7, ['交接班须知', 'Handing Over a Shift'], 'handover.txt', 'rules'],
  [8, ['工装夹具模型', 'Model of a Fixture'], 'fixture.step'],
]
/**
 * KINDS[n] and FILES[n] belong to the n-th item of company.knowledge, so all three must agree in
 * order and that list may not outgrow these five. fill also uses this length.
 */
const KINDS = [3, 0, 1, 6, 10]
const FILES = ['pdf', 'video', 'sound', 'book', 'picture'] as const

export function makeLibrary(company: Company) {
  const categories = makeCategories()
  // Items go only into categories that no other category names as its parent.
  const last = categories.filter(({ id }) => !categories.some(({ parentId }) => parentId === id))
  const topics = Object.values(company.topics).map(({ id }) => id)
  const files: StoredFile[] = [packageFile()]
  const entries: Entry[] = []

  function add({
    name,
    ...own
  }: Partial<Omit<Entry, 'name'>> & { name: Names; type: number; resourceId: string }): Entry {
    // Read before the push, so it is the new item's index. Item 9, for example, gets a time nine
    // days back and one mark of 6 + 9 % 5 = 10 from its uploader, while items 4 and 8 have no
    // mark. Whatever is in own is spread last and wins over these defaults.
    const n = entries.length
    const uploader = company.members[(n * 5 + 1) % company.members.length]!
    const entry = bilingual(
      {
        id: makeId('knowledge item', n),
        resourceType: 1,
        auditStatus: 1,
        fileType: 1,
        uploadMemberId: uploader.id,
        uploadMember: {
          get fullName() {
            return uploader.fullName
          },
        },
        integral: n % 3 ? 0 : 5,
        collectionMemberCount: n % 7,
        downloadMemberCount: (n * 13) % 90,
        browseCount: (n * 37) % 640,
        shareScope: 0,
        categoryId: last[(n * 11) % last.length]!.id,
        topicIds: [topics[n % topics.length]!],
        createTime: fromNow(-n * DAY),
        scores: new Map(n % 4 ? [[uploader.id, 6 + (n % 5)]] : []),
        downloaders: new Set<string>(),
        ...own,
      },
      { name },
    )
    entries.push(entry)
    return entry
  }

  Object.values(company.knowledge).forEach((thing, n) =>
    add({
      id: thing.id,
      name: [inLanguage('zh_cn', () => thing.name), inLanguage('en', () => thing.name)],
      type: KINDS[n]!,
      resourceId: company.files[FILES[n]!].id,
      cover: thing.cover,
    }),
  )
  // notes.docx gets the id of the company's PDF as translateId and a flag of 1; inspection.xlsx
  // names no conversion and gets undefined and 0.
  OWN_FILES.forEach(([type, name, filename, convertedTo], n) => {
    const resourceId = makeId('knowledge file', n)
    files.push(
      // The bytes are those of one document.
      describe(resourceId, filename, company.files.word.path, company.files.word.size, {
        translateId: convertedTo && company.files[convertedTo].id,
        translateFlag: convertedTo ? 1 : 0,
      }),
    )
    add({ name, type, resourceId })
  })
  add({ name: ['上锁挂牌互动练习', 'Lock-out Practice'], type: 9, resourceId: packageId })
  add({ name: ['三维装配仿真', 'Assembly Simulation'], type: 11, resourceId: packageId })

  return {
    categories,
    entries,
    files,
    add,
    /** The company looks at uploads before colleagues see them. */
    isReviewed: false,
    /** More documents of the first ones' files, up to so many items. */
    fill(count: number): void {
      // count is the total wanted, not how many to add: with 12 items, fill(20) adds eight and
      // fill(10) none. Item 12 takes its type and file from item 12 % 5 = 2.
      for (let n = entries.length; n < count; n++) {
        const { type, resourceId } = entries[n % KINDS.length]!
        add({ name: [`资料 ${n}`, `Document ${n}`], type, resourceId })
      }
    },
  }
}
export type Library = ReturnType<typeof makeLibrary>

export function libraryOf(call: Pick<GuestCall, 'state'>): Library {
  const library = call.state('knowledge', makeLibrary)
  const { records } = storeOf(call)
  // Runs on every call, so files added to the library later get in too; the check keeps a record
  // that already stands under that id.
  for (const file of library.files) if (!records.has(file.id)) records.set(file.id, file)
  return library
}
export const entryOf = (call: Pick<GuestCall, 'state'>, id: unknown): Entry =>
  libraryOf(call).entries.find((entry) => entry.id === String(id)) ??
  refuse(30117, say('该内容不存在或已被删除', 'This is no longer there'))

export function averageOf({ scores }: Entry): number {
  // Rounded to one decimal: 7, 8 and 8 give 7.666…, then 77 / 10 = 7.7. Without marks it is 0, not
  // a division by zero.
  const all = [...scores.values()]
  return all.length ? Math.round((all.reduce((sum, one) => sum + one, 0) / all.length) * 10) / 10 : 0
}

/** An item as the service gives it. */
export function recordOf({ categories }: Library, entry: Entry): KnowledgeInfo {
  // The Map and the Set would come out of JSON as empty objects, so they are left behind here;
  // categoryId is swapped for the category's id and name, or null if none matches.
  const { scores: _, downloaders: __, topicIds: ___, categoryId, ...record } = entry
  const { id, name }: Partial<SiteCategory> = categories.find((category) => category.id === categoryId) ?? {}
  return { ...record, avgScore: averageOf(entry), knowledgeCategory: id && name ? { id, name } : null }
}
