import { t } from '@/common/i18n/i18n'
import type { CourseSection } from '@/contracts/course'
import './ownTexts'

/** An outside course that a link section opens. */
const OUTSIDE_COURSE = 88

/** Kinds of sections, of courses and of subjects: message keys by code. What follows "+" is shown as it stands. */
export const sectionTypeMap: Readonly<Record<number | string, string>> = {
  1: 'mrl.study.type.document',
  2: 'mrl.105235',
  3: 'mrl.105264',
  4: 'mrl.study.type.package+ SCORM',
  5: 'mrl.study.type.sound',
  6: 'mrl.study.type.video',
  7: 'mrl.study.type.book',
  8: 'mrl.202417',
  9: 'mrl.105054',
  10: 'mrl.105055',
  11: 'mrl.study.type.class',
  12: 'mrl.105051',
  13: 'mrl.105199',
  14: 'mrl.study.type.live',
  15: 'mrl.study.type.package',
  16: 'mrl.study.type.video',
  17: 'mrl.study.type.live',
  18: 'mrl.442830297566941184',
  [OUTSIDE_COURSE]: 'mrl.study.type.outside',
  recording: 'mrl.study.type.sound',
}

/** Empty for a kind without a name. */
export function sectionTypeLabel({
  sectionType,
  isCloud,
}: {
  sectionType: CourseSection['sectionType'] | number
  isCloud?: number
}): string {
  const [key = '', suffix = ''] = (
    sectionTypeMap[sectionType === 3 && isCloud === 2 ? OUTSIDE_COURSE : sectionType] ?? ''
  ).split('+')
  return key && t(key) + suffix
}
