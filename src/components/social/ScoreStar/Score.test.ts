import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { leavePage } from '@/common/navigation/navigation'
import Score from './Score.vue'
import StarRating from './StarRating.vue'

vi.mock('@/common/navigation/navigation', () => ({ leavePage: vi.fn() }))

const calls = {
  componentsScore: vi.fn(async (): Promise<{ score: number } | undefined> => undefined),
  componentsScoreSubmit: vi.fn(async (): Promise<{ avgScore: number } | undefined> => ({ avgScore: 82 })),
  componentsScoreSubmitMatch: vi.fn(async () => ({ memberAvgScore: 75 })),
}
beforeEach(() => {
  vi.clearAllMocks()
  serveActions(Object.fromEntries(Object.keys(calls).map((name) => [name, async () => calls])))
})
afterEach(() => void (document.body.innerHTML = ''))

async function open(props: Record<string, unknown> = {}) {
  const pop = mount(Score, { props: { visible: true, businessId: '7', ...props }, attachTo: document.body })
  await flushPromises()
  const stars = () => pop.findComponent(StarRating)
  return {
    pop,
    stars,
    choose: async (count: number) => {
      stars().vm.$emit('rating-selected', count)
      await flushPromises()
    },
    buttons: () => [...document.querySelectorAll<HTMLButtonElement>('footer button')],
    said: () => document.querySelector('.ui-toast')?.textContent,
    shown: () => document.querySelector('.content strong')?.textContent,
  }
}

test.each([
  [{}, '6.0', 'componentsScoreSubmit', { businessId: '7', score: 6, businessType: 1 }, 82],
  [{ scoreInt: true }, '60.0', 'componentsScoreSubmit', { businessId: '7', score: 6, businessType: 1 }, 82],
  [{ match: true, scoreInt: true }, '60.0', 'componentsScoreSubmitMatch', { processWorksId: '7', score: 60 }, 75],
] as const)('three stars with %j show %s and go out once', async (props, text, name, sent, average) => {
  const { pop, choose, buttons, shown } = await open(props)
  expect(buttons()[1]!.disabled).toBe(true)
  await choose(3)
  expect(shown()).toBe(text)
  buttons()[1]!.click()
  buttons()[1]!.click()
  await flushPromises()
  expect(calls[name].mock.calls).toEqual([[sent]])
  expect([pop.emitted('changeScore'), pop.emitted('changeVisible')]).toEqual([[[average]], [[]]])
})

test('the first star, tapped twice, takes the choice back', async () => {
  const { choose, buttons, shown } = await open()
  await choose(1)
  await choose(1)
  expect([shown(), buttons()[1]!.disabled]).toEqual(['0.0', true])
})

test('an earlier rating only shows', async () => {
  calls.componentsScore.mockResolvedValueOnce({ score: 7 })
  const { pop, stars, buttons, shown } = await open()
  expect([shown(), stars().vm.fillLevel, stars().props('readOnly'), buttons().length]).toEqual([
    '7.0',
    [100, 100, 100, 100, 0],
    true,
    1,
  ])
  expect(pop.emitted('changeScoreStatus')).toEqual([[{ score: 7 }]])
})

test('a choice outlasts a slow answer; one that was lost is asked for again', async () => {
  let answer = (_: undefined) => {}
  calls.componentsScore.mockReturnValueOnce(new Promise((done) => (answer = done)))
  const { pop, choose, shown } = await open()
  await choose(3)
  answer(undefined)
  await flushPromises()
  expect(shown()).toBe('6.0')

  calls.componentsScore.mockRejectedValueOnce({ status: 0 })
  await pop.setProps({ visible: false, businessId: '8' })
  await flushPromises()
  calls.componentsScore.mockResolvedValueOnce({ score: 7 })
  await pop.setProps({ visible: true })
  await flushPromises()
  expect(shown()).toBe('7.0')
})

test('what must be rated stays open until then, and afterwards shows the rating', async () => {
  const { pop, choose, buttons, shown } = await open({ cantClose: true })
  document.querySelector<HTMLElement>('.mask')!.click()
  expect([buttons().length, pop.emitted('changeVisible')]).toEqual([1, undefined])
  await choose(4)
  buttons()[0]!.click()
  await flushPromises()
  expect([pop.emitted('changeVisible'), shown()]).toEqual([undefined, '8.0'])
  buttons()[0]!.click()
  expect(pop.emitted('changeVisible')).toHaveLength(1)
})

test.each([
  [{ status: 422, body: { errorCode: 4711, message: 'closed' } }, 'closed errorCode:4711', 0],
  [{ status: 0 }, /\S/, 0],
  [{ status: 422, body: { errorCode: 80019 } }, '评分时间已过', 1],
])('a failure %j is told, and the pop-up closes', async (failure, text, backs) => {
  calls.componentsScoreSubmit.mockRejectedValueOnce(failure)
  const { pop, choose, buttons, said } = await open()
  await choose(5)
  buttons()[1]!.click()
  await flushPromises()
  expect(said()).toMatch(text)
  expect(pop.emitted('changeVisible')).toHaveLength(1)
  expect(pop.emitted('changeScore')).toBeUndefined()
  expect(leavePage).toHaveBeenCalledTimes(backs)
})
