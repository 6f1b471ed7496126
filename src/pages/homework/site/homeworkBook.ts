/*
 * Keeps the sample company's homework and the answers to it in memory, with the rules for handing
 * in and marking. `commit` puts an answer in review, `audit` moves it on to passed or returned,
 * and only a returned one can be replaced. Everything reads the one `works` array, whose entries
 * are changed in place, so whoever holds an entry sees its later state. Both steps accept a
 * repeated call without a second effect.
 */
import type { StoredFile } from '~/local/site/media'
import { fromNow, bilingual, type Company, makeId, type Member, refuse, say } from '~/local/site/types'
import {
  IN_REVIEW,
  PASSED,
  RETURNED,
  type WorkAnswer,
  type WorkAudit,
  type WorkFile,
  type WorkVerdict,
} from '../homework.types'

const DAY = 86_400_000

export interface Homework {
  id: string
  name: string
  description: string
  attachments: WorkFile[] | null
  auditorIds: string[]
}
/**
 * One member's answer to one homework. There is at most one for each pair, since `commit` changes
 * an entry that it finds and adds one only where there is none. `auditorId` lets `audit` recognise
 * a verdict that the same marker sends again.
 */
export interface Work {
  homework: Homework
  member: Member
  finishStatus: number
  answer: WorkAnswer
  commitTime: number
  audit?: WorkAudit & { auditorId: string }
}

const toFile = (file: StoredFile): WorkFile => ({
  attachmentId: file.id,
  size: file.size,
  // Read from the stored file at each access, not fixed when the book is made.
  get name() {
    return file.filename
  },
})

/** All homework of the company: courses, subjects, tasks and to-dos ask here. Tests read it with `site.state('homework', makeHomeworkBook)`. */
export function makeHomeworkBook({ members, files }: Company) {
  // Every teacher may mark every homework. The sample verdicts below are by the first of them, so
  // the company needs at least one.
  const auditorIds = members.filter(({ roles }) => roles.includes('teacher')).map(({ id }) => id)
  const homeworks = (
    [
      [
        '写下您车间的三个改善点',
        'Three Things to Improve in Your Hall',
        '<p>在您的车间走一圈，找出三个可以改善的地方：</p><ul><li>现在是什么样，最好拍一张照片</li><li>为什么会这样</li><li>您建议怎么改</li></ul>',
        '<p>Walk through your hall and find three things that could be better:</p><ul><li>what it is like now, with a picture if you can</li><li>why it is so</li><li>what you would change</li></ul>',
        files.picture,
      ],
      [
        '画一张鱼骨图',
        'Draw a Fishbone Chart',
        '<p>选一个最近出现过的质量问题，从人、机、料、法、环五个方面画出原因。</p>',
        '<p>Take a recent quality problem and draw its causes: people, machines, material, method, surroundings.</p>',
        undefined,
      ],
      [
        '手绘一张零件草图',
        'Sketch a Part by Hand',
        '<p>选一个手边的小零件，画出主视图和俯视图，标注三个主要尺寸，拍照上传。</p>',
        '<p>Take a small part at hand. Draw it from the front and from above with its three main measures, and send a photo.</p>',
        files.pdf,
      ],
    ] as const
  ).map(([zh, en, taskZh, taskEn, file], n): Homework =>
    bilingual(
      { id: makeId('homework', n), attachments: file ? [toFile(file)] : null, auditorIds },
      { name: [zh, en], description: [taskZh, taskEn] },
    ),
  )

  // `n` and `homework` are places in `members` and `homeworks`. `days` counts back and may be a
  // fraction: 0.2 is 17,280,000 ms, or 4.8 hours. `more` is spread last, so it can replace the
  // status "in review".
  const by = (n: number, homework: number, days: number, zh: string, en: string, more: Partial<Work> = {}): Work => ({
    homework: homeworks[homework]!,
    member: members[n]!,
    finishStatus: IN_REVIEW,
    commitTime: fromNow(-days * DAY),
    answer: bilingual({ attachments: null }, { content: [zh, en] }),
    ...more,
  })
  // The marker's name is looked up at each access. `defineProperty` hides a property from
  // spreading and JSON unless it is `enumerable`. The score is in tenths: 850 means 85 points.
  const said = (isPassed: boolean, score: number, days: number, zh: string, en: string): Work['audit'] =>
    Object.defineProperty(
      bilingual(
        { isPassed, score, auditTime: fromNow(-days * DAY), auditorId: auditorIds[0]! },
        { comments: [zh, en] },
      ) as Work['audit'] & object,
      'auditorName',
      { get: () => members.find(({ id }) => id === auditorIds[0])!.fullName, enumerable: true },
    )
  // Two answers wait, one has passed and one came back. Their order matters: markers are given the
  // first waiting one in this array.
  const works = [
    by(
      6,
      0,
      1,
      '<p>1. 拧紧枪挂得太高，每次都要踮脚。</p><p>2. 空料箱堆在通道上。</p><p>3. 交接班只靠口头，容易漏。</p>',
      '<p>1. The wrench hangs too high: we stand on our toes.</p><p>2. Empty boxes block the way.</p><p>3. Shifts hand over by word of mouth, and things get lost.</p>',
    ),
    by(
      8,
      0,
      0.2,
      '<p>换线时找工装要十分钟，建议做影子板。</p>',
      '<p>Finding the fixtures takes ten minutes at each change. A shadow board would help.</p>',
    ),
    by(
      7,
      1,
      12,
      '<p>问题：外壳划伤。主要原因在周转箱没有隔板。</p>',
      '<p>Problem: scratched housings. Main cause: the boxes have no dividers.</p>',
      {
        finishStatus: PASSED,
        audit: said(
          true,
          850,
          10,
          '原因找得准，可以再补上数据。',
          'You found the cause. Figures would make it stronger.',
        ),
      },
    ),
    by(0, 2, 6, '<p>我画的是定位销。</p>', '<p>I drew a locating pin.</p>', {
      finishStatus: RETURNED,
      audit: said(
        false,
        400,
        5,
        '主视图画对了，请补上俯视图和直径。',
        'The front view is right. Please add the view from above and the diameter.',
      ),
    }),
  ]

  const homeworkOf = (id: string): Homework =>
    homeworks.find((one) => one.id === id) ??
    refuse(30611, say('作业不存在或已被删除', 'This homework does not exist any more'))
  // Undefined where nothing was handed in, even for an unknown homework, whereas `homeworkOf`
  // refuses that.
  const workOf = (id: string, memberId: string) =>
    works.find(({ homework, member }) => homework.id === id && member.id === memberId)
  /** What a marker has to do, or has done; nobody marks their own. */
  const toAudit = (auditorId: string, isWaiting = true) =>
    works.filter(
      ({ homework, member, finishStatus }) =>
        homework.auditorIds.includes(auditorId) &&
        member.id !== auditorId &&
        (finishStatus === IN_REVIEW) === isWaiting,
    )

  return {
    homeworks,
    works,
    homeworkOf,
    workOf,
    toAudit,
    stateOf: (id: string, memberId: string): number => workOf(id, memberId)?.finishStatus ?? 0,

    /** An answer that got lost on its way back is sent again: it counts once. */
    commit(member: Member, { id, content, attachments }: WorkAnswer & { id: string }): void {
      // Repeats are found by comparing JSON text, which depends on the order of the keys; what is
      // stored below is this same object.
      const answer = { content, attachments }
      const known = workOf(id, member.id)
      // While an answer waits or has passed, the same one again ends quietly and keeps its
      // `commitTime`, and a different one is refused. A returned answer skips this and may even be
      // sent unchanged.
      if (known && known.finishStatus !== RETURNED) {
        if (JSON.stringify(known.answer) === JSON.stringify(answer)) return
        refuse(30612, say('这份作业已经提交过了', 'This homework was already handed in'))
      }
      // Files alone are enough; null and an empty list both count as no files.
      if (!content && !attachments?.length) refuse(30613, say('请先写下答案', 'There is no answer yet'))
      const fresh = { answer, finishStatus: IN_REVIEW, commitTime: Date.now() }
      // `fresh` has no `audit`, so the last verdict stays on the entry when a returned answer is
      // replaced. For a first answer, `homeworkOf` refuses an unknown id before anything is added.
      if (known) Object.assign(known, fresh)
      else works.push({ homework: homeworkOf(id), member, ...fresh })
    },
    // Looks among both the waiting and the finished answers of this marker, so that a repeated
    // verdict still finds its entry. Strangers and the author find none and are refused. The
    // result is the next answer that waits, or undefined.
    audit(auditor: Member, { id, memberId, isPassed, score, comments }: WorkVerdict): Work | undefined {
      const work =
        toAudit(auditor.id)
          .concat(toAudit(auditor.id, false))
          .find(({ homework, member }) => homework.id === id && member.id === memberId) ??
        refuse(30614, say('您不能审核这份作业', "You can't review this homework"))
      const { audit: last, finishStatus } = work
      if (finishStatus !== IN_REVIEW) {
        // Already marked: only the same marker with the same verdict and comments gets through,
        // and nothing is written. An answer handed in anew is in review again, so its old audit
        // doesn't lead here.
        if (last?.auditorId !== auditor.id || last.isPassed !== isPassed || last.comments !== comments)
          refuse(30615, say('这份作业已经审核过了', 'This homework was already reviewed'))
      } else {
        // Written as a negated range so that NaN is refused too; 1000 tenths are 100 points, and
        // leaving the score out is allowed.
        if (score !== undefined && !(score >= 0 && score <= 1000))
          refuse(30616, say('评分超出范围', 'This mark is out of range'))
        Object.assign(work, {
          finishStatus: isPassed ? PASSED : RETURNED,
          audit: {
            isPassed,
            score,
            comments,
            auditTime: Date.now(),
            auditorName: auditor.fullName,
            auditorId: auditor.id,
          },
        })
      }
      // The answer just marked is no longer in review, so it can't come up as its own successor.
      return toAudit(auditor.id)[0]
    },
  }
}
