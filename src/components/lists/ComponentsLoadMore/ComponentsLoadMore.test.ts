/*
 * Checks when the button for more rows is offered: some rows are shown, fewer than there are in
 * all, and the whole is more than one page.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import ComponentsLoadMore from './ComponentsLoadMore.vue'

// The last case shows 1 of 2 rows and still offers nothing, as 2 rows fit on a page of 3.
test.each([
  [3, 3, 3, false],
  [3, 4, 3, true],
  [3, 4, 4, false],
  [3, 4, 5, false],
  [3, 4, 0, false],
  [3, 2, 1, false],
])('%i a page, %i in all, %i shown: more is offered: %s', (pageSize, recordCount, currDataCount, isOffered) => {
  expect(mount(ComponentsLoadMore, { props: { pageSize, recordCount, currDataCount } }).find('button').exists()).toBe(
    isOffered,
  )
})
