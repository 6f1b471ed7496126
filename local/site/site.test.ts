// @vitest-environment node
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { makeTable } from './answers'
import { encipher } from './sessions'
import { type Site, startSite } from './site'

/**
 * One running site serves the tests that send requests, so what one of them changes there, such as
 * wrong sign-ins or uploaded files, is still there for the next.
 */
let site: Site
beforeAll(async () => {
  site = await startSite({ app: 'dist' })
})
afterAll(() => site.close())

/**
 * Sends one request and returns the answer already read. A form goes without a content type,
 * because fetch must write it itself with the boundary between the parts; other requests are
 * marked as JSON.
 */
const ask = async (
  method: string,
  path: string,
  { token, body, headers }: { token?: string; body?: unknown; headers?: Record<string, string> } = {},
) => {
  const answer = await fetch(`${site.url}/${path}`, {
    method,
    headers: {
      ...(token && { authorization: `Bearer__${token}` }),
      ...(!(body instanceof FormData) && { 'content-type': 'application/json' }),
      ...headers,
    },
    body: body instanceof FormData ? body : body ? JSON.stringify(body) : undefined,
  })
  // A body can be read only once, so JSON is parsed from this text. Other content types leave
  // `body` undefined.
  const text = await answer.text()
  return {
    status: answer.status,
    headers: answer.headers,
    text,
    body: /json/.test(answer.headers.get('content-type') ?? '') ? JSON.parse(text) : undefined,
  }
}
/**
 * The fields travel as one enciphered string, made with the same key that the site deciphers with
 * by default.
 */
const login = (fields: object) =>
  ask('POST', 'oauth/api/v1/login', { body: { encrypt: true, data: encipher(JSON.stringify(fields)) } })
/**
 * A request that needs a signed-in member: 200 shows that a token counts, 401 that it doesn't.
 */
const mine = (token?: string) => ask('GET', 'api/v1/human/message/all-message-number', { token })

test('signs in with the right password only, and wants the captcha after five wrong ones', async () => {
  // Only the fifth wrong answer, n = 4, asks for the captcha.
  for (let n = 0; n < 5; n++)
    expect((await login({ username: 'linxia', pword: 'wrong' })).body).toMatchObject({
      errorCode: 90110,
      needCaptcha: n === 4,
    })
  const right = { username: 'linxia', pword: 'Starriver2024' }
  // The right password alone no longer does; the same fields pass below once the captcha is added.
  expect((await login(right)).body).toMatchObject({ errorCode: 90151 })
  const {
    body: { access_token: token, userid },
  } = await login({ ...right, captcha: 'star' })
  expect(userid).toBe(site.company.members[0].id)
  expect((await mine(token)).status).toBe(200)
  await ask('POST', 'oauth/api/v1/logout', { token, body: {} })
  // In turn: a token ended by signing out, one with a lifetime of -1, one without the expected
  // beginning, and none at all.
  for (const worthless of [token, site.signIn('linxia', -1).access_token, 'made-up', undefined])
    expect((await mine(worthless)).status).toBe(401)
})

test('a second factor comes before the token', async () => {
  const { body: asked } = await login({ username: 'qiaoan', pword: 'Starriver2024' })
  // `toEqual` allows no further fields, so a token handed out too early would fail here.
  expect(asked).toEqual({ factorMark: expect.any(String), factorType: '0' })
  // Sends the mark from the first step back along with the code. A wrong code doesn't use the mark
  // up, as the second try shows.
  const answer = (dynamicPassword: string) =>
    ask('POST', 'oauth/api/v1/secondary-login', { body: { ...asked, dynamicPassword } })
  expect((await answer('000000')).body.errorCode).toBe(90151)
  expect((await answer('246810')).body.access_token).toBeTruthy()
})

test('serves a video in ranges and as a playlist', async () => {
  const { id, path, size } = site.company.files.video
  // Both ends belong to the range, so four bytes come back. In an MP4 file they follow the
  // four-byte size of the first box and name its type.
  const part = await ask('GET', `files/${path}`, { headers: { range: 'bytes=4-7' } })
  expect([part.status, part.text, part.headers.get('content-range')]).toEqual([206, 'ftyp', `bytes 4-7/${size}`])
  // The last byte is at size - 1, so a range from `size` on holds nothing.
  expect((await ask('GET', `files/${path}`, { headers: { range: `bytes=${size}-` } })).status).toBe(416)

  // The token goes in the address here, encoded because it may hold characters such as "=".
  const playlist = (token: string) =>
    ask('GET', `api/v1/file-agent/file/cloud/index.m3u8?attachmentId=${id}&access_token=${encodeURIComponent(token)}`)
  expect((await playlist('made-up')).status).toBe(401)
  const { body } = await ask('GET', `api/v1/system/file-cloud/m3u8-token?attachmentId=${id}`)
  // Takes the lines that are addresses. Without any, the empty list fails on its length instead of
  // throwing.
  const segments = (await playlist(body.token)).text.match(/^http.*$/gm) ?? []
  expect(segments).toHaveLength(17)
  // The last of the 17 segments; it is fetched by its full address, with no header added.
  expect((await fetch(segments[16])).headers.get('content-type')).toBe('video/mp2t')
})

test('keeps a file that is uploaded in pieces, and takes it over by its key', async () => {
  const { access_token: token } = site.signIn('linxia')
  // Both pieces share one key; `fileOrder` counts from 1, and `flag` is 1 with the last piece.
  const send = (text: string, fileOrder: number, flag: number) => {
    const form = new FormData()
    form.set('file', new Blob([text]), 'notes.txt')
    for (const [name, value] of Object.entries({ fileKey: 'k1', fileOrder, flag, partCount: 2, encrypt: 0 }))
      form.set(name, String(value))
    return ask('POST', 'api/v1/tools-center/file-cloud/upload', { token, body: form })
  }
  // The first piece is answered with an empty list, the last one with the stored file.
  expect((await send('星河', 1, 0)).body).toEqual([])
  const [stored] = (await send('制造', 2, 1)).body
  // Reading the file back shows that the pieces were joined in order and their Chinese text
  // survived.
  expect((await ask('GET', `files/${stored.path}`)).text).toBe('星河制造')
  expect(
    (await ask('POST', 'api/v1/system/file-cloud/check-file-key', { token, body: { fileKey: 'k1' } })).body.id,
  ).toBe(stored.id)
})

test('loses an answer after taking the request, and fails as often as asked', async () => {
  const report = () => ask('POST', 'api/v1/mrl-log/recommend/user-action', { body: { itemId: '7' } })
  site.fail('recommend/user-action', 'lost', 1)
  await expect(report()).rejects.toThrow()
  // The caller saw an error, yet the report was kept: the answer was lost, not the request.
  expect(site.state('reports', () => [])).toEqual([{ itemId: '7' }])
  site.fail(/GET .*message/, { status: 503 }, 1)
  const { access_token: token } = site.signIn('director')
  // The array is filled in order, so the first request uses up the single failure and the second
  // gets through.
  expect([(await mine(token)).status, (await mine(token)).status]).toEqual([503, 200])
})

test('of two areas that answer a path the first stays and both are named; an area takes over what is shared', () => {
  // Builds a module with one answer that returns a fixed text, enough to tell which module was
  // chosen.
  const answers = (path: string, answer: string) => ({ default: { [`GET ${path}`]: () => answer } })
  const said = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  // `x/:id` and `x/:name` differ only in the name of the parameter, so they count as the same
  // path.
  expect(
    makeTable({ '/src/pages/a/site/a.ts': answers('x/:id', 'a'), '/src/pages/b/site/b.ts': answers('x/:name', 'b') })
      .find('GET', 'x/7')
      ?.answer({} as never),
  ).toBe('a')
  expect(said.mock.lastCall?.[0]).toMatch(/x\/:name.*pages\/a.*pages\/b/)
  said.mockRestore()
  const { find } = makeTable({
    '/src/pages/a/site/a.ts': answers('x/:id', 'area'),
    '/local/site/answers/x.ts': {
      default: { ...answers('x/:id', 'shared').default, ...answers('x/new', 'fixed').default },
    },
  })
  // The area replaces the shared `x/:id`, but the shared `x/new` still wins for its own address
  // over the pattern that would also match it.
  expect(['x/7', 'x/new'].map((path) => find('GET', path)?.answer({} as never))).toEqual(['area', 'fixed'])
})
