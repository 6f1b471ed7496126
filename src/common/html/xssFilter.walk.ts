/*
 * Bundles `xssFilter` and `echoX` into one script, loads it into a blank page of a real browser
 * and checks there what they return. The page is shared by the tests, with `filter` as a short way
 * to call `xssFilter` in it. The attack test parses each result into live elements and searches
 * these for script, while the other tests compare the returned text. Arguments and results cross
 * between the test process and the page, so they have to be serialisable.
 */
import { join } from 'node:path'
import { build, type Rolldown } from 'vite'
import { expect, test as walk } from '~/local/walk/walk'
import { attacks } from './attacks'

/* Only a real browser's parser shows what gets through. */

type Filter = typeof import('./xssFilter') & typeof import('./echoX')

/**
 * File scope builds the bundle and opens the page once. Whatever a test leaves in the body or on
 * `window` is therefore still there for the next one.
 */
const test = walk
  .extend('page', { scope: 'file' }, async ({ browser }, { onCleanup }) => {
    // The library build hangs these exports on one global, `filter`, which the tests reach as
    // `window.filter`.
    const both = "export * from '@/common/html/xssFilter'; export * from '@/common/html/echoX'"
    const [built] = (await build({
      configFile: false, // The app's own names all its pages.
      logLevel: 'warn',
      define: { 'process.env.NODE_ENV': '"production"' },
      resolve: { alias: { '@': join(import.meta.dirname, '../..') } },
      plugins: [
        {
          name: 'both',
          enforce: 'pre',
          // The leading null character is the bundler's convention for modules that have no file,
          // so other plugins leave them alone. The entry `/both` becomes `\0both`, which `load`
          // answers with the text above.
          resolveId: (id) => (id.endsWith('both') ? '\0both' : null),
          load: (id) => (id === '\0both' ? both : null),
        },
      ],
      build: { write: false, lib: { entry: '/both', formats: ['iife'], name: 'filter' } },
    })) as Rolldown.RolldownOutput[]
    const page = await browser.newPage()
    onCleanup(() => page.close())
    // Has to stand before `goto`: the host needs no server, and whatever pictures or frames in the
    // markup ask for gets the same blank document instead of the network.
    await page.route('**/*', (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html><body>' }))
    await page.goto('http://app.test/')
    // Comes after the navigation, which would otherwise throw the global away with the old
    // document.
    await page.addScriptTag({ content: built.output[0].code })
    return page
  })
  .extend(
    'filter',
    { scope: 'file' },
    ({ page }) =>
      (markup: string | null, mode?: string): Promise<string> =>
        page.evaluate(
          ([text, own]) => (window as unknown as { filter: Filter }).filter.xssFilter(text, own as 'content'),
          [markup, mode] as const,
        ),
  )

test('no attack gets through, in no mode, nor when the page parses the result again', async ({ page }) => {
  const through = await page.evaluate(async (texts) => {
    const { xssFilter, echoX } = (window as unknown as { filter: Filter }).filter
    const found = new Set<string>()
    // The attacks call `hit()`. Reaching this function at all means that script ran, and the index
    // tells which text it came from.
    Object.assign(window, { hit: (index: number) => found.add(`ran: ${texts[index]}`) })
    const ways = [
      ...([undefined, 'content', 'content-decode', 'members', 'msg'] as const).map(
        (mode) => (text: string) => xssFilter(text, mode),
      ),
      (text: string) => echoX(text),
    ]
    for (const [index, text] of texts.entries()) {
      for (const clean of ways) {
        // The box joins the document and stays there, so that loads and errors of its elements can
        // still fire during the wait at the end.
        const box = document.body.appendChild(document.createElement('div'))
        box.innerHTML = clean(text.replace(/hit\(\)/g, `hit(${index})`))
        // Writes the elements out and parses them a second time, because some markup is harmless
        // in the first tree and turns into something else in the next.
        box.innerHTML += ''
        for (const element of box.querySelectorAll('*')) {
          // Frames aren't on this list, as `content` may keep one with a foreign address.
          if (/^(script|style|object|embed|base|meta|link|form|math|template)$/i.test(element.localName))
            found.add(`${element.localName}: ${text}`)
          for (const { name, value } of element.attributes) {
            // Browsers skip blanks and control characters before a scheme, so a tab followed by
            // `javascript:` counts, while the same word later in a value doesn't.
            const runs =
              /^on|^srcdoc$|formaction/i.test(name) || /^[\s\0-\x20]*(javascript|vbscript|data:text)/i.test(value)
            if (runs || (name === 'style' && /script:|expres|binding|behavior/.test(value)))
              found.add(`${name}=${value}: ${text}`)
          }
          // Sets off handlers that wait for the pointer. An event made like this doesn't bubble,
          // so every element gets its own.
          element.dispatchEvent(new MouseEvent('mouseover'))
        }
      }
    }
    // Load and error events fire later than the parsing. Reading `found` at once would miss the
    // script that they start.
    await new Promise((done) => setTimeout(done, 500))
    return [...found]
  }, attacks)
  expect(through).toEqual([])
})

// Each row gives mode, markup and the exact result. In the long `members` row `position` falls
// because the rules don't list it, `margin-top:-9px` for its minus sign and `padding:90vh` for its
// screen unit; `rgb(100, 2, 3)` stays, since the colour function is cut out before the value is
// tested. In the picture row `height: 800px` has three digits and becomes `max-height`, while
// `height:20px` stays as it is.
test.for<[mode: string | undefined, markup: string | null, shown: string]>([
  ['content', null, ''],
  ['content', '<script>a</script>', '&lt;script&gt;a&lt;/script&gt;'],
  ['content', '<div onclick="a()">List<String> a < b</div><!-- c -->', '<div>List&lt;String&gt; a &lt; b</div>'],
  [
    'content',
    '<p style="color: red; font-family: &quot;a&quot;">b</p>',
    '<p style="color: red; font-family: &quot;a&quot;">b</p>',
  ],
  [
    'content',
    '<table border="1"><tbody><tr><td colspan="2" valign="top">a</td></tr></tbody></table>',
    '<table border="1"><tbody><tr><td colspan="2" valign="top">a</td></tr></tbody></table>',
  ],
  [
    'content',
    '<iframe src="https://v.test/7" width="300" name="a"></iframe>',
    '<iframe src="https://v.test/7" width="300" sandbox="allow-scripts allow-same-origin allow-popups allow-presentation"></iframe>',
  ],
  [
    'content',
    '<video controls controlsList="nodownload" src="a.mp4" class="b"></video>',
    '<video controls="" controlslist="nodownload" src="/a.mp4"></video>',
  ],
  [
    'content',
    '<img src="a.png" style="height: 800px"><img src="a.png" style="height:20px">',
    '<img src="/a.png" style="max-height: 800px" loading="lazy"><img src="/a.png" style="height:20px" loading="lazy">',
  ],
  ['content', '&#xemoji99; &#x4e2d;', '&amp;#xemoji99; 中'],
  [
    'content-decode',
    '&lt;p style="color:#f00"&gt;a &amp;lt;b&amp;gt;&lt;/p&gt;',
    '<p style="color:#f00">a &lt;b&gt;</p>',
  ],
  [
    'content-decode',
    '<p style="font-family: &quot;a&quot;; color: red">b</p>',
    '<p style="font-family: &quot;a&quot;; color: red">b</p>',
  ],
  ['content', '<iframe src="/x"></iframe><iframe srcdoc="x"></iframe>a', 'a'],
  [
    'members',
    '<p class="ql-align-center ui-toast" style="color: red;position:fixed; margin-top:-9px;background:url(x);background: rgb(100, 2, 3);color:#123abc;width:900px;padding:90vh" id="a">b</p>',
    '<p class="ql-align-center" style="color: red;background: rgb(100, 2, 3);color:#123abc">b</p>',
  ],
  [
    'members',
    '<iframe src="https://v.test"></iframe><input value="a">b<font color="red">c</font>',
    'b<font color="red">c</font>',
  ],
  // Computers store films in frames.
  ...['members', 'content'].map((mode): [string, string, string] => [
    mode,
    '<div class="ql-video"><iframe src="/files/a.mp4"></iframe>a</div><iframe src="/a.html?b.mp4"></iframe>',
    '<video src="/files/a.mp4" controls="" playsinline="" preload="metadata"></video>a',
  ]),
  ['content', '<h5>a</h5><s>b</s><section>c</section><hr>', '<h5>a</h5><s>b</s><section>c</section><hr>'],
  ['members-decode', '&lt;b&gt;a&lt;/b&gt;&lt;iframe&gt;&lt;/iframe&gt;', '<b>a</b>'],
  // The browser itself can open a link, in a new tab.
  [
    'members',
    '<a href="/api/v1/human/task/study-reminder?content=a">a</a><a href="https://v.test/">b</a>',
    '<a>a</a><a href="https://v.test/">b</a>',
  ],
  ['msg', '<img src="a.png"><p style="color:red" id="b">c</p>', '<img><p style="color:red">c</p>'],
  [undefined, '<h5 style="color:red">a</h5><hr>', '<h5 style="color:red">a</h5><hr>'],
])('%s: %s', async ([mode, markup, shown], { filter }) => expect(await filter(markup, mode)).toBe(shown))

test('emoji codes become pictures, whichever way they were stored', async ({ filter }) => {
  // The address is absolute and so depends on the host that the page was opened at.
  const picture = (number: number) =>
    `<img class="emoji" style="width: 23px;height: 23px;" src="http://app.test/engine/images/emoji/${number}.png" unicode="emoji${number}">`
  // The second code is broken up after `&#xe;` and must still give picture 21.
  expect(await filter('a&#xemoji7;&#xe;moji21;b', 'content')).toBe(`a${picture(7)}${picture(21)}b`)
  expect(await filter('<img class="emoji-img-input" src="/engine/images/emoji/7.png">', 'members')).toContain(
    'class="emoji" style="width: 23px;height: 23px;"',
  )
  // Decoding runs first and turns `&amp;#xemoji1;` into `&#xemoji1;`; only then can the code be
  // found and lifted out.
  expect(await filter('&lt;b&gt;&amp;#xemoji1;&lt;/b&gt;', 'content-decode')).toBe(`<b>${picture(1)}</b>`)
})

test('text of configured blocks', async ({ page }) => {
  const echo = (html: unknown, mode?: 'not-decode') =>
    page.evaluate(([text, own]) => (window as unknown as { filter: Filter }).filter.echoX(text, own as 'not-decode'), [
      html,
      mode,
    ] as const)
  // Named and numeric entities come out as characters, but `&copy;` leaves nothing in the expected
  // text.
  expect(await echo('&lt;p&gt;a&#160;b&nbsp;c&copy;&#20013;&eacute;&lt;/p&gt;')).toBe('<p>a b c中é</p>')
  // Without decoding the entities stay as they are, so the unclosed tag remains mere text.
  expect(await echo('&lt;p&gt;a', 'not-decode')).toBe('&lt;p&gt;a')
  expect(await echo(undefined)).toBe('')
})
