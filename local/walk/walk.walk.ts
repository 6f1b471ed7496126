/*
 * Walks that have to fail: their bodies pass, and the faults that `open` gathers are thrown when
 * it cleans up.
 */
import { test } from './walk'

// Everybody's walks rely on these failures.
test.fails('a promise that nobody caught fails a walk', async ({ open }) => {
  const page = await open('/login')
  // `void` hands nothing back, so `evaluate` itself succeeds and only the page's uncaught error is
  // left to fail the walk.
  await page.evaluate(() => void Promise.reject(new Error('lost')))
})

test.fails('a bare message key on screen fails a walk', async ({ open }) => {
  const page = await open('/login')
  await page.evaluate(() => document.body.append('mrl.some.key'))
})
