import { shallowRef } from 'vue'
import type { Lecturer } from './research.api'

/** Whom the next questionnaire is about, one after the other; a reload of its page begins with the first entry again. */
export const assessedLecturers = shallowRef<readonly Lecturer[]>([])
