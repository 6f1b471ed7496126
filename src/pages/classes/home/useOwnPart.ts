import { computed } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import { getClassTeacher, student_plusCheck } from '../shared/class.api'
import { STAFF, STUDENT } from '../shared/class.types'

/** What the member is in a class: one of its trainees, one who teaches or manages it, or nobody yet. */
export function useOwnPart(id: () => string) {
  const { data: isStudent, load: checkStudent } = useAnswer(async (): Promise<boolean> => {
    try {
      return (await student_plusCheck({ classId: id() })).classStudent?.status === STUDENT
    } catch (failure) {
      console.warn('student', failure)
      toast(t('mrl.242540365654134784'))
      return isStudent.value ?? true
    }
  }, { about: id, isEmpty: () => false })

  const { data: own } = useAnswer(async () => (await getClassTeacher(id())).items?.filter((teacher) => teacher.id === root.global.currentUser?.id) ?? [], { about: id, isEmpty: () => false })

  return {
    isStudent, checkStudent,
    /** Who comes by a link can join from here. */
    canJoin: computed(() => isStudent.value === false && own.value?.length === 0),
    isManager: computed(() => Boolean(own.value?.some(({ type }) => type === STAFF.CLASS_TEACHER))),
  }
}
