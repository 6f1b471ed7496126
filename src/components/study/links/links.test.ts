/*
 * Checks how study links become addresses and what a page behind them receives. The tables run
 * pure decisions: which address a frame loads, where a typed link leads, and whether the sandbox
 * leaves a page its origin. The other tests go through shared state, so they fill the stores or
 * `localStorage` first and then call the function that reads them.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { WATERMARKS } from '@/common/identity/forget'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { completeLink, filledAddress, frameAddress, frameSandbox } from './linkAddress'
import { markSheet } from './markSheet'

vi.mock('@/common/request/http', () => ({ http: { get: async () => 'draw()' } }))
// The watermark settings are kept in `localStorage`, so they would otherwise reach the next test.
afterEach(() => localStorage.clear())

// The protocol is read from an anchor element, whose parser drops line breaks: `java\nscript:`
// comes out as `javascript:` and is turned down.
test.each([
  ['https://a.test/x', 'https://a.test/x'],
  ['javascript:alert(1)', ''],
  ['java\nscript:alert(1)', ''],
  ['data:text/html,x', ''],
  ['file:///etc/passwd', ''],
  ['', ''],
])('a frame loads %j as %j', (url, loaded) => expect(frameAddress(url)).toBe(loaded))

test.each([
  ['see https://a.test/x?y=1', '', 'see https://a.test/x?y=1'],
  ['www.a.test/x', '', 'http://www.a.test/x'],
  ['stored/page', 'excel', 'stored/page'],
  ['stored/page', 'h5', expect.stringMatching(/.+stored\/page$/)],
  ['nowhere', '', ''],
])('the typed link %j of type %j leads to %j', (url, type, address) => expect(completeLink(url, type)).toEqual(address))

// Only the decoded path is compared with the stored kinds. `a.%68tml` becomes `a.html` and loses
// its origin, while the `.html` within the query of `scorm_api.jsp` doesn't count.
test.each([
  ['/files/a.html', false, false],
  ['/files/a.html', true, false],
  ['/files/a.%68tml', true, false],
  ['/api/v1/human/file/preview/7', true, false],
  ['/sheets/7', false, false],
  ['/scorm/scorm_api.jsp?scoUrl=/files/a.html', true, true],
  ['https://other.test/a.html', false, true],
])('%s (a page of the services: %s) keeps its origin: %s', (path, isService, keepsOrigin) =>
  expect(frameSandbox(new URL(path, location.href).href, isService).includes('allow-same-origin')).toBe(keepsOrigin),
)

test('the token goes into the address of the open section alone', () => {
  const study = useStudyStore()
  useLoginStore().authorization = 'Bearer__secret'
  study.courseInfo = { source: 10 }
  study.activeSectionData = { url: 'https://p.test/x?t={token}' }
  expect(filledAddress('https://p.test/x?t={token}&timeStamp=5')).toBe('https://p.test/x?t=secret&timeStamp=5')
  expect(filledAddress('https://evil.test/?t={token}')).toBe('https://evil.test/?t={token}')
  study.activeSectionData = { url: 'https://p.test' }
  expect(filledAddress('https://p.test/?t={token}')).toBe('https://p.test/?t=secret')
  expect(filledAddress('https://p.test.evil.test/?t={token}')).toContain('{token}')
  expect(filledAddress('https://p.test@evil.test/?t={token}')).toContain('{token}')
  study.courseInfo = { source: 0 }
  expect(filledAddress('https://p.test/x?t={token}')).toContain('{token}')
})

test('a sheet on any host and port gets the text of the watermark, and no cookies', async () => {
  document.cookie = 'token=secret'
  localStorage.setItem(
    WATERMARKS,
    JSON.stringify({ influence: ['course'], fileBookImag: { open: true, type: 2, text: 'Lin' } }),
  )
  const frame = { postMessage: vi.fn() }
  await markSheet(frame as unknown as Window, 'http://sheets.test:8080/a?b', 'course')
  // `influence` lists only `course`, so this call returns before it posts anything.
  await markSheet(frame as unknown as Window, 'http://sheets.test:8080/a?b', 'knowledge')
  expect(frame.postMessage).toHaveBeenCalledOnce()
  const [{ config, scriptContent }, origin] = frame.postMessage.mock.calls[0]
  // The target origin keeps the port but neither path nor query, and the numeric type 2 arrives as
  // text.
  expect([origin, config.type, config.text, config.cookie]).toEqual(['http://sheets.test:8080', '2', 'Lin', ''])
  expect(scriptContent).toContain('draw()')
})
