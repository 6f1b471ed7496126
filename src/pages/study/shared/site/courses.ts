import type { CourseChapter, CourseSection, StudyAttachment } from '@/contracts/course'
import { sentencesId } from '@/pages/study/site/readOut'
import { describe } from '~/local/site/media'
import { bilingual, type Company, dayOf, makeId, type Thing } from '~/local/site/types'

type Words = readonly [zh: string, en: string]
type FileName = keyof Company['files']

interface SectionPlan {
  name: Words
  type: CourseSection['sectionType']
  /** What it plays. Each section gets an id of its own for it, as each upload would have. */
  file?: FileName
  /** What it opens instead: an exam, a survey, a page of the site. */
  opens?: string
  optional?: true
  /** A document that can be listened to. */
  readOut?: true
  more?: Partial<CourseSection>
}
interface ChapterPlan {
  name: Words
  inOrder?: true
  sections: SectionPlan[]
}
interface CoursePlan {
  /** Titled chapters; else one list. */
  titled?: true
  inOrder?: true
  attachments?: { name: Words; type: StudyAttachment['attachmentType']; file: FileName }[]
  chapters: ChapterPlan[]
}

/** A learning package: its pages lie in `packages.site.ts`. */
export const packageId = makeId('package', 0)
/** Cloud stores sign the addresses that they give. */
export const packageFile = () => ({
  ...describe(packageId, 'lockout.zip', 'packages/lockout.zip', 20_480),
  url: 'packages/lockout.zip?sign=1.5',
})

const SECONDS = 200
const video = (zh: string, en: string, more?: Partial<CourseSection>): SectionPlan => ({
  name: [zh, en],
  type: 6,
  file: 'video',
  more,
})
const sound = (zh: string, en: string, more?: Partial<CourseSection>): SectionPlan => ({
  name: [zh, en],
  type: 5,
  file: 'sound',
  more,
})
const pdf = (zh: string, en: string): SectionPlan => ({ name: [zh, en], type: 1, file: 'pdf' })
const single = (...sections: SectionPlan[]): CoursePlan => ({ chapters: [{ name: ['课程内容', 'Content'], sections }] })

/** Every kind of section is in `safety`; `lean` is studied in order; the video of `quality` asks questions and forbids dragging ahead. */
const plans = (company: Company): Record<keyof Company['courses'], CoursePlan> => ({
  safety: {
    titled: true,
    attachments: [
      { name: ['上锁挂牌检查表', 'Lock-out checklist'], type: 1, file: 'pdf' },
      { name: ['车间平面图', 'Shop floor plan'], type: 2, file: 'picture' },
    ],
    chapters: [
      {
        name: ['上岗之前', 'Before You Start'],
        sections: [
          video('扭矩扳手校准示范', 'Calibrating a Torque Wrench'),
          pdf('装配作业指导书', 'Assembly Work Instructions'),
          { name: ['车间平面图', 'Shop Floor Plan'], type: 2, file: 'picture', optional: true },
        ],
      },
      {
        name: ['班组例行', 'Daily Routine'],
        sections: [
          sound('安全早会录音', 'Morning Safety Talk'),
          { name: ['应急疏散路线', 'Evacuation Routes'], type: 3, opens: makeId('exam', 0), optional: true },
          { name: ['班组长手记', 'Notes of a Team Leader'], type: 1, file: 'word', optional: true },
        ],
      },
      {
        name: ['随手查阅', 'For Reference'],
        sections: [
          { name: ['星河安全手册', 'The Starriver Safety Handbook'], type: 7, file: 'book', optional: true },
          {
            name: ['每日点检表', 'Daily Inspection Sheet'],
            type: 3,
            opens: makeId('exam', 1),
            optional: true,
            more: { fileType: 'xlsx' },
          },
          { name: ['上锁挂牌互动练习', 'Lock-out Practice'], type: 4, opens: packageId, optional: true },
          { name: ['疏散小课堂', 'Evacuation in Brief'], type: 15, opens: makeId('exam', 2), optional: true },
          {
            name: ['消防器材怎么用', 'How to Use a Fire Extinguisher'],
            type: 16,
            opens: makeId('outsideVideo', 0),
            optional: true,
            more: { totalTime: SECONDS },
          },
        ],
      },
      {
        name: ['结业', 'Wrapping Up'],
        sections: [
          { name: ['安全生产知识考试', 'Safety Knowledge Exam'], type: 9, opens: company.exams.safety.id },
          {
            name: ['您还想学什么？', 'What Else Would You Like to Learn?'],
            type: 12,
            opens: company.surveys.needs.id,
            optional: true,
          },
          { name: ['画一张鱼骨图', 'Draw a Fishbone Chart'], type: 8, opens: makeId('homework', 1), optional: true },
        ],
      },
    ],
  },
  welcome: single(
    video('欢迎来到星河', 'Welcome to Starriver'),
    { name: ['星河手册', 'The Starriver Handbook'], type: 7, file: 'book' },
    {
      name: ['你想学什么？', 'What Would You Like to Learn?'],
      type: 12,
      opens: company.surveys.needs.id,
      optional: true,
    },
  ),
  lean: {
    titled: true,
    inOrder: true,
    chapters: [
      {
        name: ['看见浪费', 'Seeing Waste'],
        inOrder: true,
        sections: [video('一条装配线的早晨', 'One Morning on the Line'), pdf('七种浪费', 'The Seven Wastes')],
      },
      {
        name: ['动手改善', 'Making It Better'],
        inOrder: true,
        sections: [
          video('从十分钟到三分钟', 'From Ten Minutes to Three'),
          sound('改善故事', 'A Story of Improvement', { subfileName: '装配作业指导书.pdf' }),
        ],
      },
    ],
  },
  quality: single(
    video('七种工具一览', 'Seven Tools at a Glance', { exerciseCount: 3, segmentCount: 2, guideStudyFlag: 1 }),
    pdf('检查表模板', 'Check Sheet Template'),
  ),
  machine: single(video('开机与对刀', 'Start-up and Tool Setting'), pdf('操作规程', 'Operating Rules')),
  drawing: single(pdf('三视图', 'Three Views'), video('读一张装配图', 'Reading an Assembly Drawing'), {
    name: ['手绘一张零件草图', 'Sketch a Part by Hand'],
    type: 8,
    opens: makeId('homework', 2),
  }),
  talk: single(
    sound('一次跨部门会议', 'One Meeting, Three Departments'),
    sound('怎么开口说不', 'How to Say No', { subfileName: '装配作业指导书.pdf' }),
    sound('会后十分钟', 'Ten Minutes After the Meeting'),
    video('复盘', 'Looking Back'),
    { ...pdf('会议纪要五步法', 'Minutes in Five Steps'), readOut: true },
  ),
  english: single(sound('At the Front Desk', 'At the Front Desk'), {
    name: ['客户来访手册', 'Visitor Handbook'],
    type: 7,
    file: 'book',
  }),
})

export interface SampleCourse extends Thing {
  addType: number
  learnSequence: number
  courseChapters: CourseChapter[]
  attachments: StudyAttachment[]
  topics: Thing[]
  lecturerIds: string[]
  source: number
  visits: number
  avgScore: number
}
/** A section's own id for a file that the company keeps. */
export type CourseFiles = Map<string, FileName>
/** Ids of a video in high definition and as sound alone, by its id. */
export type Renditions = Map<string, { high: string; sound: string }>

export function makeCourses(company: Company): { courses: SampleCourse[]; files: CourseFiles; renditions: Renditions } {
  const files: CourseFiles = new Map()
  const renditions: Renditions = new Map()
  const own = (n: number, file: FileName, kind = 'course') => {
    const id = makeId(kind, n)
    files.set(id, file)
    if (file === 'video') {
      const [high, sound] = [makeId(`${kind} rendition`, n), makeId(`${kind} renditionSound`, n)]
      renditions.set(id, { high, sound })
      files.set(high, 'video').set(sound, 'sound')
    }
    return id
  }
  const all = plans(company)
  const courses = (Object.keys(all) as (keyof typeof all)[]).map((key, position): SampleCourse => {
    const { titled, inOrder, chapters, attachments = [] } = all[key]
    const course = company.courses[key]
    const first = position * 100
    let next = first
    const toSection = (
      { name, type, file, opens, optional, readOut, more = {} }: SectionPlan,
      chapterId: string,
    ): CourseSection => {
      const n = next++
      const id = makeId('chapter', n)
      const resourceId = file ? own(n, file) : opens!
      const { extention: fileType = undefined } = file ? company.files[file] : {}
      const isTimed = type === 5 || type === 6
      return bilingual(
        {
          id,
          resourceId,
          chapterId,
          courseId: course.id,
          sectionType: type,
          fileType,
          required: optional ? 0 : 1,
          completedRule: -1,
          // What members do in it is kept under the id of its first edition.
          initSectionId: makeId('first edition', n),
          ...(file && { attachmentId: own(n, file, 'cloud file'), isCloud: 1 }),
          ...(isTimed && { totalTime: SECONDS }),
          ...(more.subfileName && { subFileId: own(first + 50 + (n % 50), 'pdf') }),
          ...(readOut && { convertFileId: `${own(first + 70 + (n % 20), 'sound')},${sentencesId}` }),
          ...more,
        },
        { name },
      ) as CourseSection
    }
    const courseChapters = chapters.map(({ name, inOrder: sectionsInOrder, sections }, n): CourseChapter => {
      const id = makeId('section', first + n)
      return bilingual(
        {
          id,
          learnSequence: sectionsInOrder ? 1 : 0,
          courseChapterSections: sections.map((section) => toSection(section, id)),
        },
        { name },
      )
    })
    return Object.defineProperties(
      {
        addType: titled ? 2 : 1,
        learnSequence: inOrder ? 1 : 0,
        courseChapters,
        source: 0,
        publishClient: 0,
        courseHour: 0.5,
        credit: 1,
        avgScore: 92,
        visits: 128 + position * 37,
        releaseTime: dayOf(course.createTime),
        coverPath: course.cover,
        lecturerIds: company.members
          .filter(({ lecturerId }) => lecturerId)
          .slice(position % 2, (position % 2) + 1)
          .map(({ id }) => id),
        attachments: attachments.map(({ name, type, file }, n) => {
          const attachmentId = own(first + 90 + n, file)
          return bilingual(
            {
              id: makeId('course attachment', first + n),
              attachmentId,
              attachmentType: type,
              isCloud: 1,
              courseId: course.id,
            },
            { name },
          )
        }),
        topics: [Object.values(company.topics)[position % 5]],
      },
      Object.getOwnPropertyDescriptors(course),
    ) as unknown as SampleCourse
  })
  return { courses, files, renditions }
}
