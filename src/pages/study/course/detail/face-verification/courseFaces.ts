import { markRaw, type Component } from 'vue'
import { getRuleConfig } from '@/common/api/rules.api'
import { whenRules, whenSettings } from '@/common/session/session'
import { root } from '@/common/root'
import { readText } from '@/common/stored'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { countsAsFinished } from '@/components/study/learned/commitAnswers'
import type { CourseSection } from '@/contracts/course'
import type { FaceCheckGatherHour } from '@/contracts/players'
import { type FacePlace, getFaceCheckGatherHoursApi } from './faceVerification.api'

type Flag = number | string | boolean
export interface FaceConfig {
  faceContrastCourse?: Flag
  faceNameAuthenticationCourse?: Flag
  /** What photos are compared with: 0 the member's identity card, else the face that they have registered. */
  faceContrastCoursePickService?: number | string
}

/** The face checks of a section. */
export interface CourseFaces {
  config: FaceConfig
  place: FacePlace
  points: FaceCheckGatherHour[]
  /** What checks them: it is there before the section plays. */
  view?: Component
}

const isOn = (flag?: Flag) => Boolean(flag) && flag !== '0' && flag !== 'false'
const readConfig = () => readText<FaceConfig>(useSysStore().ruleConfigAll.FACE_CONFIG?.value, {})
/** The company checks faces in the videos of its courses. */
export function hasFaceChecks(): boolean {
  const { faceContrastCourse, faceNameAuthenticationCourse } = readConfig()
  return isOn(faceContrastCourse) || isOn(faceNameAuthenticationCourse)
}

/** The member's department may have a rule of its own. */
async function loadOwnRule(): Promise<void> {
  const { settingData, SET_RULE_CONFIG_ALL } = useSysStore()
  const organizationId = settingData.currentUser?.organization?.id
  const rule = organizationId ? await getRuleConfig({ key: 'FACE_CONFIG', organizationId }) : undefined
  if (rule?.value) SET_RULE_CONFIG_ALL({ FACE_CONFIG: rule })
}

/** Asked for before a video plays; without an answer it doesn't. What is watched without a network counts once its checks are made up for. */
export async function loadFaceChecks({ id, courseId, finishStatus }: CourseSection): Promise<CourseFaces | undefined> {
  if (!root.isConnectNetwork || countsAsFinished(finishStatus)) return undefined
  await Promise.all([whenRules(), whenSettings()])
  await loadOwnRule().catch((failure: unknown) => console.warn('the company’s own rule holds', failure))
  if (!hasFaceChecks()) return undefined
  const place = { courseId, sectionId: id }
  const points = (await getFaceCheckGatherHoursApi(place)) ?? []
  const view = points.length ? markRaw((await import('./CourseFaceVerification.vue')).default) : undefined
  return { config: readConfig(), place, points, view }
}
