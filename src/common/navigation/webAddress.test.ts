/*
 * Sorts sample addresses with `foreignAddress`, with the page itself standing on
 * learn.example.com.
 */
import { expect, test } from 'vitest'
import { foreignAddress } from './webAddress'

test('a link that others wrote opens pages, and does nothing in the name of whoever taps it', () => {
  window.happyDOM.setURL('https://learn.example.com/app/wechat/#/home')
  const own = 'https://learn.example.com'
  // An `/api/` path on another host passes; on the own host a stored file does.
  const opened = [
    'https://elsewhere.example/api/v1/x',
    'ftp://files.example/list.txt',
    `${own}/app/share/#/home?id=1`,
    `${own}/api/v1/human/file/1/plan.pdf`,
  ]
  // Disguises count as what they decode to: `%61pi` is `api`, and `file/..%2ftask` steps up to
  // `task`.
  const refused = [
    `${own}/api/v1/human/task/study-reminder?businessId=1&content=x`,
    `${own}//api/v1/x`,
    `${own}/%61pi/v1/x`,
    `${own}/api/v1/human/file/..%2ftask/study-reminder`,
    `${own}/app/wechat/free-auth.html?ticketType=1&ticket=x`,
    `${own}/x/%zz`,
    'https://learn.example.com@learn.example.com/oauth/token',
    'javascript:alert(1)',
    '/api/v1/x',
    '',
  ]
  expect([...opened, ...refused].filter(foreignAddress)).toEqual(opened)
})
