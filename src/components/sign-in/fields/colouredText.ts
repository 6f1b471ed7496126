export interface ColouredText {
  text: string
  color?: string
}

/** A line that the tenant wrote, perhaps with markup: of it only words and their colours are shown. Nothing else belongs on a page that asks for passwords. */
export function colouredText(markup: string): ColouredText[] {
  if (!/[<&]/.test(markup)) return [{ text: markup }]
  const { body } = new DOMParser().parseFromString(markup, 'text/html')
  for (const element of body.querySelectorAll('script, style, template')) element.remove()
  for (const end of body.querySelectorAll('br, p + p, div + div')) end.before('\n')
  const words = document.createTreeWalker(body, NodeFilter.SHOW_TEXT)
  const parts: ColouredText[] = []
  while (words.nextNode()) {
    const { textContent, parentElement } = words.currentNode
    const own = parentElement?.closest<HTMLElement>('[style*="color"], font[color]')
    parts.push({ text: textContent ?? '', color: own?.style.color || own?.getAttribute('color') || undefined })
  }
  return parts
}
