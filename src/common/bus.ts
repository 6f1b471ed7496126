import { getCurrentScope, onScopeDispose } from 'vue'

/** The app's events. Whoever raises a new one adds its name with the types of its arguments (declare module '@/common/bus'). */
export interface BusEvents {
  /** The rule configurations of a home are in. */
  initHome: []
  /** Pages that need the full height hide the footer of the home frame. */
  showFooter: [shown: boolean]
  /** The member has tapped "load again" somewhere on the page in front. */
  loadAgain: []
}

type Handler = (...args: never) => void
const handlers = new Map<string, Set<Handler>>()

export const bus = {
  /** Ends by itself when it is called in a component or composable; elsewhere call what it returns. */
  on<K extends keyof BusEvents>(name: K, handler: (...args: BusEvents[K]) => void): () => void {
    const own = handlers.get(name) ?? new Set<Handler>()
    handlers.set(name, own.add(handler))
    const end = () => void own.delete(handler)
    if (getCurrentScope()) onScopeDispose(end)
    return end
  },
  emit<K extends keyof BusEvents>(name: K, ...args: BusEvents[K]): void {
    for (const handler of [...(handlers.get(name) ?? [])]) (handler as (...args: BusEvents[K]) => void)(...args)
  },
}
