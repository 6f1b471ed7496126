import { isShared, type SiteModule, type SiteModules } from './modules'

type Values = Record<string, unknown>
const isRecord = (value: unknown): value is Values =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Several areas may each know some fields of one rule; of two values for a field the first stays, and both files are named. */
export function mergeRules(modules: SiteModules, of: (module: SiteModule) => Values | undefined): Values {
  const owners = new Map<string, string>()
  const lay = (values: Values, into: Values, file: string, rule = '') => {
    for (const [key, value] of Object.entries(values)) {
      if (!rule && isRecord(value)) {
        if (!isRecord(into[key])) into[key] = {}
        lay(value, into[key] as Values, file, `${key}.`)
        continue
      }
      const owner = owners.get(rule + key)
      if (owner && isShared(owner) === isShared(file) && JSON.stringify(into[key]) !== JSON.stringify(value)) {
        console.error(`"${rule}${key}" has two values: in ${owner} and in ${file}, which is left out`)
        continue
      }
      owners.set(rule + key, file)
      // As it stands: some texts are read in the language of whoever asks.
      Object.defineProperty(into, key, Object.getOwnPropertyDescriptor(values, key)!)
    }
  }
  const merged: Values = {}
  for (const file of Object.keys(modules).sort((a, b) => Number(isShared(b)) - Number(isShared(a))))
    lay(of(modules[file]) ?? {}, merged, file)
  return merged
}
