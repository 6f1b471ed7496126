import Quill, { Parchment } from 'quill'
import type { BlockEmbed as BlockEmbedType } from 'quill/blots/block'
import { liftEmoji } from '@/common/html/emoji'

const BlockEmbed = Quill.import('blots/block/embed') as typeof BlockEmbedType

interface ExamMediaValue {
  id?: string
  className?: string
  style?: string
  type?: string
  name?: string
  dataId?: string
  src?: string
}
const MEDIA: [field: keyof ExamMediaValue, attribute: string][] = [
  ['id', 'id'],
  ['className', 'class'],
  ['style', 'style'],
  ['type', 'data-type'],
  ['name', 'data-name'],
  ['dataId', 'data-id'],
  ['src', 'src'],
]

/** A video or sound of an exam, by its picture. */
export class ExamMedia extends BlockEmbed {
  static blotName = 'exam-media'
  static tagName = 'IMG'
  static className = 'video-img'

  static create(value: ExamMediaValue): HTMLElement {
    const node = super.create() as HTMLElement
    for (const [field, attribute] of MEDIA) if (value[field]) node.setAttribute(attribute, value[field])
    // The class is what it is known by.
    node.classList.add(ExamMedia.className)
    return node
  }
  static value = (node: Element): ExamMediaValue =>
    Object.fromEntries(
      MEDIA.flatMap(([field, attribute]) =>
        node.hasAttribute(attribute) ? [[field, node.getAttribute(attribute)!]] : [],
      ),
    )
}

interface Place {
  code: string
  text: string
}
/** Where a certificate shows a name, a date or the like. */
export class CertificatePlace extends Parchment.EmbedBlot {
  static blotName = 'certificate-place'
  static tagName = 'LABEL'
  static className = 'celt-pc'

  static create({ code, text }: Place): HTMLElement {
    const node = super.create() as HTMLElement
    node.setAttribute('data-code', code)
    node.setAttribute('contenteditable', 'false')
    node.append(Object.assign(document.createElement('span'), { textContent: text }))
    return node
  }
  static value = (node: Element): Place => ({
    code: node.getAttribute('data-code') ?? '',
    text: node.textContent ?? '',
  })
  html(): string {
    const node = (this.domNode as HTMLElement).cloneNode(true) as HTMLElement
    node.removeAttribute('contenteditable')
    return node.outerHTML
  }
}

const markupOf = (body: Element) => body.innerHTML.replace(/\uE000(\d+)\uE001/g, '&#xemoji$1;')

const LOOKS = ['strong', 'em', 'u'] as const
const nest = (tags: readonly string[], inner: Element): Element =>
  tags.reduceRight<Element>((child, tag) => {
    const around = inner.ownerDocument.createElement(tag)
    around.append(child)
    return around
  }, inner)
const placesIn = (html: string) => {
  // Parsed apart from the page: nothing of it loads or runs. No parser understands the codes of emoji.
  const { body } = new DOMParser().parseFromString(liftEmoji(html), 'text/html')
  return { body, places: [...body.querySelectorAll<HTMLElement>('.celt-pc')] }
}

/** Certificates keep the looks of a place inside it, the editor around it. */
export function placesToEditor(html: string): string {
  const { body, places } = placesIn(html)
  for (const place of places) {
    const text = place.textContent ?? ''
    const style = place.querySelector('span')?.getAttribute('style')
    const tags = LOOKS.filter((tag) => place.querySelector(tag))
    const spot = body.ownerDocument.createComment('')
    place.replaceWith(spot)
    place.replaceChildren(Object.assign(body.ownerDocument.createElement('span'), { textContent: text }))
    const around = nest(tags[0] === 'strong' ? tags : ['span', ...tags], place)
    if (style) around.setAttribute('style', style)
    spot.replaceWith(around)
  }
  return markupOf(body)
}

/** Cuts what stands around a place in two, so that the place stands free and the words beside it keep their looks. */
function free(place: Element, outermost: Element): void {
  for (let around = place.parentElement!, isDone = false; !isDone; around = place.parentElement!) {
    isDone = around === outermost
    const head = around.cloneNode(false) as Element
    while (around.firstChild !== place) head.append(around.firstChild!)
    if (head.hasChildNodes()) around.before(head)
    around.before(place)
    if (!around.hasChildNodes()) around.remove()
  }
}

/** The way back; whoever stores a text with places calls it. */
export function placesToStore(html: string): string {
  const { body, places } = placesIn(html)
  for (const place of places) {
    const around: Element[] = []
    for (let one = place.parentElement; one && /^(STRONG|EM|U|SPAN)$/.test(one.tagName); one = one.parentElement)
      around.push(one)
    const inner = body.ownerDocument.createElement('span')
    inner.textContent = place.textContent
    const style = place.getAttribute('style') ?? around.map((one) => one.getAttribute('style')).find(Boolean)
    if (style) inner.setAttribute('style', style)
    place.removeAttribute('style')
    const tags = LOOKS.filter((tag) => around.some((one) => one.localName === tag))
    const outermost = around[around.length - 1]
    if (outermost) free(place, outermost)
    place.replaceChildren(nest(tags, inner))
  }
  return markupOf(body)
}
