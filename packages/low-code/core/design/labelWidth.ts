/** How wide a text stands on the page, in pixels. */
export function getTextWidth(text: string, fontSize = 14): number {
  const place = Object.assign(document.createElement('span'), { textContent: text })
  place.style.cssText = `position:absolute;visibility:hidden;white-space:nowrap;font-size:${fontSize}px`
  document.body.append(place)
  const { offsetWidth } = place
  place.remove()
  return offsetWidth
}

const MARGIN = 18
/** How wide a label has to be for its text. */
export const fitLabelWidth = (text: string, least = 0): number => Math.max(least, getTextWidth(text) + MARGIN)
