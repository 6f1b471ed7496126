import { createPinia, setActivePinia } from 'pinia'

/** One store for the run, active as soon as any store module is imported, so that plain modules can use stores too. */
export const pinia = createPinia()
setActivePinia(pinia)
