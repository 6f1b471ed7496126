/*
 * Moves a real router between a kept page and another one, and counts how often each of three
 * requests is made. `told` makes a move, waits and returns the counts in the order article, list,
 * form, whatever the order in `setup`. The counts add up over the whole test, so each line builds
 * on the one before.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { createRouter, createWebHashHistory } from 'vue-router'
import { useAnswer } from '@/common/answer/useAnswer'
import { onReturn } from '@/common/navigation/onReturn'
import PageView from './PageView.vue'

test('a kept page that is opened anew asks again, once; by Back it stands as it was left', async () => {
  const asked = { article: 0, list: 0, form: 0 }
  const ask = (name: keyof typeof asked) => () => Promise.resolve(++asked[name])
  const router = createRouter({
    history: createWebHashHistory(),
    routes: [
      {
        path: '/article/:id?',
        component: {
          name: 'ArticlePage',
          setup() {
            useAnswer(ask('article'))
            // With `again: false` the form asks once and stays at 1 to the end.
            useAnswer(ask('form'), { again: false })
            const { load } = useAnswer(ask('list'))
            onReturn(load)
            return () => null
          },
        },
      },
      { path: '/other', component: { template: '<i />' } },
    ],
  })
  await router.push('/article')
  const frame = mount(PageView, { props: { keep: ['ArticlePage'] }, global: { plugins: [router] } })
  const told = async (move: () => unknown) => {
    await move()
    // Going back in the browser's history ends later than the call returns, so a promise alone is
    // not enough to wait for.
    await new Promise((resolve) => setTimeout(resolve, 20))
    await flushPromises()
    return Object.values(asked)
  }
  expect(await told(() => router.push('/other'))).toEqual([1, 1, 1])
  // By Back only the list asks again, through `onReturn`.
  expect(await told(() => router.back())).toEqual([1, 2, 1])
  await told(() => router.push('/other'))
  // Opened anew, the article asks too; the list goes up by one, not by two.
  expect(await told(() => router.push('/article'))).toEqual([2, 3, 1])
  // Laid so that Back closes what covers the page.
  router.options.history.push('/article', { isStep: true })
  await told(() => router.push('/other'))
  // Coming back to the entry with `isStep` counts as Back as well: the article stays at 2.
  expect(await told(() => router.back())).toEqual([2, 4, 1])
  // Another of its kind, left by Back, is kept with the one below.
  await told(() => router.push('/article/2'))
  await told(() => router.back())
  const before = asked.article
  await told(() => router.push('/article/2'))
  // Both kept pages count into the same number, so one more means that only one of them asked.
  expect(asked.article).toBe(before + 1)
  frame.unmount()
})
