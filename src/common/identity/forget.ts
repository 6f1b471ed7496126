import { getStores } from 'pinia'
import { root } from '@/common/root'
import { settings } from '@/common/settings/site'
import { pinia } from '@/common/stores/pinia'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { HELD_PAGES, SIGNED_OUT_AT } from './pastPages'

/** Where players and viewers read the company's watermarks. */
export const WATERMARKS = 'COURSE_WATERMAKING'

const hooks = new Set<() => void>()

/** Called when somebody signs in or out, before the next session begins: whoever keeps data of a member outside the stores empties it there. */
export function onSessionChange(empty: () => void): () => void {
  hooks.add(empty)
  return () => void hooks.delete(empty)
}

/** Not the member's: the scanner, told by a landing page before the app starts, and where the last session ended. */
const KEPT_FOR_LAUNCH = ['freeAuthAppScan', SIGNED_OUT_AT, HELD_PAGES]
/** The member's, also where the code that wrote it hasn't been loaded since; the last four are where a video stopped, how long a course rests, and what was said and recommended in spoken practice. */
const OF_MEMBER = [
  'localStorage_cache_user_data',
  'saas-token',
  'paas-token',
  'saas-muCompanyIdHeader',
  'pageIndex',
  WATERMARKS,
  'currentTime',
  'leaveCourseTime',
  'dialogue-records',
  'hot-dialog-task',
]
/** Look of the tenant, no matter who is signed in. */
const KEPT_FIELDS = ['skin', 'websiteTitle']

/** Leaves nothing of the member in the running app, nor in what the phone keeps for the next start. */
export function forgetMember(): void {
  for (const key of OF_MEMBER) localStorage.removeItem(key)
  for (const key of Object.keys(sessionStorage)) if (!KEPT_FOR_LAUNCH.includes(key)) sessionStorage.removeItem(key)
  for (const field of Object.keys(root.global)) if (!KEPT_FIELDS.includes(field)) delete root.global[field]
  Object.assign(root.global, settings().global)
  const { loading } = useSysStore()
  // The sign-in pages hand values over in their own store; it is emptied where the session ends.
  for (const store of getStores(pinia)) if (store.$id !== 'login') guarded(() => store.$reset())
  // Whoever raised the loading mask lowers it.
  useSysStore().loading = loading
  for (const empty of hooks) guarded(empty)
}

/** One that fails must not keep the others from forgetting. */
function guarded(empty: () => void): void {
  try {
    empty()
  } catch (error) {
    console.error('session change', error)
  }
}
