/*
 * Holds in memory a company's coach projects, the passes that members make through their
 * questions, and the last answer per member, project and question. The projects are built once
 * from the table of names, the question bank and the guide; passes and answers grow afterwards.
 * The returned book hands out its live arrays and maps, so whatever a caller sets in the map from
 * `answersOf` is what `figures` counts next. Questions aren't stored by node: `questionsAt` works
 * out their place from the order of the project's leaves.
 */
import { makeCoach } from '@/pages/study/site/documentGuide.site'
import { fromNow, bilingual, type Company, makeId, refuse, say } from '~/local/site/types'
import type { CoachMapNode, Verdict } from '../coach.types'
import { BANK, type BankQuestion } from './bank'

const DAY = 86_400_000

export interface Answer {
  answer: string
  isRight: Verdict
  at: number
}
interface Pass {
  id: string
  memberId: string
  projectId: string
  /** Places in the project's bank. */
  sequences: number[]
  isOver: boolean
}
interface Project {
  id: string
  name: string
  endTime: number
  nodes: CoachMapNode[]
  questions: BankQuestion[]
  /** Whoever it was set up for. */
  isMine: boolean
}

/**
 * The days go through `DAY` into the end time, so a negative number lies before now. Negative ones
 * are also marked `isMine`, as are the first four rows: order matters here, not just content.
 */
const NAMES: [zh: string, en: string, days: number][] = [
  ['数控车床操作教练', 'CNC Lathe Coach', 20],
  ['装配扭矩专项练习', 'Tightening Torque', 9],
  ['量具与公差', 'Gauges and Tolerances', 3],
  ['单位换算每日练', 'Units, Day by Day', 40],
  ['主轴转速速算', 'Spindle Speeds by Heart', 15],
  ['首件检验要点', 'First Parts', 30],
  ['班组长质量课', 'Quality for Team Leaders', 12],
  ['刀具寿命管理', 'Tool Life', 25],
  ['图纸识读入门', 'Reading Drawings', 60],
  ['设备点检教练', 'Daily Machine Checks', 7],
  ['新员工上岗练习', 'The First Weeks', -4],
  ['去年质量月题库', "Last Year's Quality Month", -200],
]

/** What the coach of the company has set up, and how its members fare. Tests change `judging` and read the answers. */
export function makeCoachBook(company: Company) {
  const guide = makeCoach(company)
  const textbook = { textbookCopyId: company.files.pdf.id }
  const projects = NAMES.map(([zh, en, days], n): Project => {
    // The first one belongs to a course as well: its map is that of the course's guide.
    const nodes = n
      ? ['基础', '应用', '常见错误'].map((part, at) =>
          bilingual(
            { id: makeId(`coachNode ${n}`, at), parentId: '', levelType: 1 },
            {
              name: [part, ['Basics', 'At work', 'Common mistakes'][at]!],
            },
          ),
        )
      : guide.nodes
    // Later projects take up to 24 questions, each starting 12 further on, so neighbours overlap
    // by half: project 1 covers places 12 to 35, project 2 covers 24 to 47. Where the bank ends
    // sooner, `slice` gives fewer.
    return bilingual(
      {
        id: n ? makeId('coachProjects', n) : guide.projectId,
        endTime: fromNow(days * DAY),
        nodes: nodes as CoachMapNode[],
        questions: n ? BANK.slice(n * 12, n * 12 + 24) : BANK,
        isMine: n < 4 || days < 0,
      },
      { name: [zh, en] },
    )
  })
  const passes: Pass[] = []
  const answers = new Map<string, Map<string, Answer>>()
  const answersOf = (memberId: string, projectId: string) => {
    // Member and project make one key: a question that two projects share is answered separately
    // in each.
    const key = `${memberId} ${projectId}`
    // The new map is stored before it is returned, so a caller may write to it straight away.
    return answers.get(key) ?? answers.set(key, new Map()).get(key)!
  }
  // Colleagues were here before.
  company.members.slice(0, 6).forEach(({ id, name }, place) => {
    // The member at place 0 gets 12 answers, the one at place 5 up to 57; places 0, 4, 8 and so on
    // are wrong, so 12 answers hold 3 errors and an accuracy of 75. `linxia` is skipped and starts
    // with nothing.
    if (name !== 'linxia')
      BANK.slice(0, 12 + place * 9).forEach((question, n) =>
        answersOf(id, projects[0]!.id).set(question.id, { answer: '0', isRight: n % 4 ? 1 : 0, at: 0 }),
      )
  })

  const projectOf = (id = '') =>
    projects.find((project) => project.id === id) ??
    refuse(860014, say('该教练项目不存在', 'There is no such project of the coach'))
  // Leaves keep the order of `nodes`, and questions are dealt by that order: adding or moving a
  // node deals them anew.
  const leavesOf = ({ nodes }: Project) => nodes.filter(({ id }) => !nodes.some(({ parentId }) => parentId === id))
  /** A node has the questions of all leaves below it. */
  function questionsAt(project: Project, nodeId: string): BankQuestion[] {
    const leaves = leavesOf(project)
    // Climbs from a leaf through its parents, and a node counts as below itself, so asking for a
    // leaf gives its own questions. The parents must not form a circle, or the climb never ends.
    const isBelow = (node: CoachMapNode): boolean =>
      node.id === nodeId || project.nodes.some((other) => other.id === node.parentId && isBelow(other))
    // Dealt in turn: with three leaves the first has questions 0, 3, 6 and so on, which makes 8 of
    // 24.
    return project.questions.filter((_, n) => isBelow(leaves[n % leaves.length]!))
  }
  function figures(memberId: string, project: Project, questions: readonly BankQuestion[]) {
    const own = answersOf(memberId, project.id)
    // Unanswered questions vanish here, because `flatMap` flattens the empty array away.
    const given = questions.flatMap(({ id }) => own.get(id) ?? [])
    const answerRightCount = given.filter(({ isRight }) => isRight === 1).length
    const accuracy = given.length ? Math.round((answerRightCount / given.length) * 100) : 0
    // Accuracy is measured against the answers given, mastery against all questions. With 5 right
    // of 6 given out of 24, accuracy is 83 but the share is 0.21, which is degree 2; degree 3
    // needs 15 right.
    const share = questions.length ? answerRightCount / questions.length : 0
    return {
      questionNumber: questions.length,
      answerCount: given.length,
      errorCount: given.filter(({ isRight }) => isRight === 0).length,
      answerRightCount,
      accuracy,
      masteryDegree: share > 0.6 ? 3 : share > 0.2 ? 2 : 1,
    }
  }

  return {
    projects,
    passes,
    answersOf,
    projectOf,
    questionsAt,
    figures,
    textbook,
    reports: new Map<string, number>(),
    /** Milliseconds that an essay takes to be judged, and a report to be written. */
    judging: 5000,
    /** A new one ends the member's last: its answers count, and its page is told. */
    begin(memberId: string, project: Project, questions: readonly BankQuestion[]): Pass {
      for (const pass of passes) if (pass.memberId === memberId && pass.projectId === project.id) pass.isOver = true
      // `indexOf` compares by identity, so the questions must be the project's own objects; a copy
      // would be stored as -1. The id comes from the length of `passes`, so taking passes out
      // would use a number twice.
      const pass = {
        id: makeId('coachPass', passes.length),
        memberId,
        projectId: project.id,
        sequences: questions.map((question) => project.questions.indexOf(question)),
        isOver: false,
      }
      passes.push(pass)
      return pass
    },
  }
}
export type CoachBook = ReturnType<typeof makeCoachBook>
