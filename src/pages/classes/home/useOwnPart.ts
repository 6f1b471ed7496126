import { computed } from 'vue'
import { hasFailed, useAnswer } from '@/common/answer/useAnswer'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { STAFF, STUDENT } from '../shared/class.types'
import { memberId } from '../shared/member'
import { takeEarly } from '../shared/opening'

/** What the member is in a class: one of its trainees, one who teaches or manages it, or nobody yet. */
export function useOwnPart(id: () => string) {
  const { data: isStudent, load: checkStudent } = useAnswer(
    async (): Promise<boolean> => {
      try {
        return (await takeEarly('student', { id: id() })).classStudent?.status === STUDENT
      } catch (failure) {
        console.warn('student', failure)
        toast(t('mrl.242540365654134784'))
        return isStudent.value ?? true
      }
    },
    { about: id, isEmpty: () => false },
  )

  const {
    data: own,
    face: ownFace,
    load: checkOffice,
  } = useAnswer(
    async () => {
      const [staff, own] = await Promise.all([takeEarly('staff', { id: id() }), memberId()])
      return staff.items?.filter((teacher) => teacher.id === own).map(({ type }) => type) ?? []
    },
    { about: id, isEmpty: () => false },
  )
  const isManager = computed(() => Boolean(own.value?.includes(STAFF.CLASS_TEACHER)))

  return {
    isStudent,
    checkStudent,
    checkOffice,
    isManager,
    /** Who manages the class has to know that this couldn't be told. */
    ownFace,
    /** Who comes by a link can join from here. */
    canJoin: computed(() => isStudent.value === false && (own.value ? !own.value.length : hasFailed(ownFace.value))),
    /** What somebody is here who belongs to the class without being its trainee. */
    office: computed(() =>
      isStudent.value !== false || !own.value?.length
        ? ''
        : t(own.value.includes(STAFF.LECTURER) ? 'mrl.105053' : 'mrl.104471'),
    ),
  }
}
export type OwnPart = ReturnType<typeof useOwnPart>
