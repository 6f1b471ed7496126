/*
 * Maps each profile action to the module that exports it; the three behind person share one
 * dynamic import.
 */
import type { ServedActions } from '@/common/dispatch'

const person = () => import('./person.actions')

export default {
  getMemberDetail: person,
  setPersonMessage: person,
  personalCenterConfig: person,
  delProfileKnowledge: () => import('./person.api'),
  editPerson: () => import('./editPerson'),
  getPhoneImage: () => import('./getPhoneImage'),
} satisfies ServedActions
