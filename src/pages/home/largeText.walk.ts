/*
 * Doubles the pixel sizes of text in the loaded style sheets, then measures every main page for
 * texts that overlap or are cut off. Enlarging changes the rules in place and has to be repeated
 * on each page, after its content has arrived, because new sheets may have come with it. The
 * measuring comes last and returns messages, so an empty list is a pass. Both helpers run inside
 * the browser through page.evaluate and can't use anything from the scope of this module.
 */
import { expect, test, type Page } from '~/local/walk/walk'

/** What a phone with text at 200 % does to the styles: sizes and line heights of text double, all else stays. */
const enlarge = (page: Page) =>
  page.evaluate(() => {
    // Kept on the window because each call of enlarge runs afresh. Without it, rules from the
    // first page would be doubled again on the second: 14px, 28px, 56px.
    const own = window as { enlarged?: WeakSet<CSSStyleRule> }
    const done = (own.enlarged ??= new WeakSet())
    const double = (rules: CSSRuleList) => {
      for (const rule of rules) {
        if (!(rule instanceof CSSStyleRule)) {
          if ('cssRules' in rule) double(rule.cssRules as CSSRuleList)
          continue
        }
        if (done.has(rule)) continue
        done.add(rule)
        const { style } = rule
        // The names are copied first, because the style is live and is written to in the loop.
        for (const name of [...style].filter((property) => /^(--font-\w+|font-size|line-height)$/.test(property))) {
          // Only plain pixel values match: "14px" becomes "28px". A line height of "1.5" or a
          // var() stays, since it follows the size it depends on.
          const [, size] = /^\s*([\d.]+)px$/.exec(style.getPropertyValue(name)) ?? []
          // Setting a value without its priority would drop "!important" and let another rule win.
          if (size) style.setProperty(name, `${Number(size) * 2}px`, style.getPropertyPriority(name))
        }
      }
    }
    for (const sheet of document.styleSheets) double(sheet.cssRules)
  })

/** Texts on the screen that lie on one another, or whose lines are cut off. */
const faults = (page: Page) =>
  page.evaluate(() => {
    /** Without what a scroller or an ellipsis hides. */
    const visible = ({ left, top, right, bottom }: DOMRect, parent: Element) => {
      for (let element: Element | null = parent; element; element = element.parentElement) {
        // One axis is enough: a visible overflow-x computes to auto once overflow-y scrolls or
        // hides.
        if (getComputedStyle(element).overflowX === 'visible') continue
        const clip = element.getBoundingClientRect()
        ;[left, top, right, bottom] = [
          Math.max(left, clip.left),
          Math.max(top, clip.top),
          Math.min(right, clip.right),
          Math.min(bottom, clip.bottom),
        ]
      }
      // A text clipped away entirely gets size 0. A negative width would be turned round by
      // DOMRect into a box that seems to cover something.
      return new DOMRect(left, top, Math.max(0, right - left), Math.max(0, bottom - top))
    }
    const texts: { text: string; lines: DOMRect[]; parent: Element }[] = []
    const walker = document.createTreeWalker(document.querySelector('main')!, NodeFilter.SHOW_TEXT)
    while (walker.nextNode()) {
      const { currentNode: node } = walker
      const parent = node.parentElement!
      const range = document.createRange()
      range.selectNodeContents(node)
      const box = visible(range.getBoundingClientRect(), parent)
      const centre = [box.left + box.width / 2, box.top + box.height / 2] as const
      // Gives null for a point outside the viewport, so texts that would need scrolling aren't
      // judged. Neither are texts whose centre is covered by an unrelated element.
      const seen = node.textContent!.trim() && document.elementFromPoint(...centre)
      if (seen && (parent.contains(seen) || seen.contains(parent)))
        texts.push({
          text: node.textContent!.trim(),
          lines: [...range.getClientRects()].map((line) => visible(line, parent)),
          parent,
        })
    }
    const found: string[] = []
    for (const [at, { text, lines, parent }] of texts.entries()) {
      const { overflowY, webkitLineClamp } = getComputedStyle(parent)
      // Clamped lines are cut on purpose. Four pixels are tolerated: 44 in a box of 40 passes, 45
      // doesn't.
      if (overflowY === 'hidden' && webkitLineClamp === 'none' && parent.scrollHeight > parent.clientHeight + 4)
        found.push(`"${text}" is cut off`)
      const covers = (one: DOMRect, other: DOMRect) =>
        Math.min(one.right, other.right) - Math.max(one.left, other.left) > 3 &&
        Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top) > 8
      // Starting after the current text compares each pair once and no text with itself.
      for (const other of texts.slice(at + 1))
        if (lines.some((line) => other.lines.some((its) => covers(line, its))))
          found.push(`"${text}" lies on "${other.text}"`)
    }
    return found
  })

test.for(['zh_cn', 'en'] as const)(
  'the main pages stay readable with text twice as large, in %s',
  async (lang, { open, site }) => {
    const page = await open('/home', { as: 'linxia', lang })
    const pages: [path: string, sign: string][] = [
      ['/home', '.home-section nav button'],
      [`/business-home?id=${site.company.homes[1].id}`, '.cube-view .cell'],
      ['/home/profile', '.info-panel'],
      ['/match/index', '.cell'],
      ['/game/index', '.ranks'],
      ['/rank', '[role=tab]'],
      [`/study/course/detail/${site.company.courses.safety.id}`, '[role=tab]'],
    ]
    for (const [path, sign] of pages) {
      // Changing only the hash keeps the document, and with it the doubled rules and the record of
      // them.
      await page.evaluate((hash) => {
        location.hash = hash
      }, path)
      await page.locator(sign).first().waitFor()
      await page.waitForTimeout(500) // The last styles and pictures.
      await enlarge(page)
      await page.waitForTimeout(100)
      expect(await faults(page), path).toEqual([])
      const badges = page.locator('.home-header b, footer b')
      expect(
        await badges.evaluateAll((all) => all.filter((b) => b.getBoundingClientRect().right > innerWidth).length),
      ).toBe(0)
    }
    await page.evaluate(() => {
      location.hash = '/home'
    })
    const name = page.locator('.home-header .name .ui-line')
    await name.waitFor()
    // Not one character and dots.
    expect((await name.boundingBox())!.width).toBeGreaterThan(100)
  },
)
