/*
 * Tests the search for raw values on small sheets and then on the project's own styles. Each
 * sample is checked twice, as plain CSS and as the style block of a component, with the same finds
 * expected in both.
 */
import { expect, test } from 'vitest'
import { inCheckedFolders } from '../files.mjs'
import { findRawLooks, rawLooks } from './looks.mjs'

test.each([
  ['a { color: #fff; background: rgba(0, 0, 0, 0.5) }', ['1: #fff', '1: rgba(0, 0, 0, 0.5)']],
  ['a {\n  font-size: 14px;\n  border: 1px solid red\n}', ['2: 14px', '3: red']],
  ['a { --mark: #123456; transition: opacity 0.2s 100ms }', ['1: #123456', '1: 0.2s', '1: 100ms']],
  [
    'a { color: rgba(var(--theme-rgb), 0.4); font-size: 1.2em; transition: opacity var(--quick) 0s; animation: turn 0.8s linear infinite }',
    [],
  ],
  [
    'a { mask: linear-gradient(#000, transparent); fill: url(#fff); color: var(--red); grid-area: red-one } /* #fff */',
    [],
  ],
  ['a {\n  color: #43d2ad; /* own: the service names it */\n  background: #43d2ad;\n}', ['3: #43d2ad']],
])('%j', (style, found) => {
  expect(rawLooks(style, false)).toEqual(found)
  // Here the sheet starts on the second line, so '2: 14px' must become '3: 14px'; the colour in
  // the template's own style attribute must not be found.
  expect(rawLooks(`<template><i style="color: #fff" /></template>\n<style scoped>${style}</style>`, true)).toEqual(
    found.map((item) => item.replace(/^\d+/, (line) => String(Number(line) + 1))),
  )
})

test('styles take colours, font sizes and durations from src/common/styles/base.css', () => {
  expect(inCheckedFolders(findRawLooks())).toEqual([])
})
