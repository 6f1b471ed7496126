import type { LengthRule } from './countText'

/** A button by its name, or a format with its value, or with several to choose from; `false` is the usual look. */
export type ToolbarItem = string | Record<string, unknown>
export type ToolbarGroup = ToolbarItem[]

/** A part that is only switched on, or has settings of its own. */
type ModuleOptions<T = object> = boolean | T
interface ButtonOptions {
  /** Stands in for what the button does by itself. */
  toolbarClick?: (value?: unknown) => void
  accept?: string
}
export interface MediaSettings {
  /** Kinds of files: of pictures by their ending ("jpg,png"), else as a file field names them. */
  accept?: string
  /** Bytes. */
  limitSize?: number
  /** Stores a file and gives its address; without it the company's own store takes it. */
  uploadApi?: (file: File) => Promise<string>
  /** false: videos come without a cover. */
  poster?: boolean
  /** Stores the cover, given as a data address, and gives its own address. */
  posterUpload?: (dataAddress: string) => Promise<string>
}
export interface RichTextModules {
  /** Groups of buttons; false: none. */
  toolbar?: ToolbarGroup[] | false
  'image-toolbar'?: ModuleOptions<ButtonOptions>
  'image-module'?: ModuleOptions<MediaSettings & { imgPasteHandle?: (file: File) => Promise<string> }>
  'video-toolbar'?: ModuleOptions<ButtonOptions>
  'video-module'?: ModuleOptions<MediaSettings>
  'audio-toolbar'?: ModuleOptions<ButtonOptions>
  'audio-module'?: ModuleOptions<MediaSettings>
  /** Where a bookmark goes: "before" the text, "current" (usual) at the caret, "after" the text. */
  'bookmark-module'?: ModuleOptions<{ insertType?: 'before' | 'current' | 'after' }>
  [module: string]: unknown
}

export type ScenesType = 'BASIC_INFO' | 'ARTICLE' | 'FORUM'

export interface RichTextOptions {
  scenesType?: ScenesType
  /** "merge" (usual): lists add up; anything else: what is given replaces what stands. */
  assignType?: string
  modules?: RichTextModules
  placeholder?: string
  readOnly?: boolean
  /** 0: nothing can be pasted; 1: words without their looks, or a picture. */
  pasteType?: number
  /** Most characters; longer texts are cut. */
  max?: number
  excludeLengthRule?: LengthRule[]
  /** The reported text ends without its last line break. */
  transEndWrap?: boolean
  /** Blanks are stored so that they hold their line together. */
  transSpace?: boolean
  disabledWrap?: boolean
  /** The text comes from a certificate; `placesToStore` makes it one again. */
  useCertData?: boolean
  screenDisabledMedia?: boolean
  minHeight?: number
  wrapClassName?: string
  lang?: string
  linkPlaceholder?: string
  /** Emoji of the phone's keyboard, which not every server can store, are left out. */
  filterCharacterEmoji?: boolean
  useChangeHeight?: boolean
}

/** Who asks for the options: the scene "ARTICLE" calls it. */
export interface RichTextHost {
  videoUpload?: (value?: unknown) => void
  handleImgPaste?: (file: File) => Promise<string>
}
