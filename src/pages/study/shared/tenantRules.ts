import { getRuleConfig, getRulesConfig } from '@/common/api/rules.api'
import type { Actions } from '@/common/dispatch'
import type { RuleConfigs } from '@/common/identity/session.types'
import { readText } from '@/common/stored'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CourseRule } from '@/contracts/course'
import type { PlayerConfig } from '@/contracts/players'
import { requestCourseRule } from './course.api'

const keep = (rule: CourseRule): CourseRule => (usePersistenceStore().courseRule = rule)
export const getCourseRule: Actions['getCourseRule'] = async () => keep(await requestCourseRule(''))
export const getOldCourseRule: Actions['getOldCourseRule'] = async () => keep(await requestCourseRule('/old'))

/** A rule that isn't set up reads as an empty record. */
const parsed = <T extends object>(value: string | undefined): Partial<T> => readText(value, {})
const valueOf = (rules: RuleConfigs, key: string) => rules[key]?.value

/** What the players read: their settings, and whether the company streams its videos. */
export const chooseVideo: Actions['chooseVideo'] = async ({ id }) => {
  const rules = await getRulesConfig({
    keys: 'PLAYER_PARAMETER_CONFIG,H5_LANDSCAPE_PLAY_CONFIG,VIDEO_STREAM_CONFIG',
    orgId: id,
  })
  const players = usePlayersStore()
  useStudyStore().SET_PLAYER_CONFIG(parsed<PlayerConfig>(valueOf(rules, 'PLAYER_PARAMETER_CONFIG')))
  players.H5_LANDSCAPE_PLAY_CONFIG(parsed(valueOf(rules, 'H5_LANDSCAPE_PLAY_CONFIG')))
  const alivideoflag = Number(parsed<{ open: number | string }>(valueOf(rules, 'VIDEO_STREAM_CONFIG')).open) === 1
  // While a video from outside plays, the flag is its own; this one comes back after it.
  if (players.cacheCourseVideoType.sectionType)
    players.SET_CACHE_COURSE_VIDEOTYPE({ ...players.cacheCourseVideoType, alivideoflag })
  else players.ALI_VIDEO_FLAG(alivideoflag)
}

export const getDownloadBtnConfig: Actions['getDownloadBtnConfig'] = async ({ key, organizationId }) => {
  const { value } = (await getRuleConfig({ key, organizationId })) ?? {}
  // Companies that say nothing offer downloads.
  const { courseDownload = 1 } = parsed<{ courseDownload: number | string }>(value)
  useStudyStore().showDownloadBtnConfig = Number(courseDownload) === 1
}
