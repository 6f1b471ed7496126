import { readText } from '@/common/stored'
import type { CertificateTemplate } from '../certificates.api'
import type { Values } from './values'

/** A text or a picture that a template has put somewhere on the paper. */
export interface CertificateBox {
  /** "image", else a text. */
  type: string
  /** Markup that may hold places to fill. */
  text?: string
  /** Where it lies, as styles. */
  viewStyle?: Record<string, string>
  /** Of a text: its styles. Of a picture: its path, or the place that brings one. */
  control?: Record<string, string | undefined> & { paramCode?: string; file?: string }
}

/** "{8}" is the ninth value. */
const valueAt = (values: Values, code = '') => values[Number(code.slice(1, -1))]
const isStyle = ({ tagName }: Element) => ['STRONG', 'EM', 'U', 'SPAN', 'B', 'I', 'FONT'].includes(tagName)

/** A value takes the words of its place, never its markup: the innermost element keeps the look that the designer gave it. */
function write(place: Element, text: string): void {
  let inner = place
  const deeper = () => [...inner.children].find(isStyle)
  for (let next = deeper(); next; next = deeper()) inner = next
  const words = place.ownerDocument.createTreeWalker(place, NodeFilter.SHOW_TEXT)
  while (words.nextNode()) words.currentNode.textContent = ''
  inner.textContent = text
}

function eachPlace(markup: string, fill: (place: Element, code: string) => void): string {
  // A document of its own: nothing in it loads or runs.
  const { body } = new DOMParser().parseFromString(markup, 'text/html')
  for (const place of body.querySelectorAll('label.celt-pc')) {
    fill(place, place.getAttribute('data-code') ?? '')
    place.removeAttribute('data-val')
  }
  return body.innerHTML
}

/** The boxes of a template with the values of one certificate. */
export const resetHTML = (boxes: string | undefined, values: Values): CertificateBox[] =>
  readText<CertificateBox[]>(boxes, []).map((box) => {
    if (box.type !== 'image')
      return {
        ...box,
        text: eachPlace(box.text ?? '', (place, code) => write(place, String(valueAt(values, code) ?? ''))),
      }
    const { paramCode, file } = box.control ?? {}
    return { ...box, control: { ...box.control, file: paramCode ? String(valueAt(values, paramCode) ?? '') : file } }
  })

/** The same with the examples that the template brings. */
export function exampleBoxes({ htmlCode, configList = [] }: CertificateTemplate): CertificateBox[] {
  const exampleOf = (code?: string) => configList.find(({ paramCode }) => paramCode === code)
  return readText<CertificateBox[]>(htmlCode, []).map((box) => {
    if (box.type === 'image')
      return {
        ...box,
        control: { ...box.control, file: exampleOf(box.control?.paramCode)?.paramExamples ?? box.control?.file },
      }
    return {
      ...box,
      text: eachPlace(box.text ?? '', (place, code) => {
        const { paramName, paramExamples = '' } = exampleOf(code) ?? {}
        if (paramName)
          write(
            place,
            (place.textContent ?? '')
              .replace(/\u200b/g, '')
              .split(paramName)
              .join(paramExamples),
          )
      }),
    }
  })
}
