import { getHomeTeacherBillBoard } from '../../../lecturers/lecturers.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: (module) => getHomeTeacherBillBoard({ moduleHomeConfigId: module.id, size: 10 }),
  component: () => import('./HomeTeacherBillBoard.vue'),
  room: 190,
} satisfies SectionKind
