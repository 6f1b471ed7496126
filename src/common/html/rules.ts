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
/** What any editor, on whichever computer, makes texts of; nothing of it reaches beyond them. */
const TEXT = [
  ...[...BLOCKS, 'h5', 'h6', 'hr', 'li', 'ul', 'dl', 'blockquote', 'pre', 'center', 'address', 'details', 'summary'],
  ...['section', 'article', 'aside', 'header', 'footer', 'main', 'nav', 'figure', 'figcaption'],
  ...[...WORDS, 'a', 's', 'del', 'ins', 'strike', 'big', 'small', 'mark', 'code', 'kbd', 'tt', 'q', 'cite', 'abbr'],
  ...['time', 'ruby', 'rp', 'rt', 'wbr'],
  ...['table', 'thead', 'tbody', 'tfoot', 'tr', 'td', 'th', 'caption', 'colgroup', 'col'],
  ...['img', 'video', 'audio', 'source'],
]
const ATTRIBUTES = [
  ...['style', 'class', 'href', 'src', 'alt', 'width', 'height', 'colspan', 'rowspan', 'align', 'valign'],
  ...['color', 'size', 'data-list'],
]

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
  tags: TEXT,
  attributes: ATTRIBUTES,
  // Nothing plays by itself.
  own: {
    audio: ['class', 'src', 'controls'],
    video: [
      ...['class', 'src', 'poster', 'width', 'height', 'preload'],
      ...['controls', 'controlslist', 'playsinline', 'webkit-playsinline', 'x5-playsinline'],
    ],
  },
  dropped: ['iframe', 'input', 'label', 'svg', 'form', 'button'],
  styles: HARMLESS,
  classes: /^ql-/,
}

/** Rich text by the company's own editors: it may hold frames of other sites and any looks. */
const content: MarkupRules = {
  tags: [...TEXT, 'svg', 'iframe', 'label', 'input'],
  attributes: [
    ...[...ATTRIBUTES, 'id', 'cellspacing', 'cellpadding', 'border', 'type'],
    ...['list-type', 'list-style-type', 'list-style-position'],
  ],
  own: {
    ...members.own,
    video: [
      ...['controls', 'webkit-playsinline', 'playsinline', 'x5-playsinline'],
      ...['src', 'controlslist', 'poster', 'autoplay'],
    ],
  },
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
const plain: MarkupRules = { tags: TEXT }

export const markupRules = { content, members, notes, msg, plain }
