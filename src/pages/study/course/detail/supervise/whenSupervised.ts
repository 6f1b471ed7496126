/*
 * Lets a course opened with `isSupervise` set to 'true' pull in the supervision code on demand,
 * and puts that code between the page and its study log. `around` delays a log restart or a
 * registration until the import is done; any other visit gets its log back untouched.
 */
import { getCurrentScope, shallowRef } from 'vue'
import type { CoursePage } from '../coursePage'
import type { StudyLog } from '../guards/useStudyLog'
import type { Supervision } from './useSupervision'

/** Few courses are watched over from outside: only these load, with themselves, what it takes. */
export function whenSupervised(page: CoursePage) {
  const isOn = !page.isPlain && !page.isPreview && String(page.params.value.isSupervise) === 'true'
  const supervision = shallowRef<Supervision>()
  // Taken during setup because no scope is current after the `await` in `loadSupervision`; running
  // in it ties the late part's effects to the page.
  const scope = getCurrentScope()

  async function loadSupervision(): Promise<void> {
    if (!isOn || supervision.value) return
    const { useSupervision } = await import('./useSupervision')
    // Two callers can both pass the check above while the import is pending; `??=` keeps the first
    // one's result.
    supervision.value ??= scope?.run(() => useSupervision(page))
  }

  /** Nothing is registered while nobody can watch. */
  function around(log: StudyLog): StudyLog {
    if (!isOn) return log
    let own: StudyLog | undefined
    const watched = async () => {
      await loadSupervision()
      // The wrapped log is built once, so both methods share its state; without a supervision the
      // plain log answers.
      return (own ??= supervision.value?.around(log)) ?? log
    }
    return {
      ...log,
      restartLog: async () => (await watched()).restartLog(),
      registerCourse: async (opensLog) => (await watched()).registerCourse(opensLog),
    }
  }
  return { isOn, supervision, loadSupervision, around }
}
