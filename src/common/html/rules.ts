/** Which tags a kind of markup may hold, and which attributes each of them keeps. */
export interface MarkupRules {
  tags: readonly string[]
  /** The attributes that every tag of the list keeps; without a list the sanitiser's own harmless ones. */
  attributes?: readonly string[]
  /** Tags with attributes of their own. */
  own?: Readonly<Record<string, readonly string[]>>
}

const BLOCKS = ['p', 'div', 'br', 'h1', 'h2', 'h3', 'h4', 'dd', 'dt', 'ol']
const WORDS = ['span', 'strong', 'i', 'font', 'sup', 'sub', 'b', 'em', 'u']
const TABLES = ['table', 'tbody', 'thead', 'tr', 'td']

/** Rich text that editors, teachers and members write. */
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
    'th',
    'tfoot',
    'caption',
    'col',
    'colgroup',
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

export const markupRules = { content, msg, plain }
