import { existsSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { root } from '../files.mjs'

/**
 * What the tenant's edition sets, as `window` holds it (see src/env.d.ts); undefined without a file.
 * @returns {Record<string, unknown> | undefined}
 */
export function readEdition() {
  const { APP_EDITION: named } = process.env
  const file = resolve(root, named || 'edition.json')
  if (!named && !existsSync(file)) return undefined
  let values
  try {
    values = JSON.parse(readFileSync(file, 'utf8'))
  } catch (error) {
    throw new Error(`the edition can't be read from ${file}: ${error.message}`, { cause: error })
  }
  // Members would only read that signing in failed.
  for (const name of ['key', 'multiBaseKey'])
    if (![16, 24, 32].includes(values.mrlEdition?.[name]?.length))
      throw new Error(`mrlEdition.${name} in ${file} must have 16, 24 or 32 characters`)
  // A company without portals has none; with a shorter one their links would say that nobody has an account.
  if (values.mrlEdition.ticketKey?.length < 8)
    throw new Error(`mrlEdition.ticketKey in ${file} must have at least 8 characters`)
  return values
}

/** As it may stand in a page, wherever it says how its letters are written. */
const inline = (value) =>
  JSON.stringify(value).replace(
    /[<\u0080-\uffff]/g,
    (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )

/** The build writes the edition into the app's page and the sign-on pages, and lays these beside the app, where portals and messengers open them. */
export function edition() {
  return {
    name: 'edition',
    apply: 'build',
    buildStart() {
      const values = readEdition()
      if (!values) this.info('no edition.json: whoever serves the pages has to set the edition (see SERVICE.md)')
      else if (!values.mrlEdition.ticketKey)
        this.warn('the edition has no mrlEdition.ticketKey: no portal can sign members in (see SERVICE.md)')
    },
    transformIndexHtml: {
      order: 'post',
      handler() {
        const values = readEdition()
        if (!values) return []
        // A server or a container that brings an edition of its own has set it before.
        return [
          {
            tag: 'script',
            children: `window.mrlEdition||Object.assign(window,${inline(values)})`,
            injectTo: 'head-prepend',
          },
        ]
      },
    },
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        for (const { fileName, source } of Object.values(bundle)) {
          if (!/^sign-on\/.*\.html$/.test(fileName)) continue
          delete bundle[fileName]
          this.emitFile({
            type: 'asset',
            fileName: fileName.replace('sign-on/', ''),
            source: String(source).replace(/(src|href)="\.\.\//g, '$1="./'),
          })
        }
      },
    },
  }
}
