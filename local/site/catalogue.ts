/*
 * Builds the sample company's things, from courses to topics, as records with an id, a name and
 * description in two languages, a cover and a time of creation. makeCatalogue hands each group of
 * words to things() with a number for its kind. That number picks the row of covers and goes into
 * the ids, and the position of an entry within its group decides the rest. Nothing is stored
 * between calls: ids come out the same each time, while creation times are counted back from the
 * day of the call.
 */
import { atHour } from './clock'
import { makeId } from './ids'
import { pictureId, picturePath } from './pictures'
import { bilingual } from './texts'

/** What several areas refer to by id: enough to name it and show its picture. Its owner's `site/` knows the rest. */
export interface Thing {
  /**
   * Made from the kind and the position in the group, not from the key. Renaming a key keeps the
   * id; moving an entry changes it.
   */
  id: string
  name: string
  /**
   * The same as the name where the words bring no description, as with medals and topics.
   */
  description: string
  /** Path and file id of the cover. */
  cover: string
  /**
   * Comes from the same picture name as `cover`, so the two have to change together.
   */
  coverId: string
  /**
   * In milliseconds, and in the past for each entry: at least twenty days before the catalogue was
   * made.
   */
  createTime: number
}

/**
 * The two descriptions may be left out, and each then falls back to the name in its own language.
 * The order is fixed, since things() takes the words apart by position.
 */
type Words = readonly [zh: string, en: string, descriptionZh?: string, descriptionEn?: string]

/** What each kind of thing shows on its covers, a picture for each thing; no two things of the company share one. */
const covers: Record<number, string> = {
  10: 'helmet campus conveyor magnifier lathe blueprint talk globe',
  11: 'path team circuit',
  12: 'extinguisher chart checklist',
  13: 'bulb bowl',
  14: 'compass robot',
  15: 'rulers sheet',
  16: 'megaphone board',
  17: 'manual wrench microphone books plan',
  18: 'bolt suitcase',
  19: 'workshop sapling',
  20: 'factory ball cup',
  21: 'stage clapper',
  22: 'shield diploma',
  23: 'dawn meadow orchard lab',
  24: 'cone target stopwatch cloud summit',
}

/**
 * Turns the words of one kind into things under the same keys. K keeps the literal keys, so that
 * `courses.lean` is known to the compiler and a misspelt key is an error. The order of the entries
 * carries meaning: position n chooses the picture, the id and the age. Add new entries at the end,
 * with a new word at the end of the row in `covers`; one put in the middle shifts all three for
 * those after it.
 */
function things<K extends string>(kind: number, words: Record<K, Words>): Record<K, Thing> {
  // Object.entries types its keys as plain strings, so the cast brings K back. It follows the
  // order of writing only for keys that are not whole numbers; those would come first, sorted, and
  // upset the positions.
  const made = (Object.entries(words) as [K, Words][]).map(
    ([key, [zh, en, descriptionZh = zh, descriptionEn = en]], n) => {
      // For kind 10 the third entry, `lean`, has n = 2 and gets "conveyor". The row needs at least
      // as many words as the group has entries: the compiler doesn't compare them, and a kind
      // without a row throws here.
      const picture = covers[kind]!.split(' ')[n]!
      // What doesn't depend on the language. Each further entry is 26 days older than the one
      // before, and the remainder by 7 moves neighbouring kinds to different days. For `lean`,
      // kind 10 and n = 2, that is -20 - 52 - 3: nine o'clock on the company's clock, 75 days ago.
      // Its id ends in 290000035, which is 290000001 + 2 * 17.
      const base = {
        id: makeId(`catalogue ${kind}`, n),
        cover: picturePath(picture),
        coverId: pictureId(picture),
        createTime: atHour(-20 - n * 26 - (kind % 7), 9),
      }
      // Name and description go in as pairs, Chinese first, because they are the only fields here
      // that differ by language.
      return [key, bilingual(base, { name: [zh, en], description: [descriptionZh, descriptionEn] })]
    },
  )
  // The entries no longer tell which keys there are; the declared return type does that for the
  // callers.
  return Object.fromEntries(made)
}

/**
 * A function rather than a constant, because each company gets a catalogue of its own and the
 * times should count from the day it is made. The numbers 10 to 24 must stay different from each
 * other: two groups with the same number would share ids and covers. Other code reaches in by key,
 * as finishedBefore does with `courses.english`, so the keys matter beyond this place.
 */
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
    quality: [
      '质量管理七种工具',
      'Seven Tools of Quality',
      '检查表、排列图、鱼骨图……各用一个现场例子讲清楚。',
      'Check sheets, Pareto, fishbone: one example from the floor for each.',
    ],
    machine: [
      '数控机床操作基础',
      'Operating CNC Machines',
      '开机、对刀、首件，一步一步跟着做。',
      'Power on, set the tool, make the first part: step by step.',
    ],
    drawing: [
      '机械制图与识图',
      'Reading Engineering Drawings',
      '从三视图到公差，看懂手里的图纸。',
      'From three views to tolerances: read the drawing in your hand.',
    ],
    talk: [
      '跨部门沟通的艺术',
      'Talking Across Departments',
      '会前说什么、会上怎么说、会后谁来跟。',
      'What to say before, in and after a meeting.',
    ],
    english: [
      '商务英语：客户来访',
      'Business English: A Customer Visit',
      '接待、参观、送别，三十句就够用。',
      'Thirty sentences for welcome, tour and goodbye.',
    ],
  }),
  subjects: things(11, {
    newcomer: [
      '新员工成长地图',
      "A Newcomer's First Ninety Days",
      '课程、考试、直播和调研，按顺序完成。',
      'Courses, an exam, a live session and a survey, in order.',
    ],
    foreman: [
      '班组长能力提升',
      'From Colleague to Team Leader',
      '派工、带人、开班前会，写给刚当上班组长的您。',
      'Sharing out work, coaching, morning meetings: for new team leaders.',
    ],
    digital: [
      '走进数字化工厂',
      'Inside the Digital Factory',
      '从一块看板到整条产线的数据。',
      'From one board to the data of a whole line.',
    ],
  }),
  exams: things(12, {
    safety: [
      '安全生产知识考试',
      'Safety Knowledge Exam',
      '防护用品、上锁挂牌和应急处置，参加工作前必须通过。',
      'Protective gear, lock-out and emergencies. Everybody has to pass.',
    ],
    quality: [
      '质量工具应用测验',
      'Quality Tools Quiz',
      '十分钟，看看七种工具掌握了几种。',
      'Ten minutes: how many of the seven tools do you know?',
    ],
    yearly: [
      '年度岗位技能认证',
      'Yearly Skills Certification',
      '每年一次，通过后可参加技能等级评定。',
      'Once a year; who passes can apply for the next grade.',
    ],
  }),
  surveys: things(13, {
    needs: [
      '下半年培训需求调研',
      'What Would You Like to Learn Next?',
      '三分钟，告诉我们您想学什么。',
      'Three minutes to tell us what you would like to learn.',
    ],
    canteen: [
      '食堂满意度调查',
      'How Is the Canteen?',
      '口味、价格、排队时间，都可以说。',
      'Taste, prices, queues: tell us.',
    ],
  }),
  /** Live rooms (business type 15). */
  lives: things(14, {
    strategy: [
      '总经理面对面：明年的方向',
      'Ask the Managing Director',
      '总经理讲明年的三件大事，现场回答提问。',
      'Three plans for next year, and answers to your questions.',
    ],
    robots: [
      '协作机器人现场演示',
      'Cobots Live on the Line',
      '看机器人拧紧一台减速器，工艺工程师在旁讲解。',
      'A cobot puts a gear unit together; an engineer explains.',
    ],
  }),
  /** Live classes (business type 5). */
  liveClasses: things(15, {
    drawing: [
      '直播课堂：读懂一张装配图',
      'Live Class: One Assembly Drawing',
      '带上图纸，跟着老师从标题栏读到技术要求。',
      'Bring a drawing: we read it together, corner to corner.',
    ],
    excel: [
      '直播课堂：报表提速',
      'Live Class: Faster Reports',
      '透视表、快捷键和两个常用公式。',
      'Pivot tables, shortcuts and two useful formulas.',
    ],
  }),
  /** Training classes (business type 6). */
  classes: things(16, {
    foreman: [
      '第二期班组长训练班',
      'Team Leader Class, Second Round',
      '十天脱产学习，结业时每人交一份改善提案。',
      'Ten days off the line; everybody ends with an idea of their own.',
    ],
    lecturer: [
      '内部讲师认证班',
      'Certified In-house Lecturers',
      '学会备课、试讲、点评，通过后获得讲师证书。',
      'Prepare, teach, give feedback, and earn the certificate.',
    ],
  }),
  knowledge: things(17, {
    manual: [
      '装配作业指导书',
      'Assembly Work Instructions',
      '总装一车间现行版本，共十二道工序。',
      'The current edition of assembly hall one, twelve steps.',
    ],
    video: [
      '扭矩扳手校准示范',
      'Calibrating a Torque Wrench',
      '三分钟看完一次完整校准。',
      'One whole calibration in three minutes.',
    ],
    sound: ['安全早会录音', 'Morning Safety Talk', '周一早会的五条提醒。', "Five reminders from Monday's meeting."],
    book: [
      '星河手册（电子书）',
      'The Starriver Handbook',
      '制度、福利和常用电话，随时可查。',
      'Rules, benefits and phone numbers, always at hand.',
    ],
    picture: [
      '车间平面图',
      'Shop Floor Plan',
      '通道、消防器材和集合点的位置。',
      'Aisles, extinguishers and where to meet.',
    ],
  }),
  questions: things(18, {
    torque: [
      '螺栓扭矩偏差超过 5% 怎么处理？',
      'Bolt torque is off by more than 5 %: what now?',
      '昨天抽检发现三颗，正在隔离。',
      'We found three yesterday and set them aside.',
    ],
    travel: [
      '外出培训的差旅如何报销？',
      'How do I claim travel for a training?',
      '下月去外地参加培训，第一次报销。',
      'I travel to a training next month, for the first time.',
    ],
  }),
  articles: things(19, {
    line: ['一条产线的改善日记', 'Diary of a Better Line', '三十天，每天只改一处。', 'Thirty days, one change a day.'],
    mentor: [
      '带徒弟的七个瞬间',
      'Seven Moments of a Mentor',
      '一位老师傅写下的带教故事。',
      'Stories of a master and his apprentices.',
    ],
  }),
  news: things(20, {
    award: [
      '我司获评省级智能工厂',
      'Named a Smart Factory of the Province',
      '全省二十家入选，总装一车间得分最高。',
      'One of twenty in the province; assembly hall one scored highest.',
    ],
    sports: [
      '运动会报名开始',
      'Sign Up for the Company Games',
      '跑步、拔河、三人足球，以部门为单位报名。',
      'Running, tug of war, football: sign up by department.',
    ],
    canteen: [
      '二食堂重新开放',
      'Canteen Two Is Open Again',
      '新增面食窗口，营业到晚上八点。',
      'With a noodle counter, open until eight.',
    ],
  }),
  competitions: things(21, {
    skills: [
      '第六届装配技能大赛',
      'Sixth Assembly Skills Contest',
      '比速度，更比一次做对。',
      'Fast is good, right the first time is better.',
    ],
    lessons: ['微课大赛', 'Short Lesson Contest', '五分钟讲清一件您最拿手的事。', 'Five minutes on what you do best.'],
  }),
  certificates: things(22, {
    safety: [
      '安全生产合格证',
      'Safety Certificate',
      '通过安全生产知识考试后颁发，一年有效。',
      'For who passes the safety exam; valid for a year.',
    ],
    lecturer: [
      '内部讲师证书',
      'In-house Lecturer Certificate',
      '完成内部讲师认证班后颁发。',
      'For who completes the class for in-house lecturers.',
    ],
  }),
  medals: things(23, {
    early: ['晨学之星', 'Early Bird'],
    streak: ['连续学习', 'Day after Day'],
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

/**
 * Derived from the words above, and Company extends it: a new group or key appears on the company
 * without a second declaration.
 */
export type Catalogue = ReturnType<typeof makeCatalogue>
