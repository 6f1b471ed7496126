/*
 * Runs RichText, and in places RichEditor, in the test DOM and compares stored HTML with what the
 * editor tells. The helper write mounts a field and returns its methods, its editable element and
 * told, the latest text emitted as input. The helper type changes that element directly and waits
 * for the editor to notice. The tests load a text, change it by one of these ways and read told or
 * the element, to cover round trips, sanitising, limits, pasting and embeds.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import RichEditor from './RichEditor.vue'
import type { RichTextOptions } from './richText.types'
import RichText from './RichText.vue'

vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))
afterEach(() => (document.body.innerHTML = ''))

interface Field {
  insertImage: (address: string) => void
  insertVedio: (video: { src: string; poster?: string }) => void
  getTextLength: () => number
  insertEmbed: (kind: string, value: unknown, where?: string) => void
  chioseEmoji: () => void
}
/**
 * transSpace is off unless a test's options say otherwise, as they are spread behind it.
 */
async function write(value: string, options: RichTextOptions = {}) {
  const page = mount(RichText, {
    props: { value, options: { transSpace: false, ...options } },
    attachTo: document.body,
  })
  await nextTick()
  // Undefined until the first input event, then the text of the latest one.
  const told = () => page.emitted<[string]>('input')?.slice(-1)[0]?.[0]
  return { page, field: page.vm as unknown as Field, told, area: page.find('.ql-editor').element as HTMLElement }
}
/** As the browser reports what was typed. */
async function type(area: HTMLElement, text: string): Promise<void> {
  area.lastElementChild!.append(text)
  // Mutation observers report in a microtask, so one timer turn later the editor has taken the
  // change in.
  await new Promise((resolve) => setTimeout(resolve))
}

const PICTURE = 'https://site.test/a.png'
test.each([
  '<p>x&#xemoji12;y</p>',
  '<p>a</p><p><br></p><p>b <strong>c</strong> d</p>',
  '<p>&nbsp;&nbsp;first line &nbsp;in</p>',
  '<p>a</p><p>\u3000\u3000首行　缩进</p><p>\u2003\u2003首行</p><p>\u2002\u2002首行</p>',
  '<ul><li>a<ul><li>b</li></ul></li><li>c</li></ul><ol><li>d</li></ol>',
  '<ul><li>&#xemoji3;a&#xemoji7;<ul><li>&#xemoji3;b<ul><li>c</li></ul></li></ul></li></ul>',
  // This test's sanitiser, unlike a browser's, takes the first element away: so each text begins with a plain line.
  '<p>a</p><h2>title</h2><blockquote>said</blockquote><p style="text-align: center;">middle</p>',
  '<p>a</p><p><span style="font-size: 17px;">big</span> <s>no</s></p>',
  `<p><a href="https://site.test/" rel="noopener noreferrer" target="_blank">link</a><img src="${PICTURE}"></p>`,
  '<p>1 &lt; 2 &amp; &#xemoji99;</p>',
])('stored as it was, also when something is written behind it: %s', async (stored) => {
  const { told, area } = await write(stored)
  expect(told()).toBe(stored)
  await type(area, '!')
  // The "!" may land in a line of its own behind the stored text. Taking it out leaves an empty
  // paragraph there, which is dropped before comparing.
  expect(
    told()!
      .replace('!', '')
      .replace(/<p><\/p>$/, ''),
  ).toBe(stored)
})

test('behind a text that ends with a line or a table one can write on', async () => {
  const { told, area } = await write('<p>a</p><hr>')
  expect(told()).toBe('<p>a</p><hr>')
  await type(area, 'b')
  expect(told()).toBe('<p>a</p><hr><p>b</p>')
})

test('text of another editor stays to the letter until the member changes it', async () => {
  const foreign = '<div class="x"><p>a</p>  <p>b</p></div>'
  const { told, area } = await write(foreign)
  // Nothing was changed yet, so the foreign wrapper is told as it came; the first letter typed
  // makes the editor tell its own HTML instead.
  expect(told()).toBe(foreign)
  await type(area, 'c')
  expect(told()).toBe('<p>a</p><p>bc</p>')
})

test('a first line that is moved in stays so', async () => {
  const { told, area } = await write('<p>a</p><p style="text-indent: 2em">b</p>')
  await type(area, 'c')
  // The indent of 2em comes out as two ideographic spaces, each one em wide.
  expect(told()).toBe('<p>a</p><p>\u3000\u3000bc</p>')
})

test('nothing that runs or covers gets into the editor', async () => {
  const { area } = await write(
    '<p>a</p><p onclick="hit()" style="position:fixed">a<img src=x onerror=hit()></p>' +
      '<a href="javascript:hit()">b</a>',
  )
  expect(area.innerHTML).not.toMatch(/onclick|onerror|fixed|javascript/)
})

test('places of a certificate and bookmarks are stored as what they are', async () => {
  const place = '<label class="celt-pc" data-code="name"><span>Name</span></label>'
  const { told, area, field } = await write(`<p>a</p><p>to ${place}</p>`, { useCertData: true })
  await type(area, '!')
  expect(told()).toContain(place)
  // The 62 goes in as second and comes out as data-time; a second editor then has to read it back
  // from that HTML.
  field.insertEmbed('BookMark', { second: 62, content: 'here' })
  expect(told()).toMatch(/data-time="62"[^>]* value="here"/)
  const again = await write(told()!)
  expect(again.area.querySelector('input')?.dataset.time).toBe('62')
})

test.each([
  ['before', '@,a,b'],
  ['current', ',@,a,b'],
  ['after', 'a,b,@,'],
] as const)('a bookmark goes "%s", the caret behind an emoji at the beginning', async (insertType, lines) => {
  const modules = { toolbar: [['bookmark']], 'bookmark-module': { insertType } }
  const { page, area, field } = await write('<p>a</p><p>b</p>', { assignType: 'assign', modules })
  // The emoji has no text, so a line that holds just it shows as an empty string. With the caret
  // behind it, "current" splits the first line there: emoji, bookmark, a, then b.
  field.insertEmbed('emoji', 7, 'before')
  await page.get('[role=toolbar] button').trigger('click')
  const shown = [...area.children].map((one) => (one.matches('.ql-bookmark') ? '@' : one.textContent))
  expect(shown.join()).toBe(lines)
})

test('the page around it can show the emoji, and the button tells', async () => {
  const { page, field } = await write('', { assignType: 'assign', modules: { toolbar: [['emoji']] } })
  const button = page.get('[role=toolbar] button')
  const states = [button.attributes('aria-expanded')]
  for (let n = 0; n < 2; n++) {
    // The first call opens the emoji, the second closes them again.
    field.chioseEmoji()
    await nextTick()
    states.push(button.attributes('aria-expanded'))
  }
  expect(states).toEqual(['false', 'true', 'false'])
})

test('a video in one editor is none of another kind in the next', async () => {
  const { field, told } = await write('')
  // Mounted between the two steps: setting up another editor must not change the video that the
  // first one writes.
  mount(RichEditor, { attachTo: document.body })
  field.insertVedio({ src: 'https://site.test/a.mp4', poster: PICTURE })
  expect(told()).toMatch(/^<video[^>]* src="https:\/\/site.test\/a.mp4" poster="[^"]*" controlslist="nodownload noplay/)
})

// In 'a b c d' four letters stand against a limit of three: d goes, while the blank before it
// counts nothing and stays.
test.each<[RichTextOptions, typed: string, kept: string, count: number]>([
  [{ max: 10 }, '12345678901', '1234567890', 10],
  [{ max: 3, excludeLengthRule: ['space'] }, 'a b c d', 'a b c ', 3],
  [{ filterCharacterEmoji: true }, 'a😀b', 'ab', 2],
])('with %o "%s" becomes "%s"', async (options, typed, kept, count) => {
  const { area, field } = await write('', options)
  await type(area, typed)
  expect([area.textContent, field.getTextLength()]).toEqual([kept, count])
})

test('where a text is full nothing more gets in, and nothing of it is lost', async () => {
  // Twelve letters are loaded past a limit of ten. With x there is more than one too many, yet
  // cutWritten takes at most the length of what was written, so just x goes.
  const { area } = await write('<p>12345</p><p>67890ab</p>', { max: 10 })
  area.firstElementChild!.append('x')
  await new Promise((resolve) => setTimeout(resolve))
  expect(area.textContent).toBe('1234567890ab')
})

test('in a text that came too long words can be replaced', async () => {
  const { area } = await write('<p>1234567890ab</p>', { max: 10 })
  // Swapping one letter makes the text no longer, so x stays although twelve are still more than
  // ten.
  area.firstElementChild!.textContent = '12x4567890ab'
  await new Promise((resolve) => setTimeout(resolve))
  expect(area.textContent).toBe('12x4567890ab')
})

test.each([
  ['words', 'a\n\nb', '<p>a</p><p>b</p>'],
  ['a picture', '', `<p><img src="${PICTURE}"></p>`],
])('a field for plain words takes %s', async (_, text, kept) => {
  const uploadApi = () => Promise.resolve(PICTURE)
  const { area, told } = await write('', { pasteType: 1, modules: { 'image-module': { uploadApi } } })
  // The file is on the clipboard in both cases: words win over it, and where the text is empty the
  // picture is uploaded and put in.
  const files = [new File(['x'], 'a.png', { type: 'image/png' })]
  const clipboardData = { files, getData: () => text }
  // A plain Event has no clipboardData, so it is put on by hand.
  area.dispatchEvent(Object.assign(new Event('paste', { bubbles: true, cancelable: true }), { clipboardData }))
  await vi.waitFor(() => expect(told()).toBe(kept))
})

test('what the field has told and gets back never loads the text again', async () => {
  const { page, area, told } = await write('<p>a</p>')
  await type(area, 'b')
  // Loading a text would build its lines anew; finding the same element afterwards shows that
  // nothing was loaded.
  const line = area.firstElementChild
  await page.setProps({ value: told() })
  expect(area.firstElementChild).toBe(line)
  await page.setProps({ value: '' })
  expect([area.textContent, told()]).toEqual(['', ''])
})

test('the plain editor counts without blanks, tells an empty text as none, and puts pictures at the end first', async () => {
  const page = mount(RichEditor, { props: { textValue: '<p>a b</p>', wordCount: 0 }, attachTo: document.body })
  await nextTick()
  ;(page.vm as unknown as { insertEmbed: (kind: string, path: string) => void }).insertEmbed('image', PICTURE)
  await nextTick()
  // Two letters count, the blank and the picture do not; a wordCount of 0 leaves the limit at
  // 3000.
  expect(page.find('.count').text()).toBe('2/3000')
  expect(page.emitted<[{ text: string; html: string }]>('contentChange')!.pop()![0]).toEqual({
    text: 'a b\n',
    html: `<p>a b<img src="${PICTURE}"></p>`,
  })
  await page.setProps({ textValue: '' })
  expect(page.emitted<[{ html: string }]>('contentChange')!.pop()![0].html).toBe('')
})
