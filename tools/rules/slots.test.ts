/*
 * Tests the search for lost slots, first on three small components held in memory, then on the
 * project's own.
 */
import { expect, test } from 'vitest'
import { inCheckedFolders } from '../files.mjs'
import { findLostSlots, lostSlots } from './slots.mjs'

test('what is put into a slot that isn’t there would never show', () => {
  const page = (slot: string) =>
    `<script setup lang="ts">\nimport Frame from './Frame.vue'\n</script>\n<template><Frame><template v-if="a" #${slot}>x</template></Frame></template>`
  // Both pages differ only in the slot they fill: 's-right' exists in the frame, while 'right'
  // must be reported although it is part of that name.
  expect(
    lostSlots({
      'a/Frame.vue': '<template><div><slot name="s-right" /><slot /></div></template>',
      'a/Good.vue': page('s-right'),
      'a/Bad.vue': page('right'),
    }),
  ).toEqual(['a/Bad.vue: Frame has no slot "right"'])
})

// Beside the other checks of `npm test` reading all components takes long.
test('every slot that is filled is there', () => expect(inCheckedFolders(findLostSlots())).toEqual([]), 30_000)
