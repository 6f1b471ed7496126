/*
 * Turns a table of planned chapters and sections into the sample subjects that the site serves.
 * `plans` takes its ids from the company, so a section opens the same course, exam or survey that
 * the rest of the site knows. `makeSubjectBook` walks that table once, numbers chapters and
 * sections, and hands out plain objects that tests change in place. Finished links and ratings are
 * not kept in this book: they lie under state of their own, the ratings read by `averageOf`.
 */
import type { SubjectChapter, SubjectSection } from '@/contracts/subject'
import { bilingual, type Company, makeId, type SiteCall } from '~/local/site/types'
import { digitalFactory } from './digitalFactory'

/**
 * Both places hold a string, so the compiler does not notice a swapped pair: Chinese comes first.
 */
type Words = readonly [zh: string, en: string]
interface SectionPlan {
  name: Words
  /**
   * Goes out as `sectionType` and has to fit `opens`: in these plans 10 goes with a course, 9 with
   * an exam, 11 with a class, 14 with a live, 12 and 13 with surveys.
   */
  type: number
  /**
   * Id of what the section leads to; links leave it out and get an empty `resourceId`.
   */
  opens?: string
  /**
   * Becomes `required: 0`; a section without it gets 1.
   */
  optional?: true
  seconds?: number
  isTrialWatch?: true
}
interface ChapterPlan {
  name: Words
  /**
   * Orders the sections inside this chapter. The order of the chapters among themselves is a
   * separate flag on the subject.
   */
  inOrder?: true
  sections: SectionPlan[]
}
export interface SampleSubject {
  id: string
  learnSequence: number
  /**
   * 2 for a learning map, 0 for the others.
   */
  subjectType: number
  subjectChapters: SubjectChapter[]
  /** Tests turn a subject into a link, or have its study refused ("1", "2" or another code). */
  url?: string
  refusal?: string
}

const LINK = 3

/**
 * The record type asks for a plan for each subject of the company. The order of the keys counts as
 * well: it decides the ids, and tests pick subjects by index.
 */
const plans = ({
  courses,
  exams,
  lives,
  surveys,
  classes,
}: Company): Record<keyof Company['subjects'], { inOrder?: true; isMap?: true; chapters: ChapterPlan[] }> => ({
  newcomer: {
    inOrder: true,
    chapters: [
      {
        name: ['第一周：认识公司', 'Week 1: Meet the Company'],
        inOrder: true,
        sections: [
          {
            name: ['新员工入职指引', 'Welcome to Starriver'],
            type: 10,
            opens: courses.welcome.id,
            seconds: 200,
            isTrialWatch: true,
          },
          { name: ['园区地图和班车', 'Campus Map and Shuttles'], type: LINK },
          {
            name: ['车间安全生产必修课', 'Safety on the Shop Floor'],
            type: 10,
            opens: courses.safety.id,
            seconds: 400,
          },
        ],
      },
      {
        name: ['第一个月：安全上岗', 'Month 1: Work Safely'],
        inOrder: true,
        sections: [
          { name: ['安全生产知识考试', 'Safety Knowledge Exam'], type: 9, opens: exams.safety.id },
          {
            name: ['精益生产入门', 'Lean Production Basics'],
            type: 10,
            opens: courses.lean.id,
            seconds: 600,
            optional: true,
          },
        ],
      },
      {
        name: ['三个月：一起往前走', 'Month 3: Moving On Together'],
        sections: [
          { name: ['总经理面对面：明年的方向', 'Ask the Managing Director'], type: 14, opens: lives.strategy.id },
          { name: ['下半年培训需求调研', 'What Would You Like to Learn Next?'], type: 12, opens: surveys.needs.id },
        ],
      },
    ],
  },
  foreman: {
    chapters: [
      {
        name: ['带人', 'Leading People'],
        sections: [
          { name: ['跨部门沟通的艺术', 'Talking Across Departments'], type: 10, opens: courses.talk.id, seconds: 400 },
          {
            name: ['第二期班组长训练班', 'Team Leader Class, Second Round'],
            type: 11,
            opens: classes.foreman.id,
            optional: true,
          },
        ],
      },
      {
        name: ['管现场', 'Running the Floor'],
        sections: [
          { name: ['质量管理七种工具', 'Seven Tools of Quality'], type: 10, opens: courses.quality.id, seconds: 200 },
          { name: ['质量工具应用测验', 'Quality Tools Quiz'], type: 9, opens: exams.quality.id },
          { name: ['食堂满意度调查', 'How Is the Canteen?'], type: 13, opens: surveys.canteen.id, optional: true },
          {
            name: ['写下您车间的三个改善点', 'Three Things to Improve in Your Hall'],
            type: 8,
            opens: makeId('homework', 0),
          },
          { name: ['数控车床操作教练', 'CNC Lathe Coach'], type: 18, opens: makeId('coachProject', 0), optional: true },
        ],
      },
    ],
  },
  digital: {
    isMap: true,
    chapters: digitalFactory.map(({ name, steps, extra }) => ({
      name,
      sections: [
        ...steps.map((step): SectionPlan => ({ name: step, type: LINK })),
        ...(extra ? [{ name: extra, type: LINK, optional: true as const }] : []),
      ],
    })),
  },
})

/** What the service knows of subjects. Tests read it with `site.state('subjects', makeSubjectBook)`. */
export function makeSubjectBook(company: Company) {
  const all = plans(company)
  // String keys keep the order they are written in: newcomer is 0, foreman 1, digital 2.
  const subjects = (Object.keys(all) as (keyof typeof all)[]).map((key, position): SampleSubject => {
    const { inOrder, isMap, chapters } = all[key]
    const { id } = company.subjects[key]
    // Runs on through all chapters of a subject, so section ids do not start again with each
    // chapter. Foreman begins at 1000, and its second chapter, after two sections, at 1002.
    // Chapters count by hundreds instead: that same chapter is 101. More than 1000 sections in one
    // subject would reach into the numbers of the next.
    let next = position * 1000
    return {
      id,
      learnSequence: inOrder ? 1 : 0,
      subjectType: isMap ? 2 : 0,
      subjectChapters: chapters.map(
        ({ name, inOrder: isOrdered, sections }, n) =>
          bilingual(
            {
              id: makeId('subjectChapter', position * 100 + n),
              learnSequence: isOrdered ? 1 : 0,
              courseChapterSections: sections.map(
                ({ name: called, type, opens = '', optional, seconds, isTrialWatch }) =>
                  bilingual(
                    {
                      id: makeId('subjectSection', next++),
                      sectionType: type,
                      resourceId: opens,
                      courseId: id,
                      required: optional ? 0 : 1,
                      courseTime: seconds,
                      isTrialWatch,
                    },
                    { name: called },
                  ) as SubjectSection,
              ),
            },
            { name },
          ) as SubjectChapter,
      ),
    }
  })
  return { subjects, registered: new Set<string>() }
}

/** Links, live rooms and subjects that were opened count as finished: "<member> <section>". The study service writes them down. */
export const makeOpenedSections = () => new Set<string>()

type Asked = Pick<SiteCall, 'state'>

/** What members think of a subject, 0 to 100. */
export function averageOf({ state }: Asked, subjectId: string): number {
  const ratings = Object.values(state('ratings', () => ({}) as Record<string, Record<string, number>>)[subjectId] ?? {})
  // The mean is multiplied before it is rounded: 9, 8 and 8 give 83. Without ratings there is
  // nothing to divide by, and 92 stands in, which the page shows as 9.2.
  return ratings.length ? Math.round((ratings.reduce((sum, one) => sum + one, 0) / ratings.length) * 10) : 92
}
