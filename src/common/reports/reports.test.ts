import { beforeEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { forgetMember } from '@/common/identity/forget'
import { attentionAndCollectApiBuryPoint, basePointNetRequest, initPointUtisInfo, viewBuryPoint } from './reports'

let sent: Record<string, string>[]
beforeEach(() => {
  sent = []
  window._domain_ = 'https://a.example/app/share'
  setTransport(async ({ url, body }) => {
    expect(url).toBe('https://a.example/api/v1/mrl-log/recommend/user-action')
    sent.push(Object.fromEntries(new URLSearchParams(body as string)))
    return { status: 500 }
  })
  localStorage.setItem('cache_login_key', '{"userid":"1","system":"phone-7"}')
  initPointUtisInfo()
})

test('a recommended item reports its scene, a plain one its type; a refusal disturbs nobody', async () => {
  await basePointNetRequest({
    action_type: 'rec_click',
    business_type: 'course',
    itemid: '7',
    rec_requestid: 'r',
    scene_type: 'guess',
  })
  await basePointNetRequest({ action_type: 'view', business_type: 'train', itemid: '8' })
  await viewBuryPoint({ id: '9' })
  expect(sent).toMatchObject([
    { itemId: '7', actionType: 'rec_click', recRequestId: 'r', sceneType: 'guess', imei: 'phone-7', keyword: '' },
    { itemId: '8', recRequestId: '', sceneType: '7' },
    { itemId: '9', sceneType: '10' },
  ])
})

test('a played course tells how long and how far', async () => {
  await basePointNetRequest({
    action_type: 'play',
    business_type: 'course',
    itemid: '7',
    action_detail: '{"play_time":90,"play_integrity":0.5}',
  })
  expect(sent).toMatchObject([{ play_time: '90', play_integrity: '0.5' }])
})

test("dropped: what the service doesn't take, a broken detail, an unfollow, and everything of guests", async () => {
  await basePointNetRequest({ action_type: 'download', business_type: 'course', itemid: '7' })
  await basePointNetRequest({ action_type: 'view', business_type: 'nothing', itemid: '7' })
  await basePointNetRequest({ action_type: 'play', business_type: 'course', itemid: '7', action_detail: 'broken' })
  await attentionAndCollectApiBuryPoint({ attentionFlag: false, businessId: '7' })
  forgetMember()
  await basePointNetRequest({ action_type: 'view', business_type: 'course', itemid: '7' })
  expect(sent).toEqual([])
})
