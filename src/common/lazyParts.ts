import { defineAsyncComponent, type Component } from 'vue'
import { textsFor } from './i18n/i18n'

/**
 * Components that pages call by name, out of the files that a folder holds: nobody keeps a list. `fileOf` knows the file of
 * a name. Code and texts of one load when it is first drawn; until they are there `room` keeps its place.
 */
export function lazyParts(
  files: Record<string, () => Promise<Component>>,
  fileOf: (name: string) => string | undefined,
  room: Component,
) {
  const drawn = new Map<string, Component>()
  async function load(name: string): Promise<Component> {
    const file = fileOf(name)!
    const [code] = await Promise.all([files[file]!(), textsFor(file.slice(0, file.lastIndexOf('/')))])
    return code
  }
  return {
    /** The component of that name; undefined where there is none. */
    named(name: string): Component | undefined {
      const file = fileOf(name)
      if (!file || !files[file]) return undefined
      const part =
        drawn.get(file) ??
        defineAsyncComponent({
          loader: () => load(name),
          loadingComponent: room,
          delay: 0,
          // A lost file is asked for again; the third failure reaches the frame around the part.
          onError: (_error, retry, fail, attempts) => (attempts < 3 ? setTimeout(retry, attempts * 500) : fail()),
        })
      drawn.set(file, part)
      return part
    },
    load,
  }
}
