interface ScriptResource {
  /** An element of this id is added once. */
  id: string
  src: string
  onload?: () => void
  /** Digest of the file, where its maker publishes one. */
  integrity?: string
}
interface LinkResource extends ScriptResource {
  /** "stylesheet" unless given. */
  rel?: string
  type?: string
}

const loading = new Map<string, Promise<void>>()

/** One that failed is taken off the page, so that the next call tries again. */
function add(id: string, element: HTMLScriptElement | HTMLLinkElement, onload?: () => void): Promise<void> {
  const known = loading.get(id)
  const whenThere =
    known ??
    new Promise<void>((resolve, reject) => {
      element.id = id
      element.onload = () => resolve()
      element.onerror = () => {
        loading.delete(id)
        element.remove()
        reject(new Error(`${id} could not be loaded`))
      }
      document.head.append(element)
    })
  loading.set(id, whenThere)
  return onload ? whenThere.then(onload) : whenThere
}

export function loadScript({ id, src, onload, integrity }: ScriptResource): Promise<void> {
  return add(
    id,
    Object.assign(document.createElement('script'), {
      src,
      async: true,
      ...(integrity && { integrity, crossOrigin: 'anonymous' }),
    }),
    onload,
  )
}

export function loadLink({ id, src, onload, integrity, rel = 'stylesheet', type }: LinkResource): Promise<void> {
  return add(
    id,
    Object.assign(document.createElement('link'), {
      href: src,
      rel,
      ...(type && { type }),
      ...(integrity && { integrity, crossOrigin: 'anonymous' }),
    }),
    onload,
  )
}

let count = 0
/** A fresh id for an element of the page. */
export const generate = (): string => `mrl-${Date.now().toString(36)}-${(count++).toString(36)}`

// No page needs this yet.
/** Several scripts, as a list or joined with ","; `done` is called once, when all of them are there. */
export const load = (sources: string | readonly string[], done?: () => void): Promise<void> =>
  Promise.all(
    (typeof sources === 'string' ? sources.split(',') : sources).map((src) => loadScript({ id: src, src })),
  ).then(() => done?.())
