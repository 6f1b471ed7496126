/*
 * Runs each popup check against a faked transport and compares the outcome: a popup with its
 * props, "stop", or undefined when nothing is due. Tests fill the table of answers and set rules
 * in the stores before they call a check. Between tests the member is forgotten, the answers are
 * emptied and the router goes back to the home, since the checks read all of these.
 */
import { beforeEach, expect, test } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { serveActions } from '@/common/dispatch'
import { setRouter } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { forgetMember } from '@/common/identity/forget'
import { setMemberSetting } from '@/common/memberSettings'
import { root } from '@/common/root'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { checks } from './checks'

const page = { template: '<i />' }
const router = createRouter({
  history: createMemoryHistory(),
  routes: [
    { path: '/home', component: page },
    { path: '/reset', name: 'resetPass', component: page },
  ],
})
setRouter(router, () => Promise.resolve())

const answers: Record<string, unknown> = {}
// The first key found anywhere in the URL gives the body, and a URL without a match gets null.
// Keys can overlap: "find-obtained" also matches a URL with "find-obtained-medals", so a test that
// needs both must add the longer one first.
setTransport(async ({ url }) => ({
  status: 200,
  body: Object.entries(answers).find(([path]) => url.includes(path))?.[1] ?? null,
}))

beforeEach(async () => {
  forgetMember()
  // Emptied key by key, because the transport holds on to this very object.
  for (const path of Object.keys(answers)) delete answers[path]
  await router.push('/home')
})

/**
 * The checks go by the type: 3 tells of the study bill, 1 and 2 belong to the public notices.
 */
const notice = (type: number) => ({ id: String(type), type, title: '', content: '' })

// Only the first unread notice counts, so a bill in second place isn't shown. The null row covers
// an answer without any list.
test.each([
  ['the first unread notice tells of it', [notice(3)], { id: '7' }, '/home', 'study-billing'],
  ['another notice comes first', [notice(2), notice(3)], { id: '7' }, '/home', undefined],
  ['there is no bill', [notice(3)], {}, '/home', undefined],
  ['the page is a preview', [notice(3)], { id: '7' }, '/home?preview=1', undefined],
  ['nothing is unread', null, { id: '7' }, '/home', undefined],
])('study bill: %s', async (_, unread, bill, path, component) => {
  await router.push(path)
  Object.assign(answers, { 'person-list-all': unread, 'study-billing': bill })
  // For a row without a component this expects plain undefined.
  expect(await checks['study-billing']()).toEqual(
    component && expect.objectContaining({ component, props: { billing: bill, notice: unread![0] } }),
  )
})

test('notices leave out the one about the study bill', async () => {
  answers['person-list-all'] = [notice(3), notice(1)]
  expect(await checks.notice()).toEqual({ component: 'public-notice', props: { noticeList: [notice(1)] } })
})

// Only a setting of exactly 0 is due, and only while the popup isn't open; a missing setting
// doesn't count as 0.
test.each([
  [0, false, true],
  [1, false, false],
  [0, true, false],
  [undefined, false, false],
])('first sign-in: settings %s, popup over %s', async (initSetting, isOver, isDue) => {
  answers['home/first'] = { currentUser: { id: '1', initSetting } }
  useHomeStore().HOME_SET_USER_OPEN(isOver)
  expect(Boolean(await checks['first-login']())).toBe(isDue)
})

test('a password that must be changed opens its page in place of the popups', async () => {
  // The check looks at the current page after the action, so the push has to be awaited in here
  // for "stop" to come out.
  serveActions({
    getPswUpdateWindow: async () => ({ getPswUpdateWindow: async () => void (await router.push('/reset')) }),
  })
  expect(await checks['password-reset']()).toBe('stop')
})

test('the community rules come until the member has agreed, medals while they are on', async () => {
  const sys = useSysStore()
  answers['find-obtained-medals'] = [{ id: '5' }]
  // Medals are waiting, but without the rule the check ends before it uses them.
  expect(await checks.medal()).toBeUndefined()
  sys.SET_RULE_CONFIG_ALL({
    COMMUNITY_CONVENTION_CONFIG: { value: '{"convention":"<p>be kind</p>"}' },
    MEDAL_CONFIG: { value: '1' },
  })
  expect(await checks.medal()).toMatchObject({ component: 'MedalPop', props: { medalList: [{ id: '5' }] } })
  answers['home/first'] = { currentUser: { id: 'ann' } }
  expect(await checks.convention()).toMatchObject({ component: 'Convention' })
  // The value 2 is what the check takes as agreement.
  setMemberSetting('know_community_convention', 2)
  expect(await checks.convention()).toBeUndefined()
  // The agreement belongs to ann, so ben is asked again on the same phone.
  root.global.currentUser = { id: 'ben' } as never
  expect(await checks.convention()).toMatchObject({ component: 'Convention' })
})

test('new certificates come while that is on, open study tasks once a day', async () => {
  answers['find-obtained'] = [{ id: '5' }]
  answers['get-task-notice-count'] = { noticeCount: 3 }
  // Both answers are ready, yet no rule is on. The study task check must not note the day here, or
  // the first reminder below would be missing.
  expect([await checks.certificate(), await checks['todo-task']()]).toEqual([undefined, undefined])
  // Covers both forms of a switch: a plain "1" and a record with open.
  useSysStore().SET_RULE_CONFIG_ALL({
    CERTIFICATE_POPUP: { value: '1' },
    STUDY_TASK_REMIND_POPUP_CONFIG: { value: '{"open":1}' },
  })
  expect(await checks.certificate()).toMatchObject({
    component: 'certificate-notice',
    props: { certificates: [{ id: '5' }] },
  })
  expect(await checks['todo-task']()).toMatchObject({ component: 'taskRemindModal', props: { count: 3 } })
  // The call before stored the member's id with today's date, and the same pair now holds the
  // reminder back.
  expect(await checks['todo-task']()).toBeUndefined()
})
