import { root } from '@/common/root'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import type { AudioOptions } from './audioOptions'

/** Whoever has come to the end begins anew. Players tell their last second a little before it. */
export const isAtEnd = (place: unknown, length = 0): boolean => length > 0 && Number(place) >= length - 1

const keyOf = (courseId: string) => `${root.global.currentUser?.id ?? ''}${courseId}`
const entryOf = ({ attachmentId, resourceId }: AudioOptions) => attachmentId || resourceId || ''

/** Remembers where the sound of a course was left. */
export function keepPosition(options: AudioOptions, seconds: number): void {
  if (!options.courseId) return
  const store = usePersistenceStore()
  const key = keyOf(options.courseId)
  store.SET_LOCAL_CURRENTTIME({ [key]: { ...store.saveLocalCurrentTime[key], [entryOf(options)]: seconds } })
}

/** The remembered place, which stays. */
export const positionOf = (options: AudioOptions): number =>
  (options.courseId && usePersistenceStore().saveLocalCurrentTime[keyOf(options.courseId)]?.[entryOf(options)]) || 0

/** Gives the remembered place, once. */
export function takePosition(options: AudioOptions): number {
  if (!options.courseId) return 0
  const store = usePersistenceStore()
  const key = keyOf(options.courseId)
  const { [entryOf(options)]: seconds = 0, ...others } = store.saveLocalCurrentTime[key] ?? {}
  if (!seconds) return 0
  if (Object.keys(others).length) store.SET_LOCAL_CURRENTTIME({ [key]: others })
  else store.DELETE_LOCAL_CURRENTTIME(key)
  return seconds
}
