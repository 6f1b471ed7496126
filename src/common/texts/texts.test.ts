/*
 * Checks the language files against the code that uses them. While the file loads, it reads the
 * texts of both languages into maps by key and the sources into memory, and the tests share these
 * without changing them. Each test gathers its findings as strings, passes them through
 * `inCheckedFolders` and expects an empty list, so that a failure shows what was found.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { filesIn, inCheckedFolders, root } from '~/tools/files.mjs'

const files = ['src', 'packages', 'sign-on', 'local'].flatMap(filesIn)
const read = (file: string) => readFileSync(join(root, file), 'utf8')

interface Text {
  file: string
  folder: string
  text: string
}
/**
 * Groups are the folder around `texts` and the language: "src/pages/rank/texts/en.json" gives
 * "src/pages/rank" and "en". Other paths don't match, which leaves both undefined in `textsIn`.
 */
const textFile = /^(.*)\/texts\/(zh_cn|en)\.json$/

/**
 * A key keeps a list of its texts, so that a second file with the same key doesn't hide the first.
 */
function textsIn(language: string): Map<string, Text[]> {
  const found = new Map<string, Text[]>()
  for (const file of files) {
    const [, folder, ofLanguage] = textFile.exec(file) ?? []
    if (ofLanguage !== language) continue
    for (const [key, text] of Object.entries(JSON.parse(read(file)) as Record<string, string>))
      found.set(key, [...(found.get(key) ?? []), { file, folder, text }])
  }
  return found
}
const texts = { zh_cn: textsIn('zh_cn'), en: textsIn('en') }
/**
 * The languages stand one after the other, not merged: a key with one Chinese and one English text
 * makes two entries of length one, which is no double.
 */
const all = Object.values(texts).flatMap((ofLanguage) => [...ofLanguage])

const sources = files
  .filter((file) => /\.(ts|vue|mjs|json|html)$/.test(file) && !/\.(test|walk)\.ts$/.test(file) && !textFile.test(file))
  .map((file) => ({ file, code: read(file) }))

/** Members begin with these, before the texts that all further pages share are asked for. */
const FIRST = /^src\/pages\/(home|rank|sign-in|study)\//
/**
 * Texts that stand while a file's code runs: the shared ones, its own folder's and those of the folders around it. Samples
 * of components are drawn on a page.
 */
const isLoadedFor =
  (file: string) =>
  ({ folder }: Text) =>
    folder.startsWith('src/common') ||
    (folder === 'src/pages'
      ? file.endsWith('.demo.vue') || (file.startsWith('src/pages/') && !FIRST.test(file))
      : file.startsWith(`${folder}/`))
/** A key that ends with "." is the beginning of one that code puts together. */
const hasText = (ofLanguage: Map<string, Text[]>, key: string, file: string) =>
  (key.endsWith('.')
    ? [...ofLanguage].filter(([other]) => other.startsWith(key)).flatMap(([, found]) => found)
    : (ofLanguage.get(key) ?? [])
  ).some(isLoadedFor(file))

test('every key in use has a text in both languages where it is used', () => {
  const missing = sources.flatMap(({ file, code }) => {
    // A key counts only right after a quotation mark. In a template such as `mrl.state.${n}` the
    // match stops before the "$", and the remaining "mrl.state." is looked up as a beginning.
    const keys = new Set([...code.matchAll(/(?<=['"`])mrl\.\w[\w.-]*/g)].map(([key]) => key))
    return (
      [...keys]
        // Administrators make these; they come from the dictionary service.
        .filter((key) => !key.startsWith('mrl.dynamic'))
        .flatMap((key) =>
          Object.entries(texts)
            .filter(([, ofLanguage]) => !hasText(ofLanguage, key, file))
            .map(([language]) => `${file}: ${key} (${language})`),
        )
    )
  })
  expect(inCheckedFolders(missing)).toEqual([])
})

test('a text with places for values gets them', () => {
  // Only calls whose key is the sole argument match, since the bracket must close right after the
  // quotation mark. The Chinese text decides whether values were due.
  const bare = sources.flatMap(({ file, code }) =>
    [...code.matchAll(/\bt\(['"](mrl\.[\w.]+)['"]\)/g)]
      .filter(([, key]) => /\{\w+\}/.test(texts.zh_cn.get(key)?.[0].text ?? ''))
      .map(([, key]) => `${file}: ${key}`),
  )
  expect(inCheckedFolders(bare)).toEqual([])
  // Sorted and without repeats, so word order may differ: "{0} of {1}" and "{1}: {0}" both give
  // "{0},{1}".
  const placesOf = (text = '') => [...new Set(text.match(/\{\w+\}/g))].sort().join()
  const uneven = [...texts.zh_cn]
    .filter(([key, [{ text }]]) => texts.en.has(key) && placesOf(text) !== placesOf(texts.en.get(key)![0].text))
    .map(([key, [{ file }]]) => `${file}: ${key}`)
  expect(inCheckedFolders(uneven)).toEqual([])
})

test('no key stands in two files', () => {
  const doubled = all
    .filter(([, found]) => found.length > 1)
    .map(([key, found]) => `${key}: ${found.map(({ file }) => file).join(', ')}`)
  expect(inCheckedFolders(doubled)).toEqual([])
})

test('English texts hold no Chinese characters', () => {
  // The ranges take in Chinese punctuation and full-width forms too, such as U+3002 and U+FF0C.
  const chinese = [...texts.en].flatMap(([key, found]) =>
    found.filter(({ text }) => /[\u2e80-\u9fff\uff00-\uffef]/.test(text)).map(({ file }) => `${file}: ${key}`),
  )
  expect(inCheckedFolders(chinese)).toEqual([])
})
