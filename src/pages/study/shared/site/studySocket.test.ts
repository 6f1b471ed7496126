// @vitest-environment node
import { io, type Socket } from 'socket.io-client'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Site, startSite } from '~/local/site/site'

let site: Site
const open: Socket[] = []
beforeAll(async () => {
  site = await startSite({ app: 'dist' })
})
afterAll(async () => {
  // The clients go first: a client whose server disappears would try to connect again.
  for (const socket of open) socket.disconnect()
  await site.close()
})

/** A device that has opened a course, and what it is told. */
async function device(account: string) {
  const { access_token: token } = site.signIn(account)
  // Any request that reaches the study book hands it the current rules. The socket only reads them
  // there, so this must come before it connects.
  await fetch(`${site.url}/api/v1/course-study/course-rule`, { headers: { authorization: `Bearer__${token}` } })
  // Without forceNew, devices could share one connection.
  const socket = io(`${site.url}/course-study?token=${encodeURIComponent(token)}`, {
    transports: ['websocket'],
    path: '/api/v1/ws',
    forceNew: true,
  })
  open.push(socket)
  const told: number[] = []
  // Listens before waiting for the connection, since the server sends its messages as soon as it
  // is made.
  socket.on('message', ({ type }: { type: number }) => told.push(type))
  await new Promise<void>((resolve) => socket.on('connect', resolve))
  return told
}

test('a second device of a member is told of, and ends the study of the first when the rule says so', async () => {
  const first = await device('linxia')
  const other = await device('zhouheng')
  const second = await device('linxia')
  await expect.poll(() => [first, second, other]).toEqual([[1003], [1003], []])

  site.rules.ANTI_BRUSH_COURSE_MECHANISM = { enableUnique: 1 }
  site.rules.ONLINE_USER_NUMBER_CONTROL = { courseDetailMaxNumber: 1 }
  const third = await device('linxia')
  // Two members are connected and the limit is one, so the third device hears 1004 after 1003.
  await expect
    .poll(() => [first, second, third])
    .toEqual([
      [1003, 1002],
      [1003, 1002],
      [1003, 1004],
    ])
})
