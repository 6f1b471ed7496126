/** Which tags a kind of markup may hold, and which attributes each of them keeps. */
export interface MarkupRules {
  tags: readonly string[]
  /** The attributes that every tag of the list keeps; without a list the sanitiser's own harmless ones. */
  attributes?: readonly string[]
  /** Tags with attributes of their own. */
  own?: Readonly<Record<string, readonly string[]>>
  /** Tags that leave no trace; others outside the list show as the text they are. */
  dropped?: readonly string[]
  /** What `style` may set; without a list anything that runs no script. */
  styles?: readonly string[]
  /** The classes that stay; without it all of them. */
  classes?: RegExp
  /** Files of other sites stay out: their address could tell those what the text knows. */
  ownFilesOnly?: boolean
}

const BLOCKS = ['p', 'div', 'br', 'h1', 'h2', 'h3', 'h4', 'dd', 'dt', 'ol']
const WORDS = ['span', 'strong', 'i', 'font', 'sup', 'sub', 'b', 'em', 'u']
const TABLES = ['table', 'thead', 'tbody', 'tfoot', 'tr', 'td', 'th', 'caption', 'colgroup', 'col']

/** Rich text by the company's own editors: it may hold frames of other sites and any looks. */
const content: MarkupRules = {
  tags: [
    ...BLOCKS,
    ...WORDS,
    ...TABLES,
    'img',
    'svg',
    'a',
    'blockquote',
    'iframe',
    'li',
    'ul',
    'pre',
    'label',
    'input',
    'video',
  ],
  attributes: [
    'style',
    'href',
    'alt',
    'class',
    'src',
    'width',
    'height',
    'colspan',
    'id',
    'align',
    'valign',
    'cellspacing',
    'cellpadding',
    'border',
    'list-type',
    'list-style-type',
    'list-style-position',
    'type',
  ],
  own: {
    video: [
      'controls',
      'webkit-playsinline',
      'playsinline',
      'x5-playsinline',
      'src',
      'controlslist',
      'poster',
      'autoplay',
    ],
  },
}

/** Looks that stay with the words: nothing that leaves its place, covers others or loads a file. */
const HARMLESS = [
  ...['color', 'background', 'background-color', 'font-family', 'font-size', 'font-style', 'font-weight'],
  ...['line-height', 'letter-spacing', 'text-align', 'text-decoration', 'text-indent', 'vertical-align'],
  ...['white-space', 'word-break', 'list-style-type', 'width', 'max-width', 'border', 'border-collapse'],
  ...['margin', 'margin-top', 'margin-bottom', 'margin-left', 'margin-right'],
  ...['padding', 'padding-top', 'padding-bottom', 'padding-left', 'padding-right'],
]

/**
 * Members' words. Take it for whatever somebody without an editor's right can write: comments, answers, posts, articles,
 * descriptions of one's own. Such a text is read by colleagues: with frames, forms or free styles it could show them a false sign-in.
 */
const members: MarkupRules = {
  tags: [
    ...BLOCKS,
    ...WORDS,
    ...TABLES,
    ...['img', 'a', 'blockquote', 'li', 'ul', 'pre', 'code', 'video', 'audio', 'h5', 'h6', 'hr', 's', 'del'],
  ],
  attributes: [
    ...['style', 'class', 'href', 'src', 'alt', 'width', 'height', 'colspan', 'rowspan', 'align', 'valign'],
    ...['color', 'size', 'data-list'],
  ],
  // Nothing plays by itself.
  own: {
    audio: ['class', 'src', 'controls'],
    video: [
      ...['class', 'src', 'poster', 'width', 'height', 'preload'],
      ...['controls', 'controlslist', 'playsinline', 'webkit-playsinline'],
    ],
  },
  dropped: ['iframe', 'input', 'label', 'svg', 'form', 'button'],
  styles: HARMLESS,
  classes: /^ql-/,
}

/** Members' notes on a course: bookmarks are fields that keep what makes them one. */
const notes: MarkupRules = {
  ...members,
  tags: [...members.tags, 'input'],
  own: {
    ...members.own,
    input: ['class', 'data-time', 'value', 'placeholder', 'disabled', 'maxlength'],
  },
  classes: /^(ql-|icon-com|editor$)/,
}

/** Short messages: words with their looks; pictures come out bare. */
const msg: MarkupRules = {
  tags: [...BLOCKS, ...WORDS, 'img', 'svg'],
  attributes: ['style', 'class'],
  own: { img: [], svg: [] },
}

/** What has no mode of its own: the usual text markup, without frames, forms and style sheets, which reach beyond the text. */
const plain: MarkupRules = {
  tags: [
    ...BLOCKS,
    ...WORDS,
    ...TABLES,
    'img',
    'a',
    'blockquote',
    'li',
    'ul',
    'pre',
    'video',
    'audio',
    'source',
    'h5',
    'h6',
    'hr',
    'dl',
    'abbr',
    'address',
    'article',
    'aside',
    'big',
    'center',
    'cite',
    'code',
    'del',
    'details',
    'figcaption',
    'figure',
    'footer',
    'header',
    'ins',
    'kbd',
    'main',
    'mark',
    'nav',
    'q',
    'ruby',
    'rp',
    'rt',
    's',
    'section',
    'small',
    'strike',
    'summary',
    'time',
    'tt',
    'wbr',
  ],
}

export const markupRules = { content, members, notes, msg, plain }
