/*
 * Builds the sample contests and the works entered in them as plain in-memory data.
 * `sampleCompetitions` has to run first, because `sampleWorks` takes its list and picks contests,
 * stages, types and prizes from it by position. Dates are day offsets from the moment of the call,
 * so the contests stay running, over or still to come whenever the data is built. Ids come from
 * `makeId` with a running or given number, so the order of the calls decides who gets which id.
 */
import { picturePath } from '~/local/site/pictures'
import { fromNow, bilingual, type Company, makeId, type Member } from '~/local/site/types'
import type { CompetitionDetail, CompetitionPrize, PublishRecord, WorkFile } from '../shared/match.types'

/**
 * Milliseconds: 24 × 60 × 60 × 1000.
 */
const DAY = 86_400_000
/**
 * Chinese comes first; a swapped pair would still compile.
 */
type Words = [zh: string, en: string]

/**
 * Times are in milliseconds. The flags are 0 or 1 rather than booleans, and code such as
 * `actionsFor` tests them for truth.
 */
export interface Stage {
  id: string
  name: string
  startTime: number
  endTime: number
  worksCommitBegin: number
  worksCommitEnd: number
  isFinish: 0 | 1
  requireVoteFlag: 0 | 1
  requireAudience: 0 | 1
  requireJudges: 0 | 1
  requirePopularity: 0 | 1
  workScoreLimit: number | null
  /** 0: a number up to 10, 1: up to 100, 2: the score table. */
  scoreType: number
  publish: PublishRecord
}
/**
 * `stages` takes the place of the omitted `competitionProcesses`, and `currentProcessId` has to
 * name one of them.
 */
export interface Competition extends Omit<CompetitionDetail, 'competitionProcesses'> {
  stages: Stage[]
  types: { id: string; name: string }[]
}
/**
 * A work's part in one stage, tied to it by `stageId`; votes, scores and opinions belong to that
 * stage alone.
 */
export interface Entry {
  id: string
  stageId: string
  review: number
  /** Waits for review since. */
  since: number
  note?: string
  result?: number
  prizeId?: string
  votes: Set<string>
  /** Hundredths, by who gave them. */
  judges: Record<string, number>
  audience: Record<string, number>
  opinions: { id: string; memberId: string; commentOpinion: string }[]
}
/**
 * `entries` follows the order of the contest's stages, beginning with the first.
 */
export interface Work {
  id: string
  competitionId: string
  memberId: string
  typeId: string
  name: string
  content: string
  coverPath: string
  createTime: number
  /**
   * Member ids; being a set, it counts a member once however often they are added.
   */
  praises: Set<string>
  browseTotal: number
  files: WorkFile[]
  entries: Entry[]
  requestId?: string
}

/**
 * Each call makes its own set, records and list, so two entries don't share votes or scores unless
 * `more` brings them in. `more` is spread last and therefore wins over the defaults, even with an
 * explicit undefined.
 */
export const newEntry = (id: string, stageId: string, more: Partial<Entry> = {}): Entry => ({
  id,
  stageId,
  review: 1,
  since: 0,
  votes: new Set(),
  judges: {},
  audience: {},
  opinions: [],
  ...more,
})

/**
 * Handed as one and the same object to each stage that is over, so treat it as read-only.
 */
const OPEN: PublishRecord = { publishResultFlag: 1, publishScoreFlag: 1, publishEvaluateFlag: 1 }
const CLOSED: PublishRecord = { publishResultFlag: 0, publishScoreFlag: 0, publishEvaluateFlag: 0 }

/** One that is being judged, one judged by a table, one that is over and one that begins soon. */
export function sampleCompetitions({ competitions, organizations, files }: Company): Competition[] {
  // Read once, so that all dates of one call are counted from the same moment.
  const now = fromNow(0)
  const day = (days: number) => now + days * DAY
  // Runs on through all contests: the heats, semi-finals and finals take 0 to 2, then come the
  // judging with 3, the vote with 4 and the call for ideas with 5. Moving a `stage` call changes
  // the ids after it.
  let stages = 0
  // `from` and `to` are days from now. The heats (-20, -6) take works until day -7 and, as -6 is
  // below 0, are finished with everything published. The semi-finals (-5, 9) take works until day
  // 8 and publish nothing yet. `more` comes last and can override any of this.
  const stage = (name: Words, from: number, to: number, more: Partial<Stage> = {}): Stage =>
    bilingual(
      {
        id: makeId('contest stage', stages++),
        startTime: day(from),
        endTime: day(to),
        worksCommitBegin: day(from),
        worksCommitEnd: day(to - 1),
        isFinish: to < 0 ? 1 : 0,
        requireVoteFlag: 1,
        requireAudience: 0,
        requireJudges: 1,
        requirePopularity: 0,
        workScoreLimit: 1,
        scoreType: 0,
        publish: to < 0 ? OPEN : CLOSED,
        ...more,
      } as Stage,
      { name },
    )
  // Ids are counted from 0 within each call, so the first type of one contest has the same id as
  // the first type of another. Look a type up within its own contest.
  const types = (...names: Words[]) =>
    names.map((name, n) => bilingual({ id: makeId('kind of work', n) }, { name }) as { id: string; name: string })
  // `n` only makes the id, while `number` is a field of the prize itself.
  const prize = (n: number, number: number, name: Words, description: Words) =>
    bilingual({ id: makeId('contest prize', n), number }, { name, description }) as CompetitionPrize
  // One list serves all the contests, so a prize has the same id in each of them; `sampleWorks`
  // relies on that.
  const prizes = [
    prize(
      0,
      1,
      ['一等奖', 'First prize'],
      ['奖金 2000 元，作品进入新员工必修课', 'Two thousand yuan, and a place in the course for newcomers'],
    ),
    prize(1, 2, ['二等奖', 'Second prize'], ['奖金 800 元', 'Eight hundred yuan']),
    prize(2, 3, ['三等奖', 'Third prize'], ['', '']),
  ]
  // Holds what the contests have in common; `make` lays the fields of a single contest over it.
  const base = (content: Words) =>
    bilingual(
      {
        scjoinMemberCount: 0,
        browseTotal: 0,
        competitionShareFlag: true,
        competitionPrizes: prizes,
        // A getter looks the name up when it is read, not when this object is written down.
        get holdName() {
          return organizations[0]!.name
        },
        competitionCourses: [
          {
            id: makeId('contest file', 0),
            fileId: files.video.id,
            type: 6,
            fileType: 0,
            get name() {
              return files.video.filename
            },
          },
        ],
        competitionAttachments: [
          {
            id: makeId('contest file', 1),
            attachmentId: files.rules.id,
            attachmentType: 1,
            fileType: 3,
            get name() {
              return files.rules.filename
            },
          },
        ],
      },
      { content },
    )
  // Copies property descriptors instead of values, so a getter in `own` stays a getter. A spread
  // would read it once and keep that text. Fields of `own` replace those of the same name in the
  // base.
  const make = (own: object, content: Words): Competition =>
    Object.defineProperties(base(content), Object.getOwnPropertyDescriptors(own)) as unknown as Competition
  // Takes id, cover and name from the company's own record of the contest, so both stay in step.
  // It has to be the target of `Object.assign`, not a source, or its getter would be read and
  // lost.
  const thing = (key: 'lessons' | 'skills') => ({
    id: competitions[key].id,
    coverPath: competitions[key].cover,
    get name() {
      return competitions[key].name
    },
  })
  // For contests that have no record in the company: id, name and cover are given here.
  const named = (n: number, name: Words, picture: string) =>
    bilingual({ id: makeId('contest', n), coverPath: picturePath(picture) }, { name })
  // Not derived from the stages: the two days have to match the start of the first stage and the
  // end of the last, as -20 and 20 do for the lessons.
  const during = (from: number, to: number) => ({ competitionBegin: day(from), competitionEnd: day(to) })

  // One stage is over, one is running and one is to come; `currentProcessId` below points at the
  // running one, index 1.
  const lessons = [
    stage(['初赛', 'Heats'], -20, -6),
    stage(['复赛', 'Semi-finals'], -5, 9, { requireAudience: 1 }),
    stage(['决赛', 'Finals'], 10, 20),
  ]
  // Without the vote flag, `sampleWorks` gives the entries of this stage no votes.
  const skills = [stage(['作品评比', 'Judging'], -8, 6, { scoreType: 2, requireVoteFlag: 0 })]
  // Ends on day -30, so `stage` marks it finished and publishes its results.
  const posters = [stage(['评选', 'The vote'], -60, -30, { requireAudience: 1 })]
  const ideas = [stage(['征集', 'Call for ideas'], 6, 30, { scoreType: 1 })]
  // The order counts: `sampleWorks` refers to the contests as 0, 1 and 2. The fourth hasn't begun
  // and gets no works.
  return [
    make(
      Object.assign(thing('lessons'), {
        ...during(-20, 20),
        currentStatus: 2,
        requireRegist: 1,
        registBegin: day(-25),
        registEnd: day(8),
        currentProcessId: lessons[1]!.id,
        stages: lessons,
        types: types(['操作技能', 'Skills'], ['安全', 'Safety'], ['待人接物', 'Working together']),
      }),
      [
        '<p>把您最拿手的一件事，用不超过五分钟讲清楚。手机拍摄即可，讲得明白最重要。</p>',
        '<p>Explain one thing that you do best, in no more than five minutes. A phone will do: being clear counts most.</p>',
      ],
    ),
    make(
      Object.assign(thing('skills'), {
        ...during(-8, 6),
        currentStatus: 2,
        requireRegist: 0,
        currentProcessId: skills[0]!.id,
        stages: skills,
        types: types(['装配', 'Assembly'], ['检验', 'Inspection']),
      }),
      ['<p>拍下您装配的成品，附上关键尺寸。</p>', '<p>Show what you put together, with its main measures.</p>'],
    ),
    make(
      Object.assign(named(2, ['安全海报大赛', 'Safety Poster Contest'], 'cone'), {
        ...during(-60, -30),
        currentStatus: 3,
        requireRegist: 0,
        currentProcessId: posters[0]!.id,
        stages: posters,
        types: types(['海报', 'Poster']),
      }),
      ['<p>一张海报，一条安全提醒。</p>', '<p>One poster, one thing to keep in mind.</p>'],
    ),
    make(
      Object.assign(named(3, ['改善提案大赛', 'Better Ideas Contest'], 'bulb'), {
        ...during(6, 30),
        currentStatus: 1,
        requireRegist: 1,
        registBegin: day(2),
        registEnd: day(12),
        currentProcessId: ideas[0]!.id,
        stages: ideas,
        types: types(['提案', 'Idea']),
      }),
      [
        '<p>哪里可以更好？写下来，我们一起改。</p>',
        '<p>What could be better? Write it down, and we change it together.</p>',
      ],
    ),
  ]
}

/** What the works show, in their order. */
const covers = [
  ...['wrench', 'stopwatch', 'rulers', 'checklist', 'talk', 'workshop'],
  ...['magnifier', 'shield', 'firstaid', 'truck', 'megaphone'],
]

/** `inStages`: what became of the work in each stage that it was in. */
export function sampleWorks({ members, files }: Company, competitions: Competition[]): Work[] {
  // There has to be at least one lecturer, as the sample opinion below is signed by the first.
  // Jurors score each entry with a `result`: 780 + 60 for each place in the jury + 10 × `n`, so
  // the second juror gives work 7 a 910, which is 9.10 points.
  const jury = members.filter(({ roles }) => roles.includes('lecturer'))
  /** Neither the jury votes, nor do authors for themselves. */
  const votersFor = (author: Member) =>
    members.filter((one) => one !== author && !jury.includes(one)).map(({ id }) => id)
  // Runs on over all works, so that entry ids stay unique: works 0 to 3 have two entries each and
  // take 0 to 7, and work 4 goes on with 8.
  let entries = 0
  // `competition` and `author` are positions in their lists. `n` makes the id and also drives the
  // invented figures, so it has to be unique and have a cover: there are eleven, for 0 to 10.
  // Views are 480 - 31 × `n`, which would fall below zero from 16 on.
  const work = (
    n: number,
    competition: number,
    author: number,
    name: Words,
    content: Words,
    inStages: Partial<Entry>[],
  ) => {
    const { id: competitionId, stages, types } = competitions[competition]!
    // Works 0, 3, 6 and 9 come with the video, the others with the picture; `fileType` below
    // follows this choice.
    const file = n % 3 ? files.picture : files.video
    // Work 4 as an example: 4 % 3 picks type 1, it was made 5 × 0.4 = 2 days after the first stage
    // began, and 20 % 9 lets the first two members praise it. Voter `m` votes where `m` × 6
    // divides by 3, so all of them do; for work 0 it is every third voter.
    return bilingual(
      {
        id: makeId('work', n),
        competitionId,
        memberId: members[author]!.id,
        typeId: types[n % types.length]!.id,
        coverPath: picturePath(covers[n]!),
        createTime: stages[0]!.startTime + (n + 1) * 0.4 * DAY,
        praises: new Set(members.slice(0, (n * 5) % 9).map(({ id }) => id)),
        browseTotal: 480 - n * 31,
        files: [
          {
            fileId: file.id,
            fileType: file === files.video ? 6 : 2,
            get name() {
              return file.filename
            },
          },
        ],
        entries: inStages.map((more, at) =>
          newEntry(makeId('stage work', entries++), stages[at]!.id, {
            votes: new Set(
              votersFor(members[author]!).filter((_, m) => stages[at]!.requireVoteFlag && (m * (n + 2)) % 3 === 0),
            ),
            ...(more.result && { judges: Object.fromEntries(jury.map(({ id }, m) => [id, 780 + m * 60 + n * 10])) }),
            ...more,
          }),
        ),
      } as Omit<Work, 'name' | 'content'>,
      { name, content },
    ) as Work
  }
  // Read from the first contest but given to works of the third, which works because both hold the
  // same prize list.
  const [first, second, third] = competitions[0]!.competitionPrizes!.map(({ id }) => id)
  // One object, shared by the two works that carry it.
  const opinion = bilingual(
    { id: makeId('opinion', 0), memberId: jury[0]!.id },
    {
      commentOpinion: ['画面简洁，一眼就懂。', 'Plain and clear: one look is enough.'],
    },
  ) as Entry['opinions'][0]
  // The first number equals the place in this list. The last argument has one item for each stage
  // reached, from the first on; an empty one still makes an entry, but without scores from the
  // jury.
  return [
    work(
      0,
      0,
      8,
      ['《一分钟讲清扭矩》', '“Torque in One Minute”'],
      ['为什么拧得越紧越不安全。', 'Why tighter is not safer.'],
      [{ result: 1 }, {}],
    ),
    work(
      1,
      0,
      5,
      ['交接班五分钟', 'Five Minutes Between Shifts'],
      ['一张卡片，六个问题。', 'One card, six questions.'],
      [{ result: 1 }, {}],
    ),
    work(
      2,
      0,
      6,
      ['影子板这样做', 'Make Your Own Shadow Board'],
      ['换线时不再找工装。', 'No more looking for fixtures.'],
      [{ result: 1 }, {}],
    ),
    work(
      3,
      0,
      7,
      ['看懂检验单', 'How to Read an Inspection Sheet'],
      ['三个数字说明一切。', 'Three figures tell it all.'],
      [{ result: 1 }, {}],
    ),
    work(
      4,
      0,
      10,
      ['给客户讲清交期', 'Telling Customers When'],
      ['说到做到的四句话。', 'Four sentences that hold.'],
      [{ result: 2 }],
    ),
    work(5, 1, 6, ['减速器总成', 'A Gear Unit'], ['装配用时 42 分钟。', 'Put together in 42 minutes.'], [{}]),
    work(
      6,
      1,
      7,
      ['轴承座检验记录', 'A Bearing Block, Measured'],
      ['十二个尺寸，全部合格。', 'Twelve measures, all within the limits.'],
      [{}],
    ),
    work(
      7,
      2,
      6,
      ['先停机，再伸手', 'Stop It First'],
      ['上锁挂牌，一步不少。', 'Lock and tag: every step counts.'],
      [{ result: 1, prizeId: first, opinions: [opinion] }],
    ),
    work(
      8,
      2,
      0,
      ['手指只有十根', 'You Have Ten Fingers'],
      ['戴好手套，再开工。', 'Gloves on, then begin.'],
      [{ result: 1, prizeId: second, opinions: [opinion] }],
    ),
    work(
      9,
      2,
      11,
      ['通道不是仓库', 'An Aisle Is No Store'],
      ['请把它留给人。', 'Leave it to people.'],
      [{ result: 1, prizeId: third }],
    ),
    work(10, 2, 7, ['看见就说', 'See It, Say It'], ['隐患不过夜。', 'No hazard stays overnight.'], [{ result: 2 }]),
  ]
}
