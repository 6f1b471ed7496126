/*
 * Builds the comments and replies that the local site starts with, and holds those that are added
 * later. Both kinds lie in the one array said, told apart by commentId; praises lie beside it in a
 * map. Samples enter through the same add that later posts use, so all ids draw on one counter.
 * The book hands out its own array and map, and whoever changes them changes the book.
 */
import { fromNow, bilingual, type Company, makeId } from '~/local/site/types'

export interface Said {
  id: string
  businessId: string
  businessType: number
  title: string
  memberId: string
  createTime: number
  content: string
  topStatus?: number
  essenceStatus?: number
  /** Of a reply: the comment, and whose reply it answers. */
  commentId?: string
  toMemberName?: string
  requestId?: string
}

const HOUR = 3_600_000
type Words = [zh: string, en: string]

/** Comments on a course, by the members in turn; the first is pinned. */
const comments: Words[] = [
  [
    '各位同事，学完后请到车间现场对照检查一遍防护用品，有问题直接回复我。&#xemoji1;',
    'Everybody: after the course, please check your gear on the shop floor once more. Questions? Just reply here. &#xemoji1;',
  ],
  [
    '上锁挂牌那一段讲得很清楚，我们班组今天早会就用上了。<div>建议每个班组都照着做一遍：先告知受影响的同事，再停机、断开能源、上锁并挂牌，最后试着启动一次，确认设备真的停住了。上个月二号线就是少了最后一步，差点出事。</div><div>另外，钥匙一定由上锁的人自己保管，换班时当面交接。</div>',
    "The part on lock-out is very clear; we used it at this morning's meeting.<div>I suggest every team walks through it once: tell the colleagues concerned, stop the machine, cut the energy, lock and tag, and at last try to start it, to be sure that it really stands. Last month on line two somebody left out that last step, and it nearly went wrong.</div><div>And the key stays with whoever set the lock; at the change of shift hand it over in person.</div>",
  ],
  ['请问护目镜的更换周期是多久？', 'How often should goggles be replaced?'],
  ['内容实用，三十分钟刚刚好。&#xemoji7;', 'Useful, and half an hour is just right. &#xemoji7;'],
  [
    '应急疏散图在手机上有点小，能不能放一张大图？',
    'The evacuation map is small on a phone. Could we have a larger one?',
  ],
  ['新来的同事一定要看。', 'A must for everybody new.'],
  ['第三节的案例就是我们车间的，印象深刻。', "The case in part three happened in our hall. I won't forget it."],
  ['已完成，收获很大。', 'Done. Learned a lot.'],
  ['希望再出一期叉车安全。', 'Please make one on forklifts too.'],
  ['字幕有一处错字：“挂排”应为“挂牌”。', 'A small slip in the subtitles: “log-out” should read “lock-out”.'],
  ['复习第二遍，还是有新发现。', 'Second time through, and I still found something new.'],
  ['讲师语速很舒服。', 'The lecturer speaks at just the right pace.'],
]
const replies: Words[] = [
  ['一般一年一换，镜片有划痕就马上换。', 'Usually once a year; at once when the glass is scratched.'],
  ['仓库周二、周四可以领新的。', 'The store hands out new ones on Tuesdays and Thursdays.'],
  ['收到，谢谢！&#xemoji3;', 'Got it, thanks! &#xemoji3;'],
]

/** What members have said. Texts are kept as they came; the service sends them with their markup as entities. */
export function makeCommentBook(company: Company) {
  const { members, courses, subjects } = company
  const said: Said[] = []
  // The key is the id of the praise; objectId is what was praised.
  const praises = new Map<string, { objectId: string; memberId: string }>()
  // All samples count back from this one moment, which keeps the distances between them exact.
  const start = fromNow(0)
  let count = 0
  // The counter only grows. The length of said would not do as a number, since deleted rows make
  // it shrink and an id would come up twice.
  const add = (one: Omit<Said, 'id'>): Said => {
    const made = { id: makeId('comment', count++), ...one }
    said.push(made)
    return made
  }
  // add has put the record into said before bilingual gets it, so the words must land in that same
  // object; in a copy they would leave said with empty content. A greater n means an older record:
  // n 0 lies 7 hours before start, n 2 lies 21.
  const sample = (words: Words, n: number, about: Omit<Said, 'id' | 'memberId' | 'createTime' | 'content'>) =>
    bilingual(
      add({
        ...about,
        memberId: members[(n * 5 + 2) % members.length]!.id,
        createTime: start - (n + 1) * 7 * HOUR,
        content: '',
      }),
      { content: words },
    )

  // The second part of each pair becomes the businessType: 1 for courses and the extra sample, 2
  // for subjects.
  const things = [
    ...Object.values(courses).map((thing) => [thing, 1] as const),
    ...Object.values(subjects).map((thing) => [thing, 2] as const),
    [{ id: 'sample', name: 'Lean' }, 1] as const,
  ]
  for (const [{ id: businessId, name: title }, businessType] of things) {
    // The safety course and the sample get all twelve comments, enough to fill more than a short
    // page. The others get three, the fewest that still include the one with replies.
    const isBusy = businessId === courses.safety.id || businessId === 'sample'
    comments.slice(0, isBusy ? comments.length : 3).forEach((words, n) => {
      const { id: commentId } = sample(words, n, {
        businessId,
        businessType,
        title,
        ...(!n && { topStatus: 1 }),
        ...(n === 1 && { essenceStatus: 1 }),
      })
      // Replies hang on the third comment, the question about goggles. As k runs from 0 to 2, n
      // goes 4, 3, 2, so the later a reply stands in the list, the newer it is; the last one also
      // names whom it answers.
      if (n === 2)
        replies.forEach((answer, k) =>
          sample(answer, 4 - k, {
            businessId,
            businessType,
            title,
            commentId,
            ...(k === 2 && { toMemberName: members[2]!.fullName }),
          }),
        )
    })
  }
  return { said, praises, add }
}
export type CommentBook = ReturnType<typeof makeCommentBook>
