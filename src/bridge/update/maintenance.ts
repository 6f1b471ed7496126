import { shallowRef } from 'vue'

/** Set while the service is being worked on: the shell then shows the maintenance page instead of the app. */
export const maintenance = shallowRef<{ message?: string; endTime?: number }>()
