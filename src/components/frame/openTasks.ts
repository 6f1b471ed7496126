import type { ComputedRef, InjectionKey } from 'vue'

/** How many tasks are open for the member, by the address of their list: the home's frame counts them for its tabs, and for the pages in it. */
export const openTasksKey: InjectionKey<ComputedRef<Record<string, number>>> = Symbol('openTasks')
