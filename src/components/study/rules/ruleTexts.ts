import './ownTexts'

const rule = (name: string) => ({ name: `mrl.study.rule.${name}`, val: `mrl.study.rule.${name}Text` })

/** Message keys of the popup that explains how a course is completed. */
export const ruleMap = {
  title: 'mrl.study.rule.title',
  tit: 'mrl.study.rule.intro',
  /** `val1`, `val2`: percent of the time and of the way; `val3`: the watched stretches count. */
  rule1: {
    name: 'mrl.study.rule.media',
    val: 'mrl.study.rule.mediaWatched',
    val1: 'mrl.study.rule.mediaTime',
    val2: 'mrl.study.rule.mediaPlace',
    val3: 'mrl.study.rule.mediaWatched',
  },
  rule2: rule('exam'),
  rule3: rule('homework'),
  rule4: rule('survey'),
  rule5: rule('assessment'),
  rule6: rule('practice'),
  /** `val`: seconds; `val1`: as each section says. */
  rule7: { name: 'mrl.study.rule.document', val: 'mrl.study.rule.documentTime', val1: 'mrl.study.rule.documentOwn' },
  /** The second part of the name isn't translated. */
  rule8: { name: ['mrl.study.rule.package', 'SCORM'], val: 'mrl.study.rule.packageText' },
  rule9: rule('again'),
  chapters: { title: 'mrl.study.order.title', type1: 'mrl.study.order.list', type2: 'mrl.study.order.chapters' },
  learnSequence: {
    name1: 'mrl.study.order.course',
    name2: 'mrl.study.order.chapter',
    val1: 'mrl.study.order.inOrder',
    val2: 'mrl.study.order.free',
  },
  confirm: 'mrl.105140',
} as const

export const courseInfoMap = { seconds: 'mrl.202414' } as const
