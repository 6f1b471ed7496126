/*
 * Checks how links and codes turn into paths of the app, which of those paths the home acts on,
 * and which address a messenger is sent to. The tables pair what comes in with what must come out,
 * including input that names nothing or would lead outside.
 */
import { afterEach, expect, test } from 'vitest'
import { actsOn, pathOf, readPath } from './landing'
import { signOnAddress } from './messengerSignOn'

// Type 8 is an act, so its type is added behind the path for the home to read, and an empty
// signType becomes 0. An unknown type and a missing one both end at the start.
test.each([
  ['businessType=1&businessId=7', '/study/course/detail/7'],
  [
    'businessType=8&businessId=7&signId=5&timeStamp=9&signType=',
    '/home?classId=7&signId=5&timeStamp=9&signType=0&businessType=8',
  ],
  ['businessType=11&businessId=7&homeConfigId=5', '/knowledge/detail/7?homeConfigId=5'],
  ['businessType=99&businessId=7', '/'],
  ['organization=7', '/'],
])('a link with %s leads to %s', (query, path) => expect(pathOf(`/qrScan?${query}`)).toBe(path))

// Only a path without any "/" is decoded, so "%26" in the query of the fourth stays as it is.
// "100%" can't be decoded and is kept; paths that jump out give the start.
test.each([
  ['/study/course/detail/7', '/study/course/detail/7'],
  ['%2Fstudy%2Fcourse%2Fdetail%2F7', '/study/course/detail/7'],
  ['message/details/7', '/message/details/7'],
  ['/paasrend/1?titleName=a%26b', '/paasrend/1?titleName=a%26b'],
  ['100%', '/100%'],
  ['//a.example', '/a.example'],
  ['/jumpOut/https%3A%2F%2Fa.example', '/'],
  ['%2Fhome%2FjumpOut%3Faddress%3Dhttps%3A%2F%2Fa.example', '/'],
])('the path %s is read as %s', (given, path) => expect(readPath(given)).toBe(path))

// Both conditions count: the last path has type 7 but isn't the home, and the third is the home
// without a type.
test('only what the home acts on counts as an act', () => {
  expect(
    [
      '/home?lotteryId=7&businessType=10',
      '/home?classId=7&baodao=true&businessType=9',
      '/home',
      '/study/course/detail/7?businessType=7',
    ].map(actsOn),
  ).toEqual([true, true, false, false])
})

afterEach(() => {
  // The edition is global to the window; what one test sets would reach the next.
  delete window.mrlEdition
})
test('the messenger gets the company and the page, and an address of the edition’s own', () => {
  const config = { corpId: 'c1', appId: 'a1', agentId: '4', scopeType: '1' }
  // Without an address in the edition there is nowhere to send the member.
  expect(signOnAddress('WORK_WECHAT', config, '7', '/rank')).toBeUndefined()
  window.mrlEdition = {
    ...window.mrlEdition,
    messengerSignOn: {
      WORK_WECHAT: 'https://m.example/?a=${appid}&s=${scope}&state=${param}',
      common: 'https://m.example/?c=${CORPID}&a=${appid}&t=${templateCode}',
    },
  }
  // The path is encoded twice: "/" becomes "%2F" and then "%252F". Its "$&" has a meaning of its
  // own in replacement strings and must arrive unchanged. Scope type 1 brings the agent along.
  expect(signOnAddress('WORK_WECHAT', config, '7', '/rank?a=$&')).toBe(
    'https://m.example/?a=c1&s=snsapi_privateinfo&agentid=4&state=7,%252Frank%253Fa%253D%2524%2526',
  )
  // This channel has no address of its own and takes the common one, where its app id fills the
  // place of the company's and "appid" stays empty.
  expect(signOnAddress('YUN_ZHI_JIA', config, '7', '/rank')).toBe('https://m.example/?c=a1&a=&t=YUN_ZHI_JIA')
})
