import Quill, { Parchment } from 'quill'
import type { BlockEmbed as BlockEmbedType } from 'quill/blots/block'
import { EMOJI_COUNT, emojiPicture } from '@/common/html/emoji'

const BlockEmbed = Quill.import('blots/block/embed') as typeof BlockEmbedType

/** Only what a page may load: no script, no data. */
const isAddress = (address: string) => /^(https?:)?\/\/|^\/?[\w.%~-]+(\/|$)/i.test(address)

/** An emoji picture; in stored text it is a code like "&#xemoji7;". */
export class Emoji extends Parchment.EmbedBlot {
  static blotName = 'emoji'
  static tagName = 'IMG'
  static className = 'ql-emoji'

  static create(number: number): HTMLElement {
    const node = super.create() as HTMLElement
    node.classList.add('emoji-input')
    for (const [name, value] of Object.entries({
      src: emojiPicture(number),
      unicode: `emoji-${number}`,
      width: '23',
      alt: '',
    }))
      node.setAttribute(name, value)
    return node
  }
  /** Pages that show it write "emoji7". */
  static value(node: Element): number | undefined {
    const number = Number(/\d+/.exec(node.getAttribute('unicode') ?? '')?.[0])
    return number >= 1 && number <= EMOJI_COUNT ? number : undefined
  }
  html = () => `&#xemoji${Emoji.value(this.domNode as Element)};`
}

export interface VideoValue {
  src: string
  poster?: string
  controlslist?: string
  width?: string
  height?: string
}
const VIDEO = ['src', 'poster', 'controlslist', 'width', 'height'] as const
/** How iPhones, and the web views of some messengers, are told that a video plays where it stands. */
export const IN_PLACE = ['playsinline', 'webkit-playsinline', 'x5-playsinline']

/** A stored video with the browser's own controls. */
export class VideoFile extends BlockEmbed {
  static blotName = 'video'
  static tagName = 'VIDEO'

  static create(value: VideoValue): HTMLElement {
    const node = super.create() as HTMLElement
    for (const name of VIDEO) {
      const own = value[name]
      if (own && (!/src|poster/.test(name) || isAddress(own))) node.setAttribute(name, own)
    }
    for (const name of ['controls', ...IN_PLACE]) node.setAttribute(name, '')
    node.setAttribute('preload', 'metadata')
    return node
  }
  static value = (node: Element): Partial<VideoValue> =>
    Object.fromEntries(VIDEO.flatMap((name) => (node.hasAttribute(name) ? [[name, node.getAttribute(name)!]] : [])))
}

export class Sound extends BlockEmbed {
  static blotName = 'audio'
  static tagName = 'AUDIO'
  static className = 'ql-audio'

  static create({ src }: { src: string }): HTMLElement {
    const node = super.create() as HTMLElement
    if (isAddress(src)) node.setAttribute('src', src)
    node.setAttribute('controls', 'controls')
    return node
  }
  static value = (node: Element) => ({ src: node.getAttribute('src') ?? '' })
}
