import Quill, { Delta, type Parchment } from 'quill'
import { onBeforeUnmount, onMounted, ref, shallowRef, type Ref } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { getCloudFilePreUrl, getModuleCoverUrlNotCDN } from '@/common/settings/addresses'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { uploadPicture } from '@/components/forms/ImageUploader/storePicture'
import { shownMarkup, storedMarkup, withEmoji } from './editorMarkup'
import { editTitle } from './embeds'
import { makeRegistry } from './registry'
import { isOwnField, Table } from './tables'

interface Setup {
  formats: Parchment.RegistryDefinition[]
  placeholder: string
  isReadOnly: boolean
  /** 0: nothing can be pasted; 1: words only; 2: words only, with the empty lines between them. */
  pasteType?: number
  /** Blanks are stored as they stand, so that they hold their line together. */
  isTight?: boolean
  /** Gives the address under which a pasted picture was stored, or none if it isn't taken. */
  storePicture?: (file: File) => Promise<string>
  /** After each change: what the member has done, or nothing when the page has put a text in. What was typed into a field of the text changes no words. */
  change: (delta?: Delta) => void
}

const store = (file: File) => uploadPicture(file).then(({ address }) => address)

/** Chinese paragraphs begin with wide blanks. The engine takes them for white space of the markup, unless they wait as private characters. */
const WIDE_BLANK = '\u3000'
const turned = (text: string, signs: RegExp) =>
  text.replace(signs, (sign) => String.fromCharCode(sign.charCodeAt(0) ^ 0xc000))

const hostOf = (address: string) => {
  try {
    return new URL(address, location.href).host
  } catch {
    return ''
  }
}
const ownHosts = () =>
  [location.href, getLocalBackendUrl(), getModuleCoverUrlNotCDN('default/x'), getCloudFilePreUrl({ path: 'default/x' })]
    .filter(Boolean)
    .map(hostOf)

/** A picture of another site would tell that site who reads the text; one that asks a service would do so in their name. */
const mayBePasted = (node: Element): boolean =>
  ['src', 'poster'].every((name) => {
    const address = node.getAttribute(name)
    return !address || (ownHosts().includes(hostOf(address)) && shownMarkup(node.outerHTML).includes(` ${name}=`))
  })

/** What all editors have in common: their own formats and paste, a caret that is remembered, and text as it is stored. */
export function useEditor(place: Ref<HTMLElement | null>, setup: Setup) {
  const quill = shallowRef<Quill>()
  /** Looks of the text at the caret. */
  const looks = ref<Record<string, unknown>>({})
  /** Where the caret was last; the end before the member has been in the text. */
  let caret = -1
  let isPasting = false
  /** What the page has put in, until the member changes it: it comes back as it was. */
  let given: string | undefined

  /** Of the bar at the page's lower edge, which stands over the text. */
  const barHeight = () => place.value?.closest('.page-view')?.querySelector<HTMLElement>('.ui-foot')?.offsetHeight ?? 0
  /** The keyboard comes up over the caret. */
  const keepSight = () => void (quill.value?.hasFocus() && quill.value.scrollSelectionIntoView())

  function follow(): void {
    // Asked without a range, the engine takes the focus.
    const range = quill.value?.getSelection()
    if (range) caret = range.index
    looks.value = range ? quill.value!.getFormat(range) : {}
    if (range && !range.length && barHeight()) keepSight()
  }

  const getHtml = () => given ?? (quill.value ? storedMarkup(quill.value, setup) : '')
  const getText = () => quill.value?.getText() ?? ''

  function setHtml(html: string): void {
    const own = quill.value
    if (!own) return
    own.setContents(own.clipboard.convert({ html: shownMarkup(html) }), 'silent')
    // Behind a table or a video at the end there is a line to write on.
    const [last] = own.getLine(own.getLength() - 1)
    if (last && !('children' in last)) own.insertText(own.getLength(), '\n', 'silent')
    own.history.clear()
    caret = -1
    given = html
    setup.change()
  }

  function insert(kind: string, value: unknown): void {
    const own = quill.value
    if (!own) return
    const end = own.getLength() - 1
    let at = caret < 0 ? end : Math.min(caret, end)
    const isBlock = !['image', 'emoji', 'certificate-place'].includes(kind)
    // What stands on a line of its own leaves one to write on behind it.
    if (isBlock && own.getLine(at)[1] > 0) own.insertText(at++, '\n', 'user')
    own.insertEmbed(at, kind, value, 'user')
    caret = at + 1
    if (own.hasFocus()) own.setSelection(caret, 0, 'silent')
  }

  async function putFiles(files: File[]): Promise<void> {
    try {
      for (const file of files) {
        const address = await (setup.storePicture ?? store)(file)
        if (address) insert('image', address)
      }
    } catch (failure) {
      console.warn('picture', failure)
      showFailure(failure)
    }
  }

  function paste(event: ClipboardEvent): void {
    const own = quill.value
    if (isOwnField(event)) return
    isPasting = true
    setTimeout(() => (isPasting = false))
    if (setup.pasteType === undefined || !own) return
    event.preventDefault()
    event.stopPropagation()
    if (setup.pasteType === 0) return
    const lines = event.clipboardData?.getData('text/plain').replace(/\r\n?/g, '\n')
    const text = setup.pasteType === 1 ? lines?.replace(/\n{2,}/g, '\n') : lines
    const range = own.getSelection(true)
    if (!text || !range) return
    own.updateContents(new Delta().retain(range.index).delete(range.length).insert(text), 'user')
    own.setSelection(range.index + text.length, 0, 'silent')
    own.scrollSelectionIntoView()
  }
  /** The title of a bookmark and the cells of a table are typed past the engine. */
  function input(event: Event): void {
    if (!isOwnField(event)) return
    given = undefined
    // Or the next undo would bring back the words of before.
    quill.value?.editor.update(null)
    setup.change(new Delta())
  }
  function tap({ target }: MouseEvent): void {
    const pen = (target as Element).closest('.ql-bookmark .icon-com-edit')
    if (pen && quill.value?.isEnabled()) editTitle(pen.parentElement!)
  }
  /** Who takes back the line below a table doesn't mean the table: the first step only chooses it. */
  function spareTable(event: KeyboardEvent | InputEvent): void {
    const own = quill.value
    const range = own?.getSelection()
    if (!own || !range?.index || range.length || event.isComposing || isOwnField(event)) return
    if (own.getLine(range.index)[1] || !(own.getLine(range.index - 1)[0] instanceof Table)) return
    event.preventDefault()
    event.stopPropagation()
    own.setSelection(range.index - 1, 1, 'user')
  }
  /** The engine hears of Chinese characters only once they are chosen: the hint would stand behind them. */
  const compose = ({ type }: Event) => place.value?.classList.toggle('composing', type === 'compositionstart')

  onMounted(() => {
    const own = new Quill(place.value!, {
      registry: makeRegistry(...setup.formats),
      placeholder: setup.placeholder,
      readOnly: setup.isReadOnly,
      modules: {
        toolbar: false,
        uploader: {
          mimetypes: ['image/png', 'image/jpeg', 'image/gif', 'image/webp'],
          handler: (_range: unknown, files: File[]) => void putFiles(files),
        },
        clipboard: {
          matchers: [
            [
              'img',
              (node: Element, delta: Delta) => {
                const emoji = /^emoji-?(\d+)$/.exec(node.getAttribute('unicode') ?? '')?.[1]
                const found = emoji ? new Delta().insert({ emoji: Number(emoji) }) : delta
                // Behind words the engine knows by itself that a list in a list begins a new line.
                const next = node.nextSibling
                return next instanceof Element && next.matches('li > ol, li > ul') ? found.insert('\n') : found
              },
            ],
            [
              // The engine makes a tab of it, which readers don't see.
              '[style*="text-indent"]',
              (_node: Element, delta: Delta) =>
                /^\t/.test(String(delta.ops[0]?.insert))
                  ? new Delta().insert(WIDE_BLANK.repeat(2)).concat(delta.slice(1))
                  : delta,
            ],
            [
              'img, video, audio',
              (node: Element, delta: Delta) => {
                if (!isPasting || mayBePasted(node)) return delta
                // Out of the table, too, that it stands in.
                node.remove()
                return new Delta()
              },
            ],
          ],
        },
      },
    })
    const convert = own.clipboard.convert.bind(own.clipboard)
    own.clipboard.convert = ({ html, text }, formats) => {
      const markup = html && isPasting ? withEmoji(html) : html
      const { ops } = convert({ html: markup && turned(markup, /[\u2002\u2003\u3000]/g), text }, formats)
      return new Delta(JSON.parse(turned(JSON.stringify(ops), /[\ue002\ue003\uf000]/g)) as Delta['ops'])
    }
    const show = own.scrollRectIntoView.bind(own)
    own.scrollRectIntoView = (caret) => show({ ...caret, bottom: caret.bottom + barHeight() })
    const put = own.clipboard.onPaste.bind(own.clipboard)
    own.clipboard.onPaste = (range, pasted) => {
      const rest = own.getLength() - range.index - range.length
      put(range, pasted)
      // The engine doesn't count the line that a table ends: one would write on above it.
      own.setSelection(own.getLength() - rest, 0, 'silent')
      own.scrollSelectionIntoView()
    }
    for (const [name, value] of Object.entries({
      role: 'textbox',
      'aria-multiline': 'true',
      'aria-label': setup.placeholder,
    }))
      own.root.setAttribute(name, value)
    quill.value = own
    own.on('text-change', (delta, _before, source) => {
      if (source === 'user') given = undefined
      setup.change(delta)
    })
    own.on('editor-change', follow)
    // Around the text: on it the engine's own may come first, in Chrome before 89.
    own.container.addEventListener('paste', paste, true)
    own.root.addEventListener('input', input)
    own.root.addEventListener('click', tap)
    own.container.addEventListener('keydown', (event) => void (event.key === 'Backspace' && spareTable(event)), true)
    // Keyboards of phones don't name their keys.
    own.container.addEventListener(
      'beforeinput',
      (event) => void (event.inputType === 'deleteContentBackward' && spareTable(event)),
      true,
    )
    // A bookmark in front keeps the browser from selecting all.
    own.root.addEventListener('keydown', (event) => {
      if (!(event.ctrlKey || event.metaKey) || event.key.toLowerCase() !== 'a') return
      event.preventDefault()
      document.getSelection()?.selectAllChildren(own.root)
    })
    own.root.addEventListener('compositionstart', compose)
    own.root.addEventListener('compositionend', compose)
    window.visualViewport?.addEventListener('resize', keepSight)
  })
  onBeforeUnmount(() => window.visualViewport?.removeEventListener('resize', keepSight))

  return {
    quill,
    looks,
    getHtml,
    getText,
    setHtml,
    insert,
    putFiles,
    format(name: string, value: unknown): void {
      quill.value?.format(name, value, 'user')
      follow()
    },
    focus: () => quill.value?.focus(),
    blur: () => quill.value?.blur(),
  }
}
