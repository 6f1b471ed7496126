/*
 * Loads lecturers by the module's id with a size of 10 and passes the answer on unchanged.
 */
import { homeLecturers } from '~/packages/saas-components/api/lecturers.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: (module) => homeLecturers({ moduleHomeConfigId: module.id, size: 10 }),
  component: () => import('./HomeTeacherBillBoard.vue'),
  room: 190,
} satisfies SectionKind
