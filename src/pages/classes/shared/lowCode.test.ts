/*
 * Runs both low-code guards against a stubbed company switch and checks which page each puts in a
 * route's place. The real actions are served, so a guard passes through the edition's page ids,
 * the session's settings and the company request before it answers.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { RouteLocationNormalized } from 'vue-router'
import { serveActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import actions from './actions'
import { toFirstLowCode, toLowCode } from './lowCode'

vi.mock('@/common/session/session', async (original) => ({
  ...(await original<object>()),
  // Resolves 10 ms late, as after a reload: a guard that read the settings without waiting would
  // find no organization and let the ordinary page open.
  whenSettings: () => new Promise((done) => setTimeout(() => done({ organization: { id: '1' } }), 10)),
}))

const route = (name: string) =>
  ({ name, meta: {}, params: { id: '7' }, query: { from: 'x' } }) as unknown as RouteLocationNormalized
const query = { titleName: '', pid: '7', qfrom: 'x' }
beforeEach(() => {
  serveActions(actions)
  window.mrlEdition = {
    paasPageIds: { classDetails: 'a', profileTraineesGroupList: 'b' },
    paasPageIds3: { classDetails: 'c', profileTraineesGroupList: 'd' },
  } as typeof window.mrlEdition
})

// With 2 the home moves to the newer set's "c", while the group list stays with "b" of the first.
test.each([
  [0, true, true],
  [1, { path: '/paasrend/a', query }, { path: '/paasrend/b', query }],
  [2, { path: '/paasrend/c', query }, { path: '/paasrend/b', query }],
  ['fails', true, true],
])('the company’s switch at %s, though its settings are still on their way', async (paasTrainSwitch, home, group) => {
  // A 503 counts as switched off, so navigation goes on.
  setTransport(async () =>
    paasTrainSwitch === 'fails'
      ? { status: 503, body: '{}' }
      : { status: 200, body: JSON.stringify({ paasTrainSwitch }) },
  )
  expect([await toLowCode(route('classDetails')), await toFirstLowCode(route('profile-trainees-groupList'))]).toEqual([
    home,
    group,
  ])
})
