/*
 * Turns the answer modules into one table that finds the answer to a method and a path. `collect`
 * joins the modules' records and settles keys that occur twice. `makeTable` then puts plain paths
 * into a map and those with `:` or `*` into a sorted list. `find` tries the map first and then the
 * list, where `fit` compares part by part and picks out the parameters.
 */
import { isShared, type SiteModule, type SiteModules } from './modules'
import { mergeRules } from './rules'
import type { SiteAnswer } from './types'

interface Route {
  method: string
  parts: string[]
  answer: SiteAnswer
}

/** The shared answers come first, so that the area that owns a path takes it over. Of two areas that give the same the first stays and both are named: `npm test` refuses that, the others' site goes on. */
function collect<T>(
  modules: SiteModules,
  of: (module: SiteModule) => Record<string, T> | undefined,
): Record<string, T> {
  const found = new Map<string, { key: string; value: T; file: string }>()
  // Shared files count as 1 and sort to the front. The sort is stable, so files of the same kind
  // keep the order they have in `modules`.
  for (const file of Object.keys(modules).sort((a, b) => Number(isShared(b)) - Number(isShared(a)))) {
    for (const [key, value] of Object.entries(of(modules[file]) ?? {})) {
      const same = key.replace(/:[^/]+/g, ':') // "/:id" and "/:name" are one path
      const other = found.get(same)?.file
      if (other && isShared(other) === isShared(file)) {
        console.error(`"${key}" is answered twice: in ${other} and in ${file}, which is left out`)
        continue
      }
      // The whole entry is replaced, key included, so the parameter names are those of the area
      // that took the path over.
      found.set(same, { key, value, file })
    }
  }
  return Object.fromEntries([...found.values()].map(({ key, value }) => [key, value]))
}

export function makeTable(modules: SiteModules) {
  const fixed = new Map<string, SiteAnswer>()
  const routes: Route[] = []
  for (const [key, answer] of Object.entries(collect(modules, (module) => module.default))) {
    // A slash before the path is dropped here, so `find` must be given paths without one.
    const [, method, path] = /^([A-Z]+) \/?(.+)$/.exec(key) ?? []
    if (!path) {
      console.error(`"${key}" isn't a method and a path`)
      continue
    }
    if (/[:*]/.test(path)) routes.push({ method, parts: path.split('/'), answer })
    else fixed.set(`${method} ${path}`, answer)
  }
  // Of two paths that fit, the one that names more wins.
  const rank = ({ parts }: Route) =>
    parts.map((part) => (part === '*' ? '2' : part.startsWith(':') ? '1' : '0')).join('')
  routes.sort((a, b) => rank(a).localeCompare(rank(b)))

  return {
    rules: mergeRules(modules, (module) => module.rules),
    settings: mergeRules(modules, (module) => module.settings),
    sockets: collect(modules, (module) => module.sockets),
    find(method: string, path: string): { answer: SiteAnswer; params: Record<string, string> } | undefined {
      const answer = fixed.get(`${method} ${path}`)
      if (answer) return { answer, params: {} }
      const parts = path.split('/')
      for (const route of routes) {
        // A route without parameters to report would still give an empty object, which counts as a
        // fit.
        const params = route.method === method && fit(route.parts, parts)
        if (params) return { answer: route.answer, params }
      }
      return undefined
    },
  }
}
export type Table = ReturnType<typeof makeTable>

function fit(pattern: string[], parts: string[]): Record<string, string> | undefined {
  const params: Record<string, string> = {}
  for (const [n, name] of pattern.entries()) {
    if (name === '*') return { ...params, rest: decodeURIComponent(parts.slice(n).join('/')) }
    if (!parts[n]) return undefined
    if (name.startsWith(':')) params[name.slice(1)] = decodeURIComponent(parts[n])
    else if (name !== parts[n]) return undefined
  }
  // A path with more parts than the pattern doesn't fit.
  return parts.length === pattern.length ? params : undefined
}
