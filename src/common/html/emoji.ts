import { ownFile } from '@/common/settings/ownPictures'

/** The comment input offers 21 pictures; in stored text the seventh is "&#xemoji7;". */
export const EMOJI_COUNT = 21

export const emojiPicture = (number: number): string => ownFile(`/engine/images/emoji/${number}.png`)

/** From the name of each emoji to the address of its picture, in the order of the panel. */
export const emojiPictures = (): Record<string, string> =>
  Object.fromEntries(Array.from({ length: EMOJI_COUNT }, (_, index) => [`emoji${index + 1}`, emojiPicture(index + 1)]))

/* An HTML parser reads "&#xemoji7;" as a control character and "moji7;". So the codes wait as private characters
   while the text is parsed and cleaned, and become pictures in its text nodes only: put into the finished markup,
   a code inside an attribute would end that attribute. */
const CODE = /&#xe;?moji(\d{1,4});/g
const WAITING = /\uE000(\d{1,4})\uE001/

/** For plain text, which has no pictures. */
export const dropEmoji = (markup: string): string => markup.replace(CODE, '')

export const liftEmoji = (markup: string): string => markup.replace(CODE, '\uE000$1\uE001')

/** An emoji stands among the words, as high as they are. */
function asLetter(picture: Element): void {
  picture.className = 'emoji'
  picture.setAttribute('style', 'width: 23px;height: 23px;')
}

export function putEmoji(body: Element): void {
  const document = body.ownerDocument
  // Others store the pictures themselves.
  body.querySelectorAll('img[src*="/engine/images/emoji/"]').forEach(asLetter)
  const walker = document.createTreeWalker(body, 5 /* elements and texts */)
  const texts: Text[] = []
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    if (node.nodeType === 3) texts.push(node as Text)
    else
      for (const attribute of (node as Element).attributes)
        if (WAITING.test(attribute.value))
          attribute.value = attribute.value.replace(new RegExp(WAITING, 'g'), '&#xemoji$1;')
  }
  for (const text of texts) {
    const pieces = text.data.split(WAITING)
    if (pieces.length > 1)
      text.replaceWith(...pieces.map((piece, index) => (index % 2 ? pictureOf(Number(piece), document) : piece)))
  }
}

function pictureOf(number: number, document: Document): HTMLElement | string {
  if (number < 1 || number > EMOJI_COUNT) return `&#xemoji${number};`
  const picture = document.createElement('img')
  asLetter(picture)
  picture.setAttribute('src', emojiPicture(number))
  picture.setAttribute('unicode', `emoji${number}`)
  return picture
}
