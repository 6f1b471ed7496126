import { makeId } from './ids'
import { bilingual } from './texts'

/** What several areas refer to by id: enough to name it and show its picture. Its owner's `site/` knows the rest. */
export interface Thing {
  id: string
  name: string
  description: string
  /** Path and file id of the cover. */
  cover: string
  coverId: string
  createTime: number
}

type Words = readonly [zh: string, en: string, descriptionZh?: string, descriptionEn?: string]

/** The pictures under local/media/pictures, in this order. */
export const pictures = [
  'dawn',
  'harbour',
  'workshop',
  'forest',
  'circuit',
  'desert',
  'glacier',
  'orchard',
  'city',
  'river',
  'meadow',
  'night',
  'helmet',
  'books',
  'chart',
  'talk',
  'robot',
  'stage',
  'truck',
  'lab',
] as const
/** What shows on the covers of things whose names say it; the others take theirs in turn. */
const covers: Partial<Record<string, (typeof pictures)[number]>> = {
  safety: 'helmet',
  quality: 'chart',
  machine: 'robot',
  talk: 'talk',
  english: 'talk',
  needs: 'chart',
  robots: 'robot',
  strategy: 'stage',
  skills: 'stage',
  lessons: 'books',
  manual: 'books',
  book: 'books',
  excel: 'chart',
  travel: 'truck',
  mentor: 'lab',
  lecturer: 'stage',
}
export const pictureId = (n: number): string => makeId('picture', n % pictures.length)
export const picturePath = (n: number): string => `default/M00/pictures/${pictures[n % pictures.length]}.webp`

function things<K extends string>(kind: number, words: Record<K, Words>): Record<K, Thing> {
  const made = (Object.entries(words) as [K, Words][]).map(
    ([key, [zh, en, descriptionZh = zh, descriptionEn = en]], n) => {
      const cover = covers[key]
      const picture = cover ? pictures.indexOf(cover) : kind * 5 + n
      const base = {
        id: makeId(`catalogue ${kind}`, n),
        cover: picturePath(picture),
        coverId: pictureId(picture),
        createTime: Date.UTC(2024, n % 12, 1 + (kind % 27), 2),
      }
      return [key, bilingual(base, { name: [zh, en], description: [descriptionZh, descriptionEn] })]
    },
  )
  return Object.fromEntries(made)
}

export const makeCatalogue = () => ({
  courses: things(10, {
    safety: [
      '车间安全生产必修课',
      'Safety on the Shop Floor',
      '三十分钟了解防护用品、上锁挂牌和应急疏散。',
      'Half an hour on protective gear, lock-out and evacuation.',
    ],
    welcome: [
      '新员工入职指引',
      'Welcome to Starriver',
      '公司的历史、园区和第一个月的安排。',
      'Our history, the campus and your first month.',
    ],
    lean: [
      '精益生产入门',
      'Lean Production Basics',
      '从一条装配线看懂七种浪费。',
      'The seven wastes, seen on one assembly line.',
    ],
    quality: ['质量管理七种工具', 'Seven Tools of Quality'],
    machine: ['数控机床操作基础', 'Operating CNC Machines'],
    drawing: ['机械制图与识图', 'Reading Engineering Drawings'],
    talk: ['跨部门沟通的艺术', 'Talking Across Departments'],
    english: ['商务英语：客户来访', 'Business English: A Customer Visit'],
  }),
  subjects: things(11, {
    newcomer: [
      '新员工成长地图',
      'A Newcomer’s First Ninety Days',
      '课程、考试、直播和调研，按顺序完成。',
      'Courses, an exam, a live session and a survey, in order.',
    ],
    foreman: ['班组长能力提升', 'From Colleague to Team Leader'],
    digital: ['走进数字化工厂', 'Inside the Digital Factory'],
  }),
  exams: things(12, {
    safety: ['安全生产知识考试', 'Safety Knowledge Exam'],
    quality: ['质量工具应用测验', 'Quality Tools Quiz'],
    yearly: ['年度岗位技能认证', 'Yearly Skills Certification'],
  }),
  surveys: things(13, {
    needs: ['下半年培训需求调研', 'What Would You Like to Learn Next?'],
    canteen: ['食堂满意度调查', 'How Is the Canteen?'],
  }),
  /** Live rooms (business type 15). */
  lives: things(14, {
    strategy: ['总经理面对面：明年的方向', 'Ask the Managing Director'],
    robots: ['协作机器人现场演示', 'Cobots Live on the Line'],
  }),
  /** Live classes (business type 5). */
  liveClasses: things(15, {
    drawing: ['直播课堂：读懂一张装配图', 'Live Class: One Assembly Drawing'],
    excel: ['直播课堂：报表提速', 'Live Class: Faster Reports'],
  }),
  /** Training classes (business type 6). */
  classes: things(16, {
    foreman: ['第二期班组长训练班', 'Team Leader Class, Second Round'],
    lecturer: ['内部讲师认证班', 'Certified In-house Lecturers'],
  }),
  knowledge: things(17, {
    manual: ['装配作业指导书', 'Assembly Work Instructions'],
    video: ['扭矩扳手校准示范', 'Calibrating a Torque Wrench'],
    sound: ['安全早会录音', 'Morning Safety Talk'],
    book: ['星河手册（电子书）', 'The Starriver Handbook'],
    picture: ['车间平面图', 'Shop Floor Plan'],
  }),
  questions: things(18, {
    torque: ['螺栓扭矩偏差超过 5% 怎么处理？', 'Bolt torque is off by more than 5 %: what now?'],
    travel: ['外出培训的差旅如何报销？', 'How do I claim travel for a training?'],
  }),
  articles: things(19, {
    line: ['一条产线的改善日记', 'Diary of a Better Line'],
    mentor: ['带徒弟的七个瞬间', 'Seven Moments of a Mentor'],
  }),
  news: things(20, {
    award: ['我司获评省级智能工厂', 'Named a Smart Factory of the Province'],
    sports: ['秋季运动会报名开始', 'Sign Up for the Autumn Games'],
    canteen: ['二食堂重新开放', 'Canteen Two Is Open Again'],
  }),
  competitions: things(21, {
    skills: ['第六届装配技能大赛', 'Sixth Assembly Skills Contest'],
    lessons: ['微课大赛', 'Short Lesson Contest'],
  }),
  certificates: things(22, {
    safety: ['安全生产合格证', 'Safety Certificate'],
    lecturer: ['内部讲师证书', 'In-house Lecturer Certificate'],
  }),
  medals: things(23, {
    early: ['晨学之星', 'Early Bird'],
    streak: ['连续学习 30 天', 'Thirty Days in a Row'],
    helper: ['热心答主', 'Helping Hand'],
    master: ['岗位能手', 'Master of the Craft'],
  }),
  topics: things(24, {
    safety: ['安全', 'Safety'],
    quality: ['质量', 'Quality'],
    lean: ['精益', 'Lean'],
    digital: ['数字化', 'Digital'],
    leadership: ['管理', 'Leadership'],
  }),
})

export type Catalogue = ReturnType<typeof makeCatalogue>
