/** What follows `start` up to the bracket that closes the one it ends with; comments and arrows hold none. */
function inBrackets(source: string, start: string): string | undefined {
  const from = source.indexOf(start)
  if (from < 0) return undefined
  const first = from + start.length
  let depth = 1
  for (const { 0: found, index } of source.slice(first).matchAll(/\/\*[^]*?\*\/|\/\/.*|=>|[<{([\])}>]/g)) {
    if (found.length > 1) continue
    depth += '<{(['.includes(found) ? 1 : -1
    if (!depth) return source.slice(first, first + index)
  }
  return undefined
}

export interface ComponentNotes {
  /** What its author says of it. */
  about: string
  /** Props, events, slots, models and what it exposes, as the source has them. */
  parts: [name: string, type: string][]
}

const PARTS = {
  props: 'defineProps<',
  models: 'defineModel<',
  events: 'defineEmits<',
  slots: 'defineSlots<',
  exposes: 'defineExpose(',
}

/** Reads from a component's source how it is used. */
export function readComponent(source: string): ComponentNotes {
  const about = /\/\*\*((?:(?!\*\/)[^])*)\*\/\s*define/.exec(source)?.[1] ?? ''
  const parts = Object.entries(PARTS).flatMap(([name, start]): [string, string][] => {
    const type = inBrackets(source, start)?.trim()
    return type ? [[name, type]] : []
  })
  return { about: about.replace(/^\s*\* ?/gm, '').trim(), parts }
}

/** The files of this project that a source imports, as paths from the root. */
export function importsOf(source: string, path: string): string[] {
  return [...source.matchAll(/^import (?!type)[^'\n]*from '(\.[^']*|@\/components\/[^']*)'/gm)].map(([, from]) =>
    from!.startsWith('@') ? from!.replace('@', '/src') : new URL(from!, `file://${path}`).pathname,
  )
}
