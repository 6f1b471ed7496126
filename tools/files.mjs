import { existsSync, readdirSync } from 'node:fs'
import { join, resolve } from 'node:path'

export const root = resolve(import.meta.dirname, '..')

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
