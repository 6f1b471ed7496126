/*
 * Builds the parts that show members' words into one script, loads it into a real browser page and
 * puts each hostile text through each of them. `ENTRY` is the source of that script and gives
 * `doors`, a function by name that draws a text and returns its box. The first test looks for
 * script that ran or could run, the second for requests to the app's own services and for content
 * that lies outside its box. Both share one page, built once for the file.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { build, type Rolldown } from 'vite'
import { expect, test as walk } from '~/local/walk/walk'
import { attacks, reachingOut } from '@/common/html/attacks'

/* Clean text is no use where something touches it afterwards: the attacks go through every part that shows members' words. */

type Doors = Record<string, (text: string) => HTMLElement>

const src = join(import.meta.dirname, '../../..')
const ENTRY = `
import { createApp, h } from 'vue'
import MarkupText from '@/components/frame/MarkupText/MarkupText.vue'
import ExpandText from '@/components/frame/ExpandText/ExpandText.vue'
import CommentRow from '@/components/social/CommentList/CommentRow.vue'
import NoteContent from '@/components/social/CourseNotes/NoteContent.vue'
import { shownMarkup } from '@/components/social/RichEditor/editorMarkup'
const show = (part, props) => {
  const box = document.body.appendChild(document.createElement('div'))
  createApp({ render: () => h(part, props) }).mount(box)
  return box
}
export const doors = {
  'an answer': (text) => show(MarkupText, { text }),
  'an article': (text) => show(MarkupText, { text, mode: 'content' }),
  'a description': (text) => show(ExpandText, { text, mode: 'content' }),
  'a comment': (text) => show(CommentRow, { comment: { content: text, memberName: 'a' }, time: '', praiseCount: 0 }),
  'a note': (text) => show(NoteContent, { content: text, keyword: 'x' }),
  'a note in the editor': (text) => {
    const box = document.body.appendChild(document.createElement('div'))
    box.innerHTML = shownMarkup(text)
    return box
  },
}`

/**
 * With the scope `file` the build runs once; what one test leaves in the page is there for the
 * next.
 */
const test = walk.extend('page', { scope: 'file' }, async ({ browser }, { onCleanup }) => {
  const [built] = (await build({
    configFile: false, // The app's own names all its pages.
    logLevel: 'error',
    resolve: { alias: { '@': src } },
    define: { 'process.env.NODE_ENV': '"production"' },
    plugins: [
      vue(),
      {
        name: 'doors',
        enforce: 'pre',
        // The entry exists only as text. The leading `\0` is the usual mark of a virtual module,
        // which keeps other plugins from looking for it on disk.
        resolveId: (id) => (id.endsWith('doors') ? '\0doors' : null),
        load: (id) => (id === '\0doors' ? ENTRY : null),
      },
    ],
    build: { write: false, lib: { entry: '/doors', formats: ['iife'], name: 'built' } },
  })) as Rolldown.RolldownOutput[]
  const page = await browser.newPage({ viewport: { width: 375, height: 812 } })
  onCleanup(() => page.close())
  // Answers each request with an empty page, so nothing leaves the machine and the page still has
  // an origin of its own.
  await page.route('**/*', (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html><body>' }))
  await page.goto('http://app.test/')
  for (const file of built.output)
    if (file.type === 'asset' && file.fileName.endsWith('.css'))
      await page.addStyleTag({ content: String(file.source) })
  await page.addStyleTag({ content: readFileSync(join(src, 'common/styles/parts.css'), 'utf8') })
  // `output[0]` is the entry chunk. It comes after the styles, so the parts are drawn with them in
  // place.
  await page.addScriptTag({ content: built.output[0].code })
  return page
})

test('no script gets through any part that shows what others wrote', async ({ page }) => {
  const through = await page.evaluate(async (texts) => {
    const { doors } = (window as unknown as { built: { doors: Doors } }).built
    const found = new Set<string>()
    Object.assign(window, {
      // The attacks call `hit()`. It must be on the window before the first text is drawn.
      hit: (door: number, index: number) => found.add(`ran in ${Object.keys(doors)[door]}: ${texts[index]}`),
    })
    Object.entries(doors).forEach(([name, show], door) => {
      texts.forEach((text, index) => {
        // Numbers each call, `hit()` becoming `hit(2,5)` for the sixth text in the third part, so
        // that a script that runs late still tells where it came from.
        const box = show(text.replace(/hit\(\)/g, `hit(${door},${index})`))
        for (const element of box.querySelectorAll('*')) {
          // A handler counts as found even if nothing sets it off here.
          if ([...element.attributes].some((own) => /^on/i.test(own.name))) found.add(`${name}: ${text}`)
          element.dispatchEvent(new MouseEvent('mouseover'))
        }
      })
    })
    // Errors of pictures and the like fire later than the drawing; without the wait they would be
    // missed.
    await new Promise((done) => setTimeout(done, 500))
    return [...found]
  }, attacks)
  expect(through).toEqual([])
})

test('what others wrote signs nobody in, asks no service and covers nothing', async ({ page }) => {
  const asked: string[] = []
  // Listens only now, so the loading of the page itself is not among the addresses.
  page.on('request', (request) => asked.push(request.url()))
  const covered = await page.evaluate(async (texts) => {
    const { doors } = (window as unknown as { built: { doors: Doors } }).built
    const found: string[] = []
    for (const [name, show] of Object.entries(doors))
      for (const text of texts) {
        // Leftovers of the text before could lie over the points that are probed below.
        document.body.replaceChildren()
        const box = show(text)
        await new Promise((done) => setTimeout(done, 30))
        const { bottom } = box.getBoundingClientRect()
        // Probes just under the box and near the lower edge of the screen, which is 812 high. A
        // box that ends at 40 is probed at 45 and 805; what belongs to it there has broken out of
        // it.
        for (const y of [bottom + 5, 805])
          if (bottom < 800 && box.contains(document.elementFromPoint(180, y))) found.push(`${name}: ${text}`)
      }
    return found
  }, reachingOut)
  expect(covered).toEqual([])
  expect(
    asked.filter((address) => /^http:\/\/app\.test\/.*(api|oauth|auth\.html)/.test(decodeURIComponent(address))),
  ).toEqual([])
})
