import { existsSync, readdirSync } from 'node:fs'
import { resolve, sep } from 'node:path'
import { dirname, join, relative } from 'node:path/posix'

if (!import.meta.dirname) {
  console.error(`This needs Node 22 or newer: here is ${process.version}.`)
  process.exit(1)
}

/** With "/" on Windows too, as the bundler, the compiler and imports write paths. @param {string} path */
export const slashed = (path) => path.replaceAll(sep, '/')
export const root = slashed(resolve(import.meta.dirname, '..'))
/** @param {string} path */
export const fromRoot = (path) => relative(root, slashed(path))

/** The file that an import names, '' for a package. @param {string} from @param {string} source */
export const resolveImport = (from, source) => {
  if (source.startsWith('@/')) return join(root, 'src', source.slice(2))
  if (source.startsWith('~/')) return join(root, source.slice(2))
  return source.startsWith('.') ? join(dirname(from), source) : ''
}

/**
 * All files below a folder of the project, as paths from the root.
 * @param {string} folder
 * @returns {string[]}
 */
export function filesIn(folder) {
  if (!existsSync(join(root, folder))) return []
  return readdirSync(join(root, folder), { withFileTypes: true }).flatMap((entry) => {
    const path = `${folder}/${entry.name}`
    return entry.isDirectory() ? filesIn(path) : [path]
  })
}

/**
 * Paths that a build setting names; one that is gone would silently lose what the setting is for.
 * @template {string | string[]} T
 * @param {T} paths
 * @returns {T}
 */
export function existing(paths) {
  for (const path of [paths].flat()) {
    const files = path.includes('{lang}') ? ['zh_cn', 'en'].map((lang) => path.replace('{lang}', lang)) : [path]
    for (const file of files)
      if (!existsSync(join(root, file))) throw new Error(`the build names ${file}, which isn't there`)
  }
  return paths
}

const checked = process.env.CHECKED_FOLDERS?.split(',')
/**
 * What a scan of the whole tree found; while somebody checks their own folders, only what names those.
 * @template T
 * @param {T[]} found
 * @returns {T[]}
 */
export const inCheckedFolders = (found) =>
  checked ? found.filter((item) => checked.some((folder) => String(item).includes(folder))) : found
