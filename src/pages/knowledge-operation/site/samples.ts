/*
 * Builds the data that the knowledge book starts with: sharer accounts, their columns, articles
 * and comments. The order is fixed by the references: a column needs its account's id, an article
 * both, a comment its article. Nearly everything about an article follows by arithmetic from one
 * number n, which picks its cover, kind, column, author and figures. Inserting a title in texts
 * therefore shifts all of these for the titles after it, ids included.
 */
import { picturePath, pictureId } from '~/local/site/pictures'
import { fromNow, bilingual, type Company, makeId } from '~/local/site/types'
import type { Account, Column, StoredArticle, StoredComment } from './knowledgeBook'
import { lockedFileId } from './lockedFiles'
import * as texts from './texts'

const HOUR = 3_600_000
type Words = readonly [zh: string, en: string]
const [TEXT, MEDIA, FILE] = [0, 1, 2] as const

/** Who publishes under which name; the first belongs to a person and has the columns that cost something. */
const sharers: readonly { members: readonly string[]; enjoyType: 0 | 1 | 2; name?: Words; desc: Words }[] = [
  {
    members: ['hemingyuan'],
    enjoyType: 0,
    desc: ['二十年质量人，喜欢把复杂的事讲简单。', 'Twenty years in quality. Likes plain words.'],
  },
  {
    members: ['annareed'],
    enjoyType: 0,
    desc: ['结构工程师，业余教英语。', 'Structural engineer, teaches English as well.'],
  },
  {
    members: ['xuqing', 'madong', 'hemingyuan'],
    enjoyType: 1,
    name: ['总装改善小组', 'Assembly Improvers'],
    desc: ['每周一次改善，每次只改一处。', 'One improvement a week, one thing at a time.'],
  },
  {
    members: ['sunyue', 'luxiaobei'],
    enjoyType: 2,
    name: ['人力资源部', 'People and Learning'],
    desc: ['培训通知和学习资料。', 'News and material on training.'],
  },
  { members: ['fanglei'], enjoyType: 0, desc: ['工艺工程师，表格爱好者。', 'Process engineer and friend of sheets.'] },
]

/** What the articles show, in the order of their titles; some have no picture. */
const covers = [
  ...[
    'workshop',
    'chart',
    'talk',
    '',
    'wrench',
    'sheet',
    'path',
    '',
    'truck',
    'bulb',
    'robot',
    '',
    'cone',
    'magnifier',
  ],
  ...['board', '', 'sapling', 'microphone', 'rulers', '', 'lathe', 'checklist', 'lab', '', 'plan', 'circuit', 'cup'],
]

/** What the sample company has shared before the site started. */
export function makeSamples(company: Company) {
  const { members, files, topics } = company
  const start = fromNow(0)
  // The names in sharers must exist in the company; an unknown one gives undefined, and reading
  // its id fails while the samples are built.
  const member = (name: string) => members.find((one) => one.name === name)!

  const accounts = sharers.map(({ members: names, enjoyType, name, desc }, n): Account => {
    const [first] = names.map(member)
    const base = {
      id: makeId('sharer account', n),
      enjoyType,
      headPortraitPath: first!.headPortraitPath,
      topicIds: [Object.values(topics)[n % 5]!.id],
      memberIds: names.map((one) => member(one).id),
      inviteCode: String(314_159 + n * 1111),
      auditStatus: 1 as const,
      isSeen: true,
    }
    if (name) return bilingual(base, { name, desc })
    const own = bilingual(base, { desc })
    // A personal account shows its member's current full name, read again at each access. The
    // setter lets an assignment replace the getter with a plain value, which configurable permits;
    // with a getter alone, assigning would throw.
    return Object.defineProperty(own, 'name', {
      get: () => first!.fullName,
      set: (value: string) => Object.defineProperty(own, 'name', { value, writable: true, enumerable: true }),
      enumerable: true,
      configurable: true,
    }) as Account
  })

  // The owning account by column: columns 0, 1 and 2 belong to accounts 0, 2 and 1. Another column
  // in texts needs an entry here and a picture name below; without the owner, reading the
  // account's id throws.
  const owners = [0, 2, 1]
  const columns = texts.columns.map(({ title, introduce, price }, n): Column =>
    bilingual(
      {
        id: makeId('special column', n),
        coverPath: picturePath(['rulers', 'summit', 'blueprint'][n]!),
        accountId: accounts[owners[n]!]!.id,
        subscriptionPrice: price,
        read: 12_640 - n * 5200,
      },
      { title, introduce },
    ),
  )

  /** What has to be subscribed: a text, a document with its trial pages, a video, and a book without a trial part. */
  const locked: Record<number, Partial<StoredArticle>> = {
    1: { columnId: columns[0]!.id },
    5: { columnId: columns[0]!.id, type: FILE, attachmentId: lockedFileId(0), partAttachmentId: files.rules.id },
    9: { columnId: columns[0]!.id, type: MEDIA, attachmentId: lockedFileId(1) },
    13: { columnId: columns[2]!.id, type: FILE, attachmentId: lockedFileId(2) },
  }
  // Picked by n % 6. The entry in locked is spread later and wins: n = 5 would be the sound here,
  // but becomes the locked document.
  const kinds: Partial<StoredArticle>[] = [
    {},
    {},
    { type: MEDIA, attachmentId: files.video.id },
    {},
    { type: FILE, attachmentId: files.pdf.id },
    { type: MEDIA, attachmentId: files.sound.id },
  ]
  // An empty cover name falls back to the workshop picture, hence || and not ??. The placeholder
  // in the text thus gets a picture even where the article has no cover.
  const picture = (n: number) => `<img src="${picturePath(covers[n % covers.length] || 'workshop')}">`
  const part = ([zh, en]: Words, n: number): Words => [
    zh.replace('<picture>', picture(n)),
    en.replace('<picture>', picture(n)),
  ]

  function article(n: number, id: string, topicId: string): Omit<StoredArticle, 'title'> {
    // A locked article keeps its given column. Of the rest, those with n % 6 equal to 2 go into
    // column 1, so n = 8 does, while n = 4 has none. The account is then the column's owner, as
    // the editor demands too; without a column it rotates: n = 4 gives 14 % 5 = 4.
    const columnId = locked[n]?.columnId ?? (n % 6 === 2 ? columns[1]!.id : '')
    const column = columns.find(({ id: own }) => own === columnId)
    const account =
      accounts.find(({ id: own }) => own === column?.accountId) ?? accounts[(n * 3 + 2) % accounts.length]!
    const cover = covers[n % covers.length]!
    const [open, rest] = texts.body
    const opening = part(open, n)
    // The trial part is literally the beginning of the whole text, since both are made from the
    // same opening.
    const whole: Words = [opening[0] + rest[0], opening[1] + rest[1]]
    // The age grows with the square of n: 2 hours for n = 0, 27 for n = 5. Readings and praise
    // fall as n rises, and praised would drop below zero from n = 29 (86 - 87). The spreads of
    // kinds and locked stand last because they override the type and files above them.
    return bilingual(
      {
        id,
        type: TEXT,
        coverId: cover && pictureId(cover),
        coverPath: cover && picturePath(cover),
        attachmentId: '',
        partAttachmentId: '',
        shareId: account.id,
        memberId: account.memberIds[0]!,
        columnId,
        isFree: false,
        topicIds: [topicId],
        communityIds: texts.communities.flatMap(({ topic }, k) =>
          topics[topic].id === topicId ? makeId('circle', k) : [],
        ),
        status: 1,
        isRecommend: n % 5 === 0 ? (1 as const) : (0 as const),
        isSetTop: n === 3 ? (1 as const) : (0 as const),
        createTime: start - (n * n + 2) * HOUR,
        readNum: 1280 - n * 41,
        praised: 86 - n * 3,
        rewarded: n % 4,
        ...(kinds[n % kinds.length] as object),
        ...locked[n],
      },
      { introduction: texts.introductions[n % texts.introductions.length]!, content: whole, partContent: opening },
    )
  }
  const named = Object.values(company.articles).map((thing, n) => {
    // These take n = 0, 3, 6 and so on, the titled ones 1, 2, 3 upwards, so two articles can share
    // n and differ in id.
    const own = article(n * 3, thing.id, topics.lean.id)
    // The title follows the thing's name until the article is saved. Object.assign in the book's
    // save then calls the setter, which puts a plain value in the getter's place.
    return Object.defineProperty(own, 'title', {
      get: () => thing.name,
      set: (value: string) => Object.defineProperty(own, 'title', { value, writable: true, enumerable: true }),
      enumerable: true,
      configurable: true,
    }) as StoredArticle
  })
  const articles: StoredArticle[] = [
    ...named,
    ...texts.titles.map(([zh, en, topic], n) =>
      bilingual(article(n + 1, makeId('shared article', n), topics[topic].id), { title: [zh, en] }),
    ),
  ]

  let count = 0
  // The order of the fields matters, as count is raised in the middle: id and member use the old
  // value, time and praise the new. The first comment gets number 0, an age of one hour and 7 % 5
  // = 2 for praised.
  const said = (words: Words, about: Pick<StoredComment, 'articleId' | 'discussId' | 'toMemberId'>): StoredComment =>
    bilingual(
      {
        id: makeId('article comment', count),
        ...about,
        memberId: members[(count * 5 + 1) % members.length]!.id,
        createTime: start - (++count % 40) * HOUR,
        praised: (count * 7) % 5,
      },
      { content: words },
    )
  // The first n % 5 comments are skipped, so article 0 has the full set and article 3 lacks three.
  const comments = articles.flatMap(({ id: articleId, memberId }, n) =>
    texts.comments.slice(n % 5).map((words) => said(words, { articleId, toMemberId: memberId })),
  )
  // The replies hang on the first comment of the first article, so they are made once it exists.
  // They share the running count, and their ids go on from the last comment.
  const [first] = comments
  comments.push(
    ...texts.replies.map((words) =>
      said(words, { articleId: first!.articleId, discussId: first!.id, toMemberId: first!.memberId }),
    ),
  )
  return { accounts, columns, articles, comments }
}
