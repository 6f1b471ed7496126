import type { Page } from 'playwright-core'
import { goTo, prepare, watchRequests } from '@/bridge/everyPage/everyPage'
import { takePhone, whenStarted } from '~/local/walk/visit'
import { expect, test } from '~/local/walk/walk'

const STARTS = ['/home', '/home/profile', '/task/todo', '/home/task/study', '/message', '/fullSearch/all']
const WRONG = /应用里还没有这项功能|页面不存在|加载失败|mrl\.[\w.]+\w/
const COVERS = '[role=dialog], .pswp'
/** Of one kind, once two have led to the same page the others do too. */
const ENOUGH = 2

interface Way {
  /** Where it stands: rows of a list, entries of a grid. */
  kind: string
  name: string
}

/** Runs in the page: taps the next way that is new, unless something lies on it. */
function tapNext({ tapped, known }: { tapped: string[]; known: string[] }): Way | undefined {
  const kindOf = (element: Element) => {
    const steps: string[] = []
    for (let at: Element | null = element; at && at.tagName !== 'MAIN' && steps.length < 6; at = at.parentElement)
      steps.push(`${at.tagName}.${at.classList[0] ?? ''}`)
    return steps.join('<')
  }
  const all = document.querySelectorAll<HTMLButtonElement>('button, a, [role=button], [role=link], [role=tab]')
  for (const element of all) {
    if (!element.offsetParent || element.disabled) continue
    const kind = kindOf(element)
    const label = `${element.getAttribute('aria-label') ?? ''} ${element.innerText}`
    const name = label.replace(/\s+/g, ' ').trim().slice(0, 40)
    if (known.includes(kind) || tapped.includes(`${kind} ${name}`) || /退出登录|^返回$/.test(name)) continue
    element.scrollIntoView({ block: 'center', inline: 'center' })
    const { left, top, width, height } = element.getBoundingClientRect()
    if (!element.contains(document.elementFromPoint(left + width / 2, top + height / 2))) continue
    element.click()
    return { kind, name }
  }
  return undefined
}

/** Runs in the page: lists and homes load more as they near their end. */
function scrollOn(): boolean {
  let hasMoved = false
  for (const element of document.querySelectorAll('main *')) {
    if (element.scrollHeight <= element.clientHeight || !/auto|scroll/.test(getComputedStyle(element).overflowY))
      continue
    const before = element.scrollTop
    element.scrollTop += element.clientHeight
    hasMoved ||= element.scrollTop > before
  }
  return hasMoved
}

const hashOf = (page: Page) => page.url().split('#')[1] ?? ''

const isGone = ({ message }: Error) => message.includes('context was destroyed')
/** Some ways lead out of the app, also a moment after the tap: then there is nothing to read. */
const read = <T>(page: Page, reader: () => T) =>
  page.evaluate(reader).catch((error: Error) => {
    if (!isGone(error)) throw error
  })
/** Labels too, which are read out. */
const textOf = () =>
  [document.body.innerText, ...[...document.querySelectorAll('[aria-label]')].map((element) => element.ariaLabel)].join(
    '\n',
  )
const recordOf = () => window.appRouter?.currentRoute.value.matched.at(-1)?.path

/** Pages that somebody goes through: whoever finds one first. So the members share the app among them. */
const taken = new Set<string>()

test.concurrent.for(['student', 'director', 'teacher', 'lecturer', 'expert', 'guest'])(
  'whatever the app shows leads somewhere (%s)',
  { timeout: 480_000 },
  async (who, { browser, site }) => {
    const phone = await takePhone(browser, site, { as: who === 'guest' ? undefined : who })
    await phone.addInitScript(prepare, {})
    await phone.addInitScript(() => void (window.open = () => null))
    const page = await phone.newPage()
    const settle = watchRequests(page)
    const faults: string[] = []
    let at = ''
    const note = (what: string) => faults.push(`${at}: ${what}`)
    page.on('pageerror', (error) => error.stack?.includes('@vite/client') || note(error.stack ?? String(error)))
    page.on(
      'console',
      (message) =>
        message.type() === 'error' && /^(Type|Reference|Range)Error/.test(message.text()) && note(message.text()),
    )
    page.on(
      'response',
      (answer) => [404, 500, 501].includes(answer.status()) && note(`${answer.status()} ${answer.url()}`),
    )

    const isInside = () => page.url().startsWith(`${site.url}/#`)
    const visit = async (path: string, triesLeft = 2): Promise<void> => {
      if (!isInside()) await whenStarted(page, () => page.goto(`${site.url}/#/home`))
      await page.waitForFunction(() => window.appRouter?.hasRoute('examples'))
      try {
        await page.evaluate(goTo, path)
      } catch (error) {
        // The way that was tapped last leads out of the app only now.
        if (!triesLeft || !isGone(error as Error)) throw error
        await page.waitForLoadState()
        return visit(path, triesLeft - 1)
      }
      await settle()
    }
    const look = async () => {
      const wrong = isInside() && WRONG.exec((await read(page, textOf)) ?? '')
      if (wrong) note(`${hashOf(page)} says ${wrong[0]}`)
    }

    const goBack = async () => {
      await page.goBack()
      // Where nothing lies behind the page the app takes a second step by itself, which leads out of it.
      await page.waitForFunction(() => !(history.state as { hasStep?: boolean } | null)?.hasStep)
    }

    const tapped: string[] = []
    const known: string[] = []
    const led = new Map<string, number>()
    /** Taps all there is on one page, and on what opens over it. Gives the pages behind it that nobody has taken. */
    const goThrough = async (path: string): Promise<string[]> => {
      const found: string[] = []
      at = path
      await visit(path)
      await look()
      const own = hashOf(page)
      for (let idle = 0; idle < 12;) {
        const way = await page.evaluate(tapNext, { tapped, known })
        if (!way) {
          idle++
          const isCovered = await page.locator(COVERS).count()
          if (isCovered) await goBack()
          else if (!(await page.evaluate(scrollOn))) break
          await settle()
          if (hashOf(page) !== own) await visit(path)
          continue
        }
        at = `${path} "${way.name}"`
        tapped.push(`${way.kind} ${way.name}`)
        await settle()
        await look()
        const there = isInside() ? await read(page, recordOf) : undefined
        const road = `${way.kind} ${there}`
        led.set(road, (led.get(road) ?? 0) + 1)
        if (led.get(road)! >= ENOUGH) known.push(way.kind)
        if (there && hashOf(page) === own) continue
        if (there && !taken.has(there)) {
          taken.add(there)
          found.push(hashOf(page))
        }
        if (there) await goBack()
        await settle()
        if (!there || hashOf(page) !== own) await visit(path)
      }
      return found
    }

    const paths = [...STARTS]
    for (const path of paths) paths.push(...(await goThrough(path)))
    await phone.close()
    expect(faults.join('\n')).toBe('')
  },
)
