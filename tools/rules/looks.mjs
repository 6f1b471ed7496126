import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { filesIn, root } from '../files.mjs'

/** Where colours, sizes and times get their names. The sign-on pages load before all this and have a small sheet of their own. */
const TOKENS = ['src/common/styles/base.css', 'src/common/skins/skins.css']

const COLOUR =
  /#[\da-f]{3,8}\b|\b(?:rgb|hsl)a?\((?!var\()[^)]*\)|(?<![-\w])(?:white|black|red|blue|green|gr[ae]y|orange|yellow|silver|gold|pink|purple)(?![-\w])/gi
const TIME = /(?<![-\w.])(?!0m?s)[\d.]+m?s\b/g
const SIZE = /(?<![-\w.])[\d.]+(?:px|pt|rem)\b/g

/** @param {string} property @param {string} value */
function rawValues(property, value) {
  // Only how much a mask covers counts there, and what turns for ever has a pace, no duration.
  if (property.includes('mask')) return []
  const plain = value.replace(/url\([^)]*\)/g, '')
  if (/^(transition|animation)/.test(property)) return /\binfinite\b/.test(plain) ? [] : (plain.match(TIME) ?? [])
  if (property === 'font-size') return plain.match(SIZE) ?? []
  return [...(property === 'font' ? (plain.match(SIZE) ?? []) : []), ...(plain.match(COLOUR) ?? [])]
}

/**
 * Colours, font sizes and durations that a style writes out instead of taking a token: "line: value". A line that ends
 * with a comment beginning with "own:" says why it has a value of its own.
 * @param {string} text
 * @param {boolean} isVue
 * @returns {string[]}
 */
export function rawLooks(text, isVue) {
  const lineAt = (/** @type {number} */ index) => text.slice(0, index).split('\n').length
  const sheets = isVue
    ? [...text.matchAll(/<style[^>]*>([^]*?)<\/style>/g)].map((match) => ({
        sheet: match[1],
        start: match.index + match[0].indexOf('>') + 1,
      }))
    : [{ sheet: text, start: 0 }]
  return sheets.flatMap(({ sheet, start }) => {
    const own = new Set([...sheet.matchAll(/\/\* own: .+\*\//g)].map(({ index }) => lineAt(start + index)))
    // Comments go, but everything stays where it was.
    const plain = sheet.replace(/\/\*[^]*?\*\//g, (comment) => '-'.repeat(comment.length))
    return [...plain.matchAll(/(?:^|[{;])[\s-]*?(--)?([a-z][-\w]*)\s*:([^;{}]+)(?=[;}]|$)/gi)].flatMap(
      ({ 0: all, 2: property, 3: value, index }) => {
        const raw = rawValues(property, value)
        if (!raw.length) return []
        const line = lineAt(start + index + all.lastIndexOf(value))
        return own.has(line) ? [] : raw.map((found) => `${line}: ${found}`)
      },
    )
  })
}

/** What is raw in all styles of the project. */
export function findRawLooks() {
  const files = ['src', 'packages']
    .flatMap(filesIn)
    .filter((file) => /\.(vue|css)$/.test(file) && !file.includes('/node_modules/') && !TOKENS.includes(file))
  return files.flatMap((file) =>
    rawLooks(readFileSync(join(root, file), 'utf8'), file.endsWith('.vue')).map((value) => `${file}:${value}`),
  )
}
