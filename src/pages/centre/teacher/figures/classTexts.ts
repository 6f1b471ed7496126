import { actStatusMap } from '@/common/format/business'
import { t } from '@/common/i18n/i18n'
import type { TeacherClass } from '../teacher.api'

const FACE = 1
export const statusText = (status?: number): string => actStatusMap()[status ?? 0]?.text ?? ''
/** `trainType` 1 is a kind of its own, whatever the class is held in. */
export const kindText = ({ classType, trainType }: Pick<TeacherClass, 'classType' | 'trainType'>): string =>
  t(trainType === 1 ? 'mrl.train.type2' : classType === FACE ? 'mrl.course.from.02' : 'mrl.train.type1.online')
