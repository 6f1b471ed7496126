/*
 * Builds the settings of a rich-text field in layers: general defaults, then its scene, then the
 * caller's own options. A scene is spread over the defaults at the top level only, so its
 * `modules` replace the default ones entirely. The caller's options are then joined in depth or,
 * with another `assignType`, assigned field by field at the top. Last, the toolbar groups of a
 * known scene are sorted into one fixed order.
 */
import type {
  RichTextHost,
  RichTextModules,
  RichTextOptions,
  ScenesType,
  ToolbarGroup,
  ToolbarItem,
} from './richText.types'

export const ScenesEnum = { BASIC_INFO: 'BASIC_INFO', ARTICLE: 'ARTICLE', FORUM: 'FORUM' } as const satisfies Record<
  string,
  ScenesType
>

/**
 * A function, as are the scenes, since `merge` writes into its target: one shared object would
 * collect the buttons of each field that asked.
 */
const defaults = (): RichTextOptions => ({
  modules: {
    toolbar: [
      ['bold', 'italic', 'underline', 'strike'],
      ['blockquote', 'code-block'],
      [{ header: [1, 2, 3, 4, 5, 6, false] }],
      [{ list: 'ordered' }, { list: 'bullet' }],
      [{ script: 'sub' }, { script: 'super' }],
      [{ indent: '-1' }, { indent: '+1' }],
      [{ direction: 'rtl' }],
      [{ size: ['9px', '10px', '12px', '14px', false, '18px', '24px', '32px'] }],
      [{ color: [] }, { background: [] }],
      [{ 'line-height': [] }],
      [{ align: [] }],
      ['clean'],
      ['link', 'image', 'video'],
    ],
    ...Object.fromEntries(
      ['bookmark', 'emoji', 'video', 'image', 'audio'].flatMap((name) => [
        [`${name}-toolbar`, true],
        [`${name}-module`, true],
      ]),
    ),
  },
  placeholder: '...',
  readOnly: false,
  useChangeHeight: false,
  minHeight: 200,
  lang: 'zh_cn',
  transEndWrap: true,
  transSpace: true,
  excludeLengthRule: ['wrap'],
  filterCharacterEmoji: true,
})

const MEGABYTE = 1024 * 1024
/**
 * Spread into each module, not referred to, so that merging a field's own `limitSize` can't change
 * it for others.
 */
const LARGEST = { limitSize: 300 * MEGABYTE }

const scenes: Record<ScenesType, (host: RichTextHost) => RichTextOptions> = {
  BASIC_INFO: () => ({ modules: { toolbar: [['bold', 'italic', 'underline']] } }),
  // The paste handler is only set if the host has one when the options are built; `videoUpload` is
  // looked up at the tap.
  ARTICLE: (host) => ({
    modules: {
      toolbar: [
        ['bold'],
        ['italic'],
        ['underline'],
        ['code-block'],
        [{ list: 'ordered' }],
        [{ list: 'bullet' }],
        [{ align: [] }],
        [{ size: ['9px', '10px', false, '14px', '16px', '18px', '24px', '32px'] }],
        [{ color: [] }],
        [{ 'line-height': [] }],
        ['link'],
        ['fullscreen'],
      ],
      'bookmark-toolbar': false,
      'bookmark-module': false,
      'video-toolbar': { toolbarClick: (value) => host.videoUpload?.(value) },
      'video-module': { accept: 'video/mp4', ...LARGEST },
      'audio-toolbar': { toolbarClick: () => undefined },
      'audio-module': { ...LARGEST },
      'image-toolbar': { toolbarClick: () => undefined },
      'image-module': {
        accept: 'jpg,jpeg,png',
        limitSize: 3 * MEGABYTE,
        ...(host.handleImgPaste && { imgPasteHandle: (file: File) => host.handleImgPaste!(file) }),
      },
      'emoji-toolbar': true,
      'emoji-module': true,
      'fullscreen-module': true,
      'fullscreen-toolbar': true,
    },
    max: 20_000,
  }),
  FORUM: () => ({
    modules: { toolbar: [['emoji']], 'emoji-toolbar': true, 'emoji-module': true },
    useChangeHeight: false,
  }),
}

type Fields = Record<string, unknown>
const isHolder = (value: unknown): value is object => typeof value === 'object' && value !== null

/** Lists add up, records join field by field, anything else takes the place of what stands. */
function merge(target: Fields, source: object): void {
  // ['wrap'] and ['space'] give ['wrap', 'space'], but a `true` met by a record gives way to it,
  // and a given `undefined` overwrites too.
  for (const [name, value] of Object.entries(source)) {
    const own = target[name]
    if (Array.isArray(own) && Array.isArray(value)) target[name] = [...own, ...value]
    else if (isHolder(own) && isHolder(value) && !Array.isArray(own) && !Array.isArray(value))
      merge(own as Fields, value)
    else target[name] = value
  }
}

const ORDER = ['size', 'color', 'bold', 'italic', 'underline', 'code-block', 'align', 'list', 'line-height', 'link']
const PLACES = [...ORDER, 'image', 'video']
const keyOf = ([first]: ToolbarGroup): string | undefined =>
  typeof first === 'string' ? first : Object.keys((first as Exclude<ToolbarItem, string>) ?? {})[0]
/**
 * Known names give 0 to 11, unknown ones and empty groups 12, the full screen 13.
 */
function placeOf(group: ToolbarGroup): number {
  const key = keyOf(group) ?? ''
  // What the table doesn't know stands before the full screen.
  return key === 'fullscreen' ? PLACES.length + 1 : PLACES.includes(key) ? PLACES.indexOf(key) : PLACES.length
}

/** The options of a rich-text field: the usual ones, those of its scene, and what the field itself asks for. */
export function getOptions(options: RichTextOptions = {}, host: RichTextHost = {}): RichTextOptions {
  // An unknown scene gives undefined: the defaults stand as they are and the toolbar isn't sorted.
  const scene = scenes[options.scenesType as ScenesType]?.(host)
  const made: RichTextOptions = { ...defaults(), ...scene }
  if ((options.assignType ?? 'merge') === 'merge') merge(made as Fields, options)
  else Object.assign(made, options)
  const modules = made.modules as RichTextModules | undefined
  // The sort is stable: both `list` groups have place 7, so the numbered one stays ahead of the
  // bullets.
  if (scene && modules?.toolbar) modules.toolbar = [...modules.toolbar].sort((a, b) => placeOf(a) - placeOf(b))
  return made
}
