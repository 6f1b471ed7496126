import { beforeEach, expect, test, vi } from 'vitest'
import { t } from '@/common/i18n/i18n'
import { selectUrl } from '@/common/navigation/businessRoutes'
import type { QrPayload } from '@/contracts/device'
import { scanSuc } from './scanSuc'
import { scanUrl } from './scanUrl'

/**
 * Mock factories are lifted above the imports, so the list they write to has to be lifted with
 * them.
 */
const opened = vi.hoisted(() => [] as unknown[][])
vi.mock('@/common/dispatch', () => {
  const dispatch = async (...call: unknown[]) => {
    opened.push(call)
    return {}
  }
  // Binding the name in front makes a call through `actionOf` look in the list just like a direct
  // dispatch.
  return { dispatch, actionOf: async (name: string) => dispatch.bind(undefined, name), serveActions: () => undefined }
})
vi.mock('@/common/navigation/navigation', () => ({
  openPage: async (to: unknown) => void opened.push(['openPage', to]),
  currentPage: () => 'home',
}))
// Failures shown to the member leave ['told'], which sets them apart from toasts. A question is
// answered with no.
vi.mock('@/common/feedback/feedback', () => ({
  toast: async (text: string) => void opened.push(['toast', text]),
  alertBox: async () => undefined,
  confirmBox: async () => false,
  showFailure: () => void opened.push(['told']),
}))
vi.mock('@/common/settings/links', () => ({
  filterRouterPath: async ({ url }: { url: string }) => {
    // Stands for a link that can't be opened. It throws before it writes, so just the report of
    // the failure remains in the list.
    if (url.includes('artical')) throw new Error('no such article')
    opened.push(['link', url])
  },
}))
beforeEach(() => void (opened.length = 0))

/**
 * The query stands behind the hash, where a URL's own search part doesn't contain it.
 */
const address = (query: string) => `https://a.example/app/#/qrScan?${query}`

// Records and addresses number their types differently: a course is 0 in a record but 1 in an
// address. In a record of type 6 the `classId` decides: with it, businessId is the session to
// sign; without it, businessId is the class itself. A business type goes before a sign-in code in
// the same address. Share addresses open only from the app's own origin, and even there 'jumpOut'
// is turned down.
test.each<[string, QrPayload, unknown[]]>([
  ['a course record, whose type is 0', { businessType: 0, businessId: '5' }, ['validateCourseInfo', { courseId: '5' }]],
  ['a subject', { businessType: 1, businessId: '5' }, ['openPage', { path: '/study/subject/detail/5', query: {} }]],
  ['a record as JSON text', '{"businessType":"2","businessId":"5"}', ['before_exam', { id: '5', from: 'qrcode' }]],
  ['a live class', { businessType: 3, businessId: '5' }, ['goGenseeInspect', { id: '5', newliveType: 3 }]],
  [
    'a live class of the newer kind',
    { businessType: 15, businessId: '5' },
    ['goGenseeInspect', { id: '5', newliveType: 7 }],
  ],
  ['a survey', { businessType: 4, businessId: '5' }, ['research_activity_access', { researchQuestionaryId: '5' }]],
  ['a training class', { businessType: 5, businessId: '5' }, ['before_goto_class', { key: { id: '5' } }]],
  ['a lottery', { businessType: 7, businessId: '5' }, ['homeGetLottery', { activityId: '5' }]],
  [
    'a class session',
    { businessType: 6, businessId: 's', classId: 'c', timeStamp: '9' },
    ['qrSign', { signId: 's', classId: 'c', timeStamp: '9', signType: undefined }],
  ],
  ['a class', { businessType: 6, businessId: 'c' }, ['qrReport', { classId: 'c' }]],
  ['a course address, whose type is 1', address('businessType=1&businessId=5'), ['link', '/study/course/detail/5']],
  [
    'a session address',
    address('businessType=8&businessId=c&signId=s&timeStamp=9&signType=2'),
    ['qrSign', { signId: 's', classId: 'c', timeStamp: '9', signType: '2' }],
  ],
  ['a check-in address', address('businessType=9&classId=c'), ['qrReport', { classId: 'c' }]],
  ['a lottery address', address('businessType=10&lotteryId=l'), ['homeGetLottery', { activityId: 'l' }]],
  [
    'an address that also holds a sign-in code',
    address('businessType=11&businessId=5&loginUUid=1'),
    ['link', '/knowledge/detail/5'],
  ],
  ['a desktop sign-in', 'https://a.example/?loginUUid=1', ['pcLogin', 'https://a.example/?loginUUid=1']],
  ['a coin code', '{"accessSecret":"x"}', ['exchangeCoin', 'x']],
  ['a poster of the app’s own', `${location.origin}/app/share/#/match/detail/5`, ['link', '/match/detail/5']],
  ['a low-code page', `${location.origin}/app/share/#/paasrend/7`, ['link', '/paasrend/7']],
  ['a page of somebody else’s', 'https://a.example/app/share/#/match/detail/5', ['toast', 'mrl.home.badCode']],
  ['a way out of the app', `${location.origin}/app/share/#/jumpOut/x`, ['toast', 'mrl.home.badCode']],
  ['anything else', 'hello', ['toast', 'mrl.home.badCode']],
])('%s', async (_, scanned, call) => {
  await scanSuc(scanned)
  // Only the first call is compared; whatever follows it doesn't count here.
  expect(opened[0]).toEqual(call)
})

test('a push message names its object like a record', async () => {
  await scanUrl('{"businessType":1,"businessId":"5"}')
  // The whole list is compared, so a second page or a toast would fail the test.
  expect(opened).toEqual([['openPage', { path: '/study/subject/detail/5', query: {} }]])
})

test('what a push message can’t open is told', async () => {
  await scanUrl(address('businessType=16&businessId=5'))
  expect(opened).toEqual([['told']])
})

// An unknown type in a well-formed code stays silent, unlike unreadable text, which brings the
// toast about a bad code.
test('types without an opener open nothing, not even the home', async () => {
  await scanSuc({ businessType: 99, businessId: '5' })
  await scanSuc(address('businessType=99&businessId=5'))
  expect(opened).toEqual([])
})

/**
 * More than any one type needs: a type picks its own fields and leaves the others out of the
 * address. Type 17 uses parentId, giving '/5/6', and type 18 takes gameId and recordId but no
 * businessId.
 */
const named = { businessId: '5', parentId: '6', gameId: 'g', recordId: 'r' }
// Missing values show here as well. In type 8 a signType of null becomes 0, and types 7 and 10
// fill lotteryId from businessId. Type 16 gets a query only when memberId and source are given,
// while type 30 writes a missing recruitPlanId as the text null.
test.each<[number, Record<string, string | null>, string]>([
  [1, named, '/study/course/detail/5'],
  [2, named, '/study/subject/detail/5'],
  [3, named, '/activity/basic/exam/5'],
  [4, named, '/activity/research/5/0'],
  [5, named, '/activity/gensee/5'],
  [6, named, '/classdetails/5'],
  [7, named, '/home?lotteryId=5'],
  [
    8,
    { businessId: 'c', signId: 's', timeStamp: '9', signType: null },
    '/home?classId=c&signId=s&timeStamp=9&signType=0',
  ],
  [9, named, '/home?classId=5&baodao=true'],
  [10, named, '/home?lotteryId=5'],
  [11, named, '/knowledge/detail/5'],
  [12, named, '/qDetails/5/2'],
  [13, named, '/qDetails/5/3'],
  [14, named, '/dDetails/5/2'],
  [15, named, '/activity/live-introduce/5'],
  [16, named, '/artical-detail/5'],
  [16, { businessId: '5', memberId: '2', source: '1' }, '/artical-detail/5?memberId=2&source=1'],
  [17, named, '/branch-post-learning-detail/5/6'],
  [18, named, '/game/waitingGame/1/g/r/challenger/qrcode'],
  [19, named, '/game/goPk/5'],
  [20, named, '/match/detail/5'],
  [21, named, '/match/worksDetail/5'],
  [22, named, '/medal-wall/index'],
  [
    30,
    { memberId: '2' },
    `/paasrend/1773541777008848898?titleName=${encodeURIComponent(t('mrl.517482375563841536'))}&recruitPlanId=null&pageStatus=1&editType=1&memberId=2`,
  ],
])('page of type %i', (type, params, url) => expect(selectUrl(type, params)).toBe(url))
