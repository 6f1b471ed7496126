import Quill, { Delta, type Parchment } from 'quill'
import { onBeforeUnmount, onMounted, ref, shallowRef, type Ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { isIOS } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { getCloudFilePreUrl, getModuleCoverUrlNotCDN } from '@/common/settings/addresses'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { uploadPicture } from '@/components/forms/ImageUploader/storePicture'
import { shownMarkup, storedMarkup, withEmoji } from './editorMarkup'
import { editTitle } from './embeds'
import { makeRegistry } from './registry'
import { isOwnField } from './tables'

interface Setup {
  formats: Parchment.RegistryDefinition[]
  placeholder: string
  isReadOnly: boolean
  /** 0: nothing can be pasted; 1: words without their looks, or a picture; 2: words only, with the empty lines between them. */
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

  /** `where`: "before" the whole text, "current" at the caret; anything else: behind it all. */
  function insert(kind: string, value: unknown, where = 'current'): void {
    const own = quill.value
    if (!own) return
    const end = own.getLength() - 1
    let at = where === 'before' ? 0 : where === 'current' && caret >= 0 ? Math.min(caret, end) : end
    const isBlock = !['image', 'emoji', 'certificate-place'].includes(kind)
    // What stands on a line of its own leaves one to write on behind it.
    if (isBlock && own.getLine(at)[1] > 0) own.insertText(at++, '\n', 'user')
    own.insertEmbed(at, kind, value, 'user')
    caret = at + 1
    // To write on behind it.
    if (kind === 'certificate-place') own.insertText(caret++, ' ', 'user')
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
    const text = event.clipboardData?.getData('text/plain')
    // Copied tables bring a picture of themselves along: it is the words that are wanted.
    const picture = [...(event.clipboardData?.files ?? [])].find(({ type }) => type.startsWith('image/'))
    if (picture && !text && setup.pasteType === 1) return void putFiles([picture])
    // iPhones don't always hand it to the web view.
    if (!text && setup.pasteType === 1 && isIOS)
      quietly(
        'clipboard',
        dispatch('callHandler', 'getClipboardContent').then((content) => putText(String(content ?? ''))),
      )
    else putText(text)
  }
  function putText(pasted = ''): void {
    const own = quill.value
    const lines = pasted.replace(/\r\n?/g, '\n')
    const text = setup.pasteType === 1 ? lines.replace(/\n{2,}/g, '\n') : lines
    const range = own?.getSelection(true)
    if (!own || !text || !range) return
    own.updateContents(new Delta().retain(range.index).delete(range.length).insert(text), 'user')
    own.setSelection(range.index + text.length, 0, 'silent')
    own.scrollSelectionIntoView()
  }
  /** The title of a bookmark and the cells of a table are typed past the engine. */
  function input(event: Event): void {
    if (!isOwnField(event)) return
    given = undefined
    setup.change(new Delta())
  }
  function tap({ target }: MouseEvent): void {
    const pen = (target as Element).closest('.ql-bookmark .icon-com-edit')
    if (pen && quill.value?.isEnabled()) editTitle(pen.parentElement!)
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
                return emoji ? new Delta().insert({ emoji: Number(emoji) }) : delta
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
