import { beforeEach, expect, test, vi } from 'vitest'
import { selectUrl } from '@/common/navigation/businessRoutes'
import type { QrPayload } from '@/contracts/device'
import { scanSuc } from './scanSuc'
import { scanUrl } from './scanUrl'

const opened = vi.hoisted(() => [] as unknown[][])
vi.mock('@/common/dispatch', () => ({ dispatch: async (...call: unknown[]) => { opened.push(call); return {} }, serveActions: () => undefined }))
vi.mock('@/common/navigation/navigation', () => ({ openPage: async (to: unknown) => void opened.push(['openPage', to]) }))
vi.mock('@/common/feedback/feedback', () => ({ toast: async (text: string) => void opened.push(['toast', text]), alertBox: async () => undefined, confirmBox: async () => false, showFailure: () => undefined }))
vi.mock('@/common/settings/links', () => ({ filterRouterPath: async ({ url }: { url: string }) => void opened.push(['link', url]) }))
beforeEach(() => void (opened.length = 0))

const address = (query: string) => `https://a.example/app/#/qrScan?${query}`

test.each<[string, QrPayload, unknown[]]>([
  ['a course record, whose type is 0', { businessType: 0, businessId: '5' }, ['validateCourseInfo', { courseId: '5' }]],
  ['a record as JSON text', '{"businessType":"2","businessId":"5"}', ['before_exam', { id: '5', from: 'qrcode' }]],
  ['a live class', { businessType: 15, businessId: '5' }, ['goGenseeInspect', { id: '5', newliveType: 7 }]],
  ['a class session', { businessType: 6, businessId: 's', classId: 'c', timeStamp: '9' }, ['qrSign', { signId: 's', classId: 'c', timeStamp: '9', signType: undefined }]],
  ['a class', { businessType: 6, businessId: 'c' }, ['qrReport', { classId: 'c' }]],
  ['a course address, whose type is 1', address('businessType=1&businessId=5'), ['link', '/study/course/detail/5']],
  ['a session address', address('businessType=8&businessId=c&signId=s&timeStamp=9&signType=2'), ['qrSign', { signId: 's', classId: 'c', timeStamp: '9', signType: '2' }]],
  ['a check-in address', address('businessType=9&classId=c'), ['qrReport', { classId: 'c' }]],
  ['a lottery address', address('businessType=10&lotteryId=l'), ['homeGetLottery', { activityId: 'l' }]],
  ['an address that also holds a sign-in code', address('businessType=11&businessId=5&loginUUid=1'), ['link', '/knowledge/detail/5']],
  ['a desktop sign-in', 'https://a.example/?loginUUid=1', ['pcLogin', 'https://a.example/?loginUUid=1']],
  ['a coin code', '{"accessSecret":"x"}', ['exchangeCoin', 'x']],
  ['anything else', 'hello', ['toast', '二维码无效，请再次扫码']],
])('%s', async (_, scanned, call) => {
  await scanSuc(scanned)
  expect(opened[0]).toEqual(call)
})

test('a push message names its object like a record', async () => {
  await scanUrl('{"businessType":1,"businessId":"5"}')
  expect(opened).toEqual([['openPage', '/study/subject/detail/5']])
})

test('types without an opener open nothing, not even the home', async () => {
  await scanSuc({ businessType: 99, businessId: '5' })
  await scanSuc(address('businessType=99&businessId=5'))
  expect(opened).toEqual([])
})

test.each([
  [16, { businessId: '5' }, '/artical-detail/5'],
  [16, { businessId: '5', memberId: '2', source: '1' }, '/artical-detail/5?memberId=2&source=1'],
  [8, { businessId: 'c', signId: 's', timeStamp: '9', signType: null }, '/home?classId=c&signId=s&timeStamp=9&signType=0'],
])('page of type %i', (type, params, url) => expect(selectUrl(type, params)).toBe(url))
