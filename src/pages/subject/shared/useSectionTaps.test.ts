/*
 * Taps sections through useSectionTaps and checks which actions, registrations and pages follow,
 * and in which order. The mocks, the served actions and the transport write to one list, `done`,
 * which the tests compare with the calls they expect. Before each test the list is emptied, the
 * member is signed in, selling is on and the price says that something is owed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { serveActions, type ServedActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { SubjectChapter, SubjectSection } from '@/contracts/subject'
import { useSectionTaps } from './useSectionTaps'
import { useSubjectPrice } from './useSubjectPrice'

vi.mock('@/common/session/session', async (original) => ({
  ...(await original<object>()),
  whenRules: () => Promise.resolve(),
}))

vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  openPage: async ({ name }: { name: string }) => done.push(`open ${name}`),
  currentPage: () => 'here',
}))
vi.mock('@/common/guests/guests', () => ({
  // push returns the new length, at least 1, so for a guest this is true; for a member it is false
  // and nothing is written.
  browseDetailApp: () => !useLoginStore().isLogin && Boolean(done.push('offer sign-in')),
}))

/**
 * The mock factories above are hoisted over this line, so they may use `done` only inside
 * functions that run later, during a tap.
 */
const done: string[] = []
/**
 * Each served action is a loader that resolves to an object with the function under the same name.
 * It logs before it answers, so an action that throws is in the list too.
 */
const action = (name: string, answer: (argument: never) => unknown = () => undefined) =>
  ({
    [name]: async () => ({
      async [name](argument: { courseId?: string; id?: string; sectionId?: string; isCoursePreview?: boolean }) {
        done.push(
          [name, argument.courseId ?? argument.sectionId ?? argument.id, argument.isCoursePreview && 'trial']
            .filter(Boolean)
            .join(' '),
        )
        return answer(argument as never)
      },
    }),
  }) as ServedActions

/**
 * Read at call time through `() => price()`, so a test can change the answer after the actions are
 * served.
 */
let price: () => unknown
const fail = () => {
  throw { status: 503, body: {}, data: {} }
}
beforeEach(() => {
  done.length = 0
  price = () => ({ tipStatus: 5 })
  useLoginStore().isLogin = true
  sell(1)
  serveActions({
    ...action('validateCourseInfo'),
    ...action('goGenseeInspect', fail),
    ...action('commitSubjectUrl'),
    ...action('getCoachInfo'),
    ...action('getGoodsPriceInfoUpgrade', () => price()),
  })
  // Only register-source is logged. A guest gets 401 there, which is what makes link offer the
  // sign-in.
  setTransport(async ({ url, body }) => {
    if (!url.includes('register-source')) return { status: 200, body: 'null' }
    const { subjectId, sectionId } = JSON.parse(String(body)) as Record<string, string | undefined>
    done.push(['register', subjectId, sectionId].filter(Boolean).join(' '))
    return useLoginStore().isLogin ? { status: 200, body: 'true' } : { status: 401, body: '{}' }
  })
})
/**
 * With 0, priceCheck settles on nothing to pay and dispatches no question about the price.
 */
const sell = (paySwitch: number) =>
  useSysStore().SET_RULE_CONFIG_ALL({ KNOWLEDGE_OPERATION_PAY_CONFIG: { value: JSON.stringify({ paySwitch }) } })

const chapter = {} as SubjectChapter
const section = (more: Partial<SubjectSection> = {}) =>
  ({ id: 's', name: '', sectionType: 10, resourceId: 'c', ...more }) as SubjectSection
function open(more: Partial<Parameters<typeof useSectionTaps>[0]> = {}) {
  return useSectionTaps({
    source: () => ({ subjectId: 'x', type: 3 }),
    isRegister: ref(false),
    isHere: () => true,
    refresh: async () => undefined,
    records: ref(null),
    isHeldBack: () => false,
    price: useSubjectPrice('x', false),
    ...more,
  })
}

test('what must be bought opens only after a price that says there is nothing to pay', async () => {
  const taps = open()
  price = fail
  await taps.link(section(), chapter)
  expect(taps.showFeeModal.value).toBe(false)
  price = () => ({ tipStatus: 1 })
  await taps.link(section(), chapter)
  expect(done).toEqual([
    'getGoodsPriceInfoUpgrade x',
    'getGoodsPriceInfoUpgrade x',
    'register x',
    'validateCourseInfo c',
  ])

  price = () => ({ tipStatus: 5 })
  // This one has a price of its own: the first has heard that nothing is owed and would not ask
  // again.
  const other = open()
  await other.link(section(), chapter)
  expect(other.showFeeModal.value).toBe(true)
  // Bought meanwhile, on a computer perhaps.
  price = () => ({ tipStatus: 1 })
  await other.link(section(), chapter)
  expect(done.slice(-1)).toEqual(['validateCourseInfo c'])
  done.length = 0
  price = () => ({ tipStatus: 5 })
  // A trial asks neither for the order nor for a registration.
  await open({ isHeldBack: () => true }).link(section({ isTrialWatch: true }), chapter)
  expect(done.filter((name) => !name.startsWith('getGoods'))).toEqual(['validateCourseInfo c trial'])
})

test('a section that is held back stays closed; one tap registers and opens once', async () => {
  sell(0)
  await open({ isHeldBack: () => true }).link(section(), chapter)
  expect(done).toEqual([])
  const taps = open()
  // One of two simultaneous taps gets through; the third finds isRegister true and only opens,
  // hence one registration and two validations.
  await Promise.all([taps.link(section(), chapter), taps.link(section(), chapter)])
  await taps.link(section(), chapter)
  expect(done).toEqual(['register x', 'validateCourseInfo c', 'validateCourseInfo c'])
})

test('a member who has gone back meanwhile is left alone; a live room that refuses them is not finished', async () => {
  sell(0)
  let isHere = true
  const leaving = open({ isHere: () => isHere }).link(section(), chapter)
  // link is still waiting for the price here, so the isHere check right after it ends the tap.
  isHere = false
  await leaving
  expect(done.filter((name) => name.startsWith('validate'))).toEqual([])
  done.length = 0
  await open({ isRegister: ref(true) }).link(section({ sectionType: 14 }), chapter)
  expect(done).toEqual(['goGenseeInspect c'])
})

test('a page for whoever comes offers the sign-in only where the service asks for it', async () => {
  sell(0)
  useLoginStore().isLogin = false
  // Without the gate the tap gets as far as register, whose 401 brings the offer; with it the
  // offer comes first and nothing is registered.
  await open({ hasGate: false }).link(section(), chapter)
  await open().link(section(), chapter)
  expect(done).toEqual(['register x', 'offer sign-in', 'offer sign-in'])
})

test('an AI practice is registered with its section each time', async () => {
  sell(0)
  await open({ isRegister: ref(true) }).link(section({ sectionType: 18 }), chapter)
  expect(done).toEqual(['register x s', 'getCoachInfo', 'open aigc-task-detail'])
})
