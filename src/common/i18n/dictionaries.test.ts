/*
 * Runs the dictionary client against a replaced `fetch` that answers from `answers` and records
 * each request in `asked`. Every test gets newly loaded modules, because file lists, loaded
 * dictionaries and unsubmitted entries live in module and static state. Tests fill `answers`
 * first, then call the client and compare both the texts and the number of requests.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

type Answer = object | string | number | undefined
/** What the service answers by the end of the path; a number is a failed status. */
let answers: Record<string, Answer | (() => Answer)>
let asked: { path: string; headers: Record<string, string>; body?: string }[]
/**
 * Cuts the query off first, so that `find-all?languageCode=zh_cn` still counts as `find-all`.
 */
const askedFor = (end: string) => asked.filter(({ path }) => path.split('?')[0].endsWith(end))

let dictionaries: typeof import('./dictionaries')
let i18n: typeof import('./i18n')

beforeEach(async () => {
  // The client's timeouts and the life of dynamic dictionaries pass only when a test moves the
  // clock.
  vi.useFakeTimers()
  vi.resetModules()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  asked = []
  answers = {}
  window._domain_ = 'https://learn.example.com/app/'
  window.mrlEdition = { multiBaseKey: '0123456789abcdef' }
  vi.stubGlobal(
    'fetch',
    async (path: string, { headers, body }: { headers: Record<string, string>; body?: string }) => {
      asked.push({ path, headers, body })
      // The first matching end wins, so no key may be the end of another's path. A function is
      // called at each request and can answer differently every time.
      const found = Object.entries(answers).find(([end]) => path.split('?')[0].endsWith(end))?.[1]
      const answer = typeof found === 'function' ? found() : found
      // Imitates a lost network, which `request` turns into a failure with status 0.
      if (answer === undefined) throw new TypeError('Failed to fetch')
      return typeof answer === 'number'
        ? new Response('', { status: answer })
        : new Response(typeof answer === 'string' ? answer : JSON.stringify(answer))
    },
  )
  // Imported after the reset and the globals, so that code run on loading already finds them.
  dictionaries = await import('./dictionaries')
  i18n = await import('./i18n')
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * The store is imported here rather than at the top, to get the same fresh instance as the
 * dictionaries. The id 7 is also the tag of the tenant's file in the answers.
 */
async function openTenant(): Promise<void> {
  const { useSysStore } = await import('@/common/stores/sys/sys.store')
  useSysStore().SYSTEM_SET_SETTING_DATA({ organization: { id: '7', name: '示例公司' } })
}

test('the start lays the tenant over the common texts, and names the tenant to its own site only', async () => {
  await openTenant()
  answers = {
    'file/find-all': {
      APP_STUDENT_COMMON: 'https://cdn.example.net/common.json',
      7: 'https://cdn.example.net/tenant.json',
    },
    'common.json': { 'mrl.1': '课程', 'mrl.2': '考试' },
    'tenant.json': { 'mrl.1': '微课' },
  }
  expect(await dictionaries.i18nSdk.initTag()).toEqual({ 'mrl.1': '微课', 'mrl.2': '考试' })
  expect([i18n.t('mrl.1'), i18n.t('mrl.2')]).toEqual(['微课', '考试'])
  const [list, ...files] = asked
  expect(list.path).toMatch(
    /^https:\/\/learn\.example\.com\/api\/v1\/system\/cloud-i18n\/file\/find-all\?languageCode=zh_cn/,
  )
  const { decrypt } = await import('@/common/platform/cipher')
  expect(decrypt(list.headers.muCompanyNameHeader, '0123456789abcdef')).toBe('示例公司')
  // The two dictionary files are fetched with type `json`, for which `request` leaves the tenant
  // headers out.
  expect(files.map(({ headers }) => headers.muCompanyNameHeader)).toEqual([undefined, undefined])
})

test('without settings or network the start asks for no unknown tag and goes on', async () => {
  expect(await dictionaries.i18nSdk.initTag()).toEqual({})
  // Status 0 makes the start stop at its first tag. A failed list is forgotten, so going on to
  // another tag would have asked for it again.
  expect(asked).toHaveLength(1)
})

test("each area lays its texts under the tenant's; a lost file is asked for again, a loaded one is not", async () => {
  await openTenant()
  let tries = 0
  // `tries` is 0 at the first request, which gives 502, and above 0 from then on, which gives the
  // texts.
  answers = {
    'file/find-all': {
      APP_STUDENT_EXAM: 'https://cdn.example.net/exam.json',
      7: 'https://cdn.example.net/tenant.json',
    },
    'exam.json': () => (tries++ ? { 'mrl.1': '测验', 'mrl.2': '交卷' } : 502),
    'tenant.json': { 'mrl.1': '考核' },
  }
  await dictionaries.loadRouteTags('/exam/detail/1')
  // A key without a text is shown as itself.
  expect(i18n.t('mrl.2')).toBe('mrl.2')
  for (const path of ['/exam/detail/2', '/rank', '/exam/detail/3']) await dictionaries.loadRouteTags(path)
  expect([i18n.t('mrl.1'), i18n.t('mrl.2')]).toEqual(['考核', '交卷'])
  // The list and the tenant's file are kept after one request. The exam file fails, loads at the
  // second visit and is served from memory at the third.
  expect([askedFor('find-all'), askedFor('exam.json'), askedFor('tenant.json')].map((list) => list.length)).toEqual([
    1, 2, 1,
  ])
})

test('the texts of the area that the app starts in stand over the common ones, also if these come last', async () => {
  await openTenant()
  answers = {
    'file/find-all': {
      APP_STUDENT_COMMON: 'https://cdn.example.net/common.json',
      APP_STUDENT_EXAM: 'https://cdn.example.net/exam.json',
    },
    'common.json': { 'mrl.1': '开始' },
    'exam.json': { 'mrl.1': '开考' },
  }
  await dictionaries.loadRouteTags('/exam/detail/1')
  await dictionaries.i18nSdk.initTag()
  expect(i18n.t('mrl.1')).toBe('开考')
})

test('those who want the texts of one home at once share a request; later ones get fresh texts', async () => {
  const { i18nSdk } = dictionaries
  answers = { 'key/dynamic': 'https://cdn.example.net/home.json', 'home.json': { 'mrl.dynamic.1': '首页' } }
  const both = await Promise.all([i18nSdk.getDynamicTagDict('home 1&2'), i18nSdk.getDynamicTagDict('home 1&2')])
  expect(both).toEqual([{ 'mrl.dynamic.1': '首页' }, { 'mrl.dynamic.1': '首页' }])
  // Unless the tag is encoded, its `&` would end the parameter and leave `home 1`.
  expect(askedFor('key/dynamic').map(({ path }) => new URL(path, location.href).searchParams.get('tagCodes'))).toEqual([
    'home 1&2',
  ])
  // Passes the 300 ms for which a finished dynamic dictionary is still shared, so the next call
  // has to ask again.
  vi.advanceTimersByTime(400)
  answers['home.json'] = undefined
  expect(await i18nSdk.getDynamicTagDict('home 1&2')).toEqual({})
  expect(askedFor('key/dynamic')).toHaveLength(2)
})

test('entries are submitted together as they were typed, and kept until the service has them', async () => {
  const { i18nSdk, CloudI18nSdk } = dictionaries
  const details = [{ code: 'zh_cn', content: '涨 50% & 更多+' }]
  answers = { 'key/new': [{ key: 'mrl.dynamic.5' }], submit: 500 }
  expect(await i18nSdk.newDict({ details })).toBe('mrl.dynamic.5')
  // The entry isn't submitted yet, so the change goes into the created one and adds `en` beside
  // `zh_cn`.
  await i18nSdk.updateDict({ key: 'mrl.dynamic.5', details: [{ code: 'en', content: 'More' }] })
  // The rejection comes before the records are cleared, which leaves them for the next try.
  await expect(i18nSdk.setTagDict('home')).rejects.toMatchObject({ status: 500 })
  answers.submit = {}
  await i18nSdk.setTagDict('home')
  // Index 1 is the successful try. Parsing the body as a form shows that `%`, `&` and `+` survived
  // the encoding.
  const sent = new URLSearchParams(askedFor('submit')[1].body)
  expect(JSON.parse(sent.get('insertDictionaries')!)[0].details).toEqual([...details, { code: 'en', content: 'More' }])
  // With nothing recorded any more this sends no request, and the count stays at two.
  await i18nSdk.setTagDict('home')
  expect(askedFor('submit')).toHaveLength(2)
  expect(CloudI18nSdk.cacheDictionary[0]).toEqual({})
})
