/*
 * Builds the local site's centre pages, one for each role in the table and each in Chinese and
 * English. The block names of a role become a grid layout, filled with the samples stored beside
 * the blocks. Samples carry both languages in one string, and the right half is picked while the
 * layout is turned into JSON, so `layoutOf` runs once for each language.
 */
import { bilingual, makeId } from '~/local/site/types'

/**
 * Loaded eagerly so that `sampleOf` can look samples up without waiting; `import: 'default'` gives
 * their content in place of module objects.
 */
const samples = import.meta.glob<object>('../blocks/*/site/sample.json', { eager: true, import: 'default' })
/** "AppCustom-2" is the second sample of its block. */
const sampleOf = (name: string, at = 1) => [samples[`../blocks/${name}/site/sample.json`]].flat()[at - 1]

/** What a company might compose for "me": one page for each role. */
const PAGES: readonly [role: string, zh: string, en: string, blocks: string[]][] = [
  [
    'student',
    '学员',
    'Learner',
    [
      'AppStudentInfoPanel',
      'AppStudentTask',
      'AppStudyApplication',
      'AppStudentStudyTarget',
      'AppStudyApplication-4',
      'AppStudentGuess',
      'AppStudentInterest',
    ],
  ],
  [
    'director',
    '主管',
    'Supervisor',
    [
      'AppDirectorInfoPanel',
      'AppDirectorFastFunctionButton',
      'AppDirectorLearningGeneralSituation',
      'AppDirectorTeamRanking',
      'AppDirectorFinishStatus',
    ],
  ],
  ['teacher', '班主任', 'Class teacher', ['AppTeacherInfo', 'AppStudyApplication-5', 'AppTeacherClassManagementList']],
  ['lecturer', '讲师', 'Lecturer', ['AppLecturerInfoPanel', 'AppLecturerSchedule', 'AppLecturerOnlineCourse']],
  [
    'expert',
    '专家',
    'Expert',
    ['AppExpertInfo', 'AppExpertList', 'AppFollowTopic', 'AppManageTopic', 'AppSubscribe', 'AppFollowMe'],
  ],
]

/**
 * Stacks the blocks in their given order, four grid rows to each: the second one gets the key
 * "4x7-0x3".
 */
function layoutOf(blocks: readonly string[], isEnglish: boolean): string {
  const renderList = blocks.map((block, row) => {
    // "AppStudyApplication-4" splits into the name and "4"; a name without a number takes the
    // first sample.
    const [name, at] = block.split('-') as [string, string?]
    return {
      [`${row * 4}x${row * 4 + 3}-0x3`]: { name, client: 2, h: 240, extraParam: sampleOf(name, Number(at ?? 1)) },
    }
  })
  // The replacer meets strings at any depth. "A | B" gives A for index 0 and B for index 1; a
  // string without the separator has no second part and stays whole in English.
  return JSON.stringify({ renderList }, (_, value: unknown) =>
    typeof value === 'string' ? (value.split(' | ')[Number(isEnglish)] ?? value) : value,
  )
}

/**
 * The position in the table goes into the id as well as into `pageSort`, so moving a role changes
 * both.
 */
export const centrePages = (): { id: string; client: number; layout: string; extraParam: string }[] =>
  PAGES.map(([role, zh, en, blocks], pageSort) =>
    bilingual(
      { id: makeId('centre page', pageSort), client: 2 },
      {
        layout: [layoutOf(blocks, false), layoutOf(blocks, true)],
        extraParam: [zh, en].map((labelKey) => JSON.stringify({ identity: [role], pageSort, labelKey })) as [
          string,
          string,
        ],
      },
    ),
  )
