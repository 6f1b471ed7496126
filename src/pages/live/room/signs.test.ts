/*
 * Each filter keeps only the texts that hasSign judges wrongly, so both lists must be empty.
 */
import { expect, test } from 'vitest'
import { hasSign } from './signs'

test('signs that the first service loses are found, words and their marks pass', () => {
  expect(['😀', '1️⃣', '#⃣', '©', '①', '→', '㊗️'].filter((sign) => !hasSign(`好${sign}`))).toEqual([])
  expect(['老师好！', '“23 ℃”…', '1*2#3', '𠮷'].filter(hasSign)).toEqual([])
})
