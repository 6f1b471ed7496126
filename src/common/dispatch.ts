/**
 * Calls between areas go by name: the caller knows the name and its types, never the folder that serves it.
 * An area adds its names to `Actions` in `src/contracts/<area>.ts` and serves them in its `actions.ts`.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- contracts add to it
export interface Actions {}

export type ActionName = keyof Actions
type ArgumentsOf<K extends ActionName> = Actions[K] extends (...args: infer A) => unknown ? A : never
type AnswerOf<K extends ActionName> = Actions[K] extends (...args: never) => infer R ? Awaited<R> : never

/** What an `actions.ts` exports as default: for each name a loader of the module that exports a function of that name. */
export type ServedActions = { [K in ActionName]?: () => Promise<{ [P in K]: Actions[K] }> }

type Loader = () => Promise<Record<string, unknown>>
const served = new Map<string, Loader>()

export function serveActions(actions: ServedActions): void {
  for (const [name, load] of Object.entries(actions)) served.set(name, load as Loader)
}

let whenAllServed: () => Promise<unknown> = () => Promise.resolve()
/** The areas' lists of actions load right after the entry; a call that comes earlier waits for them. */
export function waitForActions(wait: () => Promise<unknown>): void {
  whenAllServed = wait
}

/** Whether some area serves the name; tells once all areas are known. */
export async function isServed(name: ActionName): Promise<boolean> {
  if (!served.has(name)) await whenAllServed()
  return served.has(name)
}

/** What a name does, once its code is there. Rejects like a failed request when nobody serves it. */
export async function actionOf<K extends ActionName>(
  name: K,
): Promise<(...args: ArgumentsOf<K>) => Promise<AnswerOf<K>>> {
  if (!served.has(name)) await whenAllServed()
  const load = served.get(name)
  if (!load) {
    console.warn(`no area serves "${name}"`)
    const body = { errorCode: 'unserved', message: name }
    throw Object.assign(new Error(`no area serves "${name}"`), { status: 0, body, data: body })
  }
  return (await load())[name] as (...args: unknown[]) => Promise<AnswerOf<K>>
}

export const dispatch = async <K extends ActionName>(name: K, ...args: ArgumentsOf<K>): Promise<AnswerOf<K>> =>
  (await actionOf(name))(...args)
