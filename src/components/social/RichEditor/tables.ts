import Quill from 'quill'
import type { BlockEmbed as BlockEmbedType } from 'quill/blots/block'
import { shownMarkup } from './editorMarkup'
import { Emoji } from './formats'

const BlockEmbed = Quill.import('blots/block/embed') as typeof BlockEmbedType

/** Fields inside a text, the title of a bookmark and the cells of a table: the engine leaves them alone. */
export const isOwnField = ({ target }: Event): boolean => Boolean((target as Element).closest('input, td, th'))

/** Keys and whatever else is meant for a field inside the text, not for the engine around it. */
const OWN = ['keydown', 'beforeinput', 'paste', 'copy', 'cut', 'compositionstart', 'compositionend']
export function keepKeys(field: HTMLElement): void {
  for (const name of OWN) field.addEventListener(name, (event) => event.stopPropagation())
}

/**
 * A table, as computers write it. The engine knows only the plainest and would melt all others down: so it stays as it
 * came, with its head, its joined cells and its looks, and the words of each cell can be changed.
 */
export class Table extends BlockEmbed {
  static blotName = 'table'
  static tagName = 'TABLE'

  static create(html: string): HTMLElement {
    const node = super.create() as HTMLElement
    const { body } = new DOMParser().parseFromString(shownMarkup(html), 'text/html')
    const table = body.querySelector('table')
    for (const { name, value } of table?.attributes ?? []) node.setAttribute(name, value)
    node.append(...(table?.childNodes ?? []))
    for (const picture of node.querySelectorAll('img[unicode]'))
      picture.replaceWith(Emoji.create(Emoji.value(picture) ?? 1))
    node.setAttribute('contenteditable', 'false')
    for (const cell of node.querySelectorAll<HTMLElement>('td, th')) {
      cell.setAttribute('contenteditable', 'plaintext-only')
      keepKeys(cell)
      // A new line is one for readers, too.
      cell.addEventListener('beforeinput', ({ inputType }) => {
        if (/^insert(Paragraph|LineBreak)$/.test(inputType)) cell.style.whiteSpace = 'pre-line'
      })
    }
    return node
  }
  static value(node: Element): string {
    const table = node.cloneNode(true) as Element
    for (const own of [table, ...table.querySelectorAll('td, th')]) own.removeAttribute('contenteditable')
    for (const emoji of table.querySelectorAll('.ql-emoji')) emoji.replaceWith(`&#xemoji${Emoji.value(emoji)};`)
    return table.outerHTML
  }
  html = () => Table.value(this.domNode as Element)

  /** Says that it looks after itself. */
  updateContent(): void {}
}

/** A line between two parts of a text. */
export class Divider extends BlockEmbed {
  static blotName = 'divider'
  static tagName = 'HR'
}
