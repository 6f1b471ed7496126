/** Message keys of dialogs and notices that courses, players and file previews share. */
export const tipsMap = {
  title: 'mrl.105046',
  confirm: 'mrl.105045',
  cancel: 'mrl.105041',
  gotIt: 'mrl.105140',
  iknow: 'mrl.105140',
  nextSection: 'mrl.tips.nextSection',
  /** Before a download over mobile data. */
  msg2: 'mrl.213549067786129408',
  /** A file kind that can't be previewed. */
  msg4: 'mrl.tips.noPreview',
  /** The course is published for computers only. */
  msg7: 'mrl.tips.computerOnly',
  /** An earlier compulsory section of the chapter is unfinished. */
  courseSectionStudyTips: 'mrl.213549072391475200',
  /** An earlier chapter holds an unfinished compulsory section. */
  courseChapterStudyTips: 'mrl.tips.chapterOrder',
  dlOpenEpubFailed: 'mrl.tips.bookFailed',
  // One of four questions, at random, whether the learner is still there; the first has a button of its own.
  hangcoursemsg0: 'mrl.tips.idle0',
  hangcoursemsg1: 'mrl.tips.idle1',
  hangcoursemsg2: 'mrl.tips.idle2',
  hangcoursemsg3: 'mrl.tips.idle3',
  hangcoursemsgbtn0: 'mrl.tips.idleButton0',
  hangcoursemsgbtn1: 'mrl.tips.idleButton1',
  // Limits of learned time: for this section, and for the day.
  errorTips1: 'mrl.tips.sectionLimit',
  errorTips2: 'mrl.tips.dayLimit',
  // Refused progress, by the server's code.
  commit40907: 'mrl.tips.commit40907',
  commit40909: 'mrl.tips.commit40909',
  commit40910: 'mrl.tips.commit40910',
  commit40911: 'mrl.tips.commit40911',
  commit40913: 'mrl.tips.commit40913',
} as const
