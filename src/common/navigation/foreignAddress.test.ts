/*
 * Checks which addresses `foreignAddress` hands on and which it answers with an empty string, and
 * which of those handed on may keep their origin under `foreignSandbox`. One list holds what must
 * pass, the other what must not, much of it the same few paths in other spellings.
 */
import { expect, test } from 'vitest'
import { foreignAddress, foreignSandbox } from './foreignAddress'

test('a link that others wrote opens pages, and does nothing in the name of whoever taps it', () => {
  const own = 'https://learn.example.com'
  window._domain_ = `${own}/app/share`
  const opened = [
    'https://elsewhere.example/api/v1/x',
    'ftp://files.example/list.txt',
    `${own}/app/share/#/home?id=1`,
    `${own}/api/v1/human/file/1/plan.pdf`,
  ]
  const refused = [
    `${own}/api/v1/human/task/study-reminder?businessId=1&content=x`,
    `${own}//api/v1/x`,
    `${own}/%61pi/v1/x`,
    `${own}/api/v1/human/file/..%2ftask/study-reminder`,
    `${own}/%5capi/v1/x`,
    `${own}\\api\\v1\\x`,
    `${own}/%3f%2f..%2fapi/v1/x`,
    `${own}/api;v=1/v1/x`,
    `${own}/files/..;/api/v1/x`,
    `${own}/api/v1/human/task/study-reminder;x%2f..%2f..%2ffile%2fy`,
    'https://anybody@LEARN.example.com:8443/API/v1/x',
    `${own}/app/wechat/free-auth.html?ticketType=1&ticket=x`,
    `${own}/app/share/common-auth.html?ticket=x`,
    `${own}/welink-oauth.html`,
    `${own}/x/%zz`,
    'https://learn.example.com@learn.example.com/oauth/token',
    'javascript:alert(1)',
    '/api/v1/x',
    '',
  ]
  // `filter` keeps the order and drops what comes back empty, so one comparison proves both lists
  // at once.
  expect([...opened, ...refused].filter(foreignAddress)).toEqual(opened)
  // Uploads on our own site would find the sign-in.
  expect(opened.map((address) => foreignSandbox(address).includes('allow-same-origin'))).toEqual([
    true,
    true,
    true,
    false,
  ])
})
