import Quill from 'quill'
import type { BlockEmbed as BlockEmbedType } from 'quill/blots/block'
import { formatSecondsToHours } from '@/common/format/durations'
import { t } from '@/common/i18n/i18n'
import { IN_PLACE } from './formats'
import { keepKeys } from './tables'

const BlockEmbed = Quill.import('blots/block/embed') as typeof BlockEmbedType

/** Characters that the title of a bookmark may have. */
const TITLE = 12

export interface Bookmark {
  second: number
  content: string
}

const make = <K extends keyof HTMLElementTagNameMap>(tag: K, className: string): HTMLElementTagNameMap[K] =>
  Object.assign(document.createElement(tag), { className })
const fieldOf = (bookmark: Element) => bookmark.querySelector<HTMLInputElement>('input')

export function readBookmark(bookmark: Element): Bookmark {
  const field = fieldOf(bookmark)
  return {
    second: parseInt(field?.dataset.time ?? '', 10) || 0,
    content: (field?.value || field?.getAttribute('value') || '').slice(0, TITLE),
  }
}

/** Lets the member name the bookmark; the editor around it hears nothing of the keys. */
export function editTitle(bookmark: Element): void {
  const field = fieldOf(bookmark)
  if (!field) return
  field.disabled = false
  field.focus()
}
function listen(field: HTMLInputElement): void {
  keepKeys(field)
  // Only what stands in the attribute is in the note's markup.
  field.addEventListener('input', () => field.setAttribute('value', field.value))
  field.addEventListener('blur', () => (field.disabled = true))
}

/** A second of the video or sound, within a note. It is built anew from its second and title: foreign markup gets no further. */
export class BookMark extends BlockEmbed {
  static blotName = 'BookMark'
  static tagName = 'P'
  static className = 'ql-bookmark'

  static create({ second, content }: Bookmark): HTMLElement {
    const node = super.create() as HTMLElement
    node.setAttribute('contenteditable', 'false')
    const field = make('input', 'editor')
    for (const [name, value] of Object.entries({
      type: 'text',
      disabled: '',
      placeholder: t('mrl.262356760927539200'),
      'data-time': String(second),
      maxlength: String(TITLE),
      value: content,
    }))
      field.setAttribute(name, value)
    listen(field)
    node.append(
      make('i', 'icon-com icon-com-icon-pin2 icon-com-bookmark'),
      ` ${formatSecondsToHours(second)} `,
      field,
      make('i', 'icon-com icon-com-edit'),
    )
    return node
  }
  static value = readBookmark

  /** Says that it looks after itself: for other changes the editor puts its caret back, out of the field. */
  updateContent(): void {}
}

const VIDEO = ['src', 'poster', 'width', 'height', 'id', 'class']
/** A video that a computer's editor has put in: it stays in the text as it came. */
export class SimpleVideo extends BlockEmbed {
  static blotName = 'simpleVideo'
  static tagName = 'VIDEO'

  static create(value: Record<string, string>): HTMLElement {
    const node = super.create() as HTMLElement
    for (const [name, own] of Object.entries(value)) node.setAttribute(name, own)
    for (const name of ['controls', ...IN_PLACE]) node.setAttribute(name, '')
    return node
  }
  static value = (node: Element): Record<string, string> =>
    Object.fromEntries(VIDEO.flatMap((name) => (node.hasAttribute(name) ? [[name, node.getAttribute(name)!]] : [])))
}
