/*
 * Loads the rules that courses and players follow and puts them into the stores. Both course rules
 * take the same way through `loadCourseRule`, share one place in the store and are also returned,
 * so the one that arrives last stays. The other two read JSON texts from the system's
 * configuration through `parsed` and only fill stores.
 */
import { servicePath } from '@/common/api/paths'
import { getRuleConfig, getRulesConfig } from '@/common/api/system.api'
import { http } from '@/common/request/http'
import type { RuleConfigs } from '@/common/session/session.types'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CourseRule } from '@/contracts/course'
import type { PlayerConfig } from '@/contracts/players'

/**
 * An answer of null becomes an empty record for the store and the caller alike. If the request
 * fails, the error goes to the caller and the stored rule stays as it was.
 */
async function loadCourseRule(path: string): Promise<CourseRule> {
  const rule = await http.get<CourseRule | null>(servicePath(path)) ?? {}
  usePersistenceStore().courseRule = rule
  return rule
}
export const getCourseRule = (): Promise<CourseRule> => loadCourseRule('course-study/course-rule')
export const getOldCourseRule = (): Promise<CourseRule> => loadCourseRule('course-study/course-rule/old')

/** A rule that isn't set up reads as an empty record. */
function parsed<T extends object>(value: string | undefined): Partial<T> {
  // A missing or empty value is read as '{}', the text 'null' falls back to {} after parsing, and
  // broken JSON is logged and gives {} too, so callers can destructure the result.
  try {
    return (JSON.parse(value || '{}') ?? {}) as Partial<T>
  } catch (error) {
    console.warn('rule configuration', error)
    return {}
  }
}
const valueOf = (rules: RuleConfigs, key: string) => rules[key]?.value

/**
 * One request brings both settings; a key that is missing from the answer ends up as an empty
 * record.
 */
export async function chooseVideo({ id }: { id: string }): Promise<void> {
  const rules = await getRulesConfig({ keys: 'PLAYER_PARAMETER_CONFIG,H5_LANDSCAPE_PLAY_CONFIG', orgId: id })
  useStudyStore().SET_PLAYER_CONFIG(parsed<PlayerConfig>(valueOf(rules, 'PLAYER_PARAMETER_CONFIG')))
  usePlayersStore().H5_LANDSCAPE_PLAY_CONFIG(parsed(valueOf(rules, 'H5_LANDSCAPE_PLAY_CONFIG')))
}

/**
 * Both 1 and '1' show the button, 0 hides it. The default stands in only for a missing entry: an
 * explicit null becomes 0 and hides it.
 */
export async function getDownloadBtnConfig({ key, organizationId }: { key: 'APP_FUNCTION_CONFIG'; organizationId: string }): Promise<void> {
  const { value } = await getRuleConfig({ key, organizationId }) ?? {}
  // Companies that say nothing offer downloads.
  const { courseDownload = 1 } = parsed<{ courseDownload: number | string }>(value)
  useStudyStore().showDownloadBtnConfig = Number(courseDownload) === 1
}
