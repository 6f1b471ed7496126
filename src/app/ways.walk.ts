import { appendFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { goTo as goInside, prepare, watchRequests } from '@/bridge/everyPage/everyPage'
import { takePhone, whenStarted } from '~/local/walk/visit'
import { expect, test } from '~/local/walk/walk'

const STARTS = ['/home', '/home/profile', '/task/todo', '/home/task/study', '/message', '/fullSearch/all']
const WRONG = /应用里还没有这项功能|页面不存在|加载失败|重新加载|mrl\.[\w.]+\w/

interface Way {
  kind: string
  name: string
}

/** Runs in the page: taps the next way that is not known yet, of each kind as often as it leads elsewhere. */
function tapNext({ done, worn }: { done: string[]; worn: string[] }): Way | undefined {
  const kindOf = (element: Element) => {
    const steps: string[] = []
    for (let at: Element | null = element; at && at.tagName !== 'MAIN' && steps.length < 6; at = at.parentElement)
      steps.push(`${at.tagName}.${at.classList[0] ?? ''}`)
    return steps.join('<')
  }
  for (const element of document.querySelectorAll<HTMLElement>('button, a, [role=button], [role=link], [role=tab]')) {
    if (!element.offsetParent || element.closest('[inert]') || (element as HTMLButtonElement).disabled) continue
    const kind = kindOf(element)
    const name = `${element.getAttribute('aria-label') ?? ''} ${element.innerText}`.replace(/\s+/g, ' ').trim().slice(0, 40)
    if (worn.includes(kind) || done.includes(`${kind} ${name}`) || /退出登录|扫码|上传|^返回$/.test(name)) continue
    element.scrollIntoView({ block: 'center', inline: 'center' })
    const { left, top, width, height } = element.getBoundingClientRect()
    const onTop = document.elementFromPoint(left + width / 2, top + height / 2)
    if (!onTop || !element.contains(onTop)) continue
    element.click()
    return { kind, name }
  }
  return undefined
}

/** Runs in the page: lists and homes load more as they near their end. */
function scrollOn(): boolean {
  let moved = false
  for (const element of document.querySelectorAll<HTMLElement>('main *')) {
    if (element.scrollHeight <= element.clientHeight + 5 || !/auto|scroll/.test(getComputedStyle(element).overflowY)) continue
    const before = element.scrollTop
    element.scrollTop += element.clientHeight
    moved ||= element.scrollTop > before
  }
  return moved
}

const claimed = new Set<string>()
test.concurrent.for(['student', 'director', 'teacher', 'lecturer', 'expert', undefined])(
  'whatever the app shows to %s leads somewhere',
  { timeout: 300_000, retry: 0 },
  async (as, { browser, site }) => {
    const T0 = Date.now()
    const faults: string[] = []
    let at = ''
    const phone = await takePhone(browser, site, { as })
    await phone.addInitScript(prepare, {} as never)
    await phone.addInitScript(() => void (window.open = () => null))
    const page = await phone.newPage()
    const settle = watchRequests(page)
    const note = (what: string) => faults.push(`${at}: ${what}`)
    page.on('pageerror', (error) => note(error.stack ?? String(error)))
    page.on('console', (message) => message.type() === 'error' && /^(Type|Reference|Range|Syntax)Error/.test(message.text()) && note(message.text()))
    page.on('response', (response) => [404, 500, 501].includes(response.status()) && note(`${response.status()} ${response.url()}`))
    const start = async () => {
      await whenStarted(page, () => page.goto(`${site.url}/#/home`))
      await page.waitForFunction(() => window.appRouter.hasRoute('examples'))
    }
    const look = async () => {
      const wrong = await page.evaluate(() => document.body.innerText).catch(() => '')
      const found = WRONG.exec(wrong)
      if (found) note(`${page.url().split('#')[1]} says ${found[0]} in ${wrong.slice(Math.max(0, found.index - 80), found.index + 60).replace(/\s+/g, ' ')}`)
    }
    const goTo = async (path: string) => {
      if (!page.url().startsWith(`${site.url}/#`)) await start()
      await page.evaluate(goInside, path).catch(() => undefined)
      await settle()
    }
    await start()
    let taps = 0
    const led = new Map<string, number>()
    const done: string[] = []
    const worn: string[] = []
    const later = [...STARTS]
    let depth = 0
    for (const path of later) {
      depth++
      at = path
      await goTo(path)
      await look()
      const own = page.url()
      let scrolls = 0
      let covers = 0
      for (;;) {
        const way = await page.evaluate(tapNext, { done, worn }).catch(() => undefined)
        if (!way) {
          // Whatever covers the page has nothing more to tap.
          if (await page.evaluate(() => Boolean(document.querySelector('[role=dialog], .pswp')))) {
            await page.goBack().catch(() => undefined)
            await settle()
            if (page.url() !== own || covers++ > 20) await goTo(path)
            if (covers > 25) break
            continue
          }
          if (scrolls++ > 12 || !(await page.evaluate(scrollOn))) break
          await settle()
          continue
        }
        taps++
        at = `${path} "${way.name}"`
        done.push(`${way.kind} ${way.name}`)
        await settle()
        await look()
        const there = await page.evaluate(() => window.appRouter.currentRoute.value.matched.at(-1)?.path).catch(() => 'out')
        const said = await page.evaluate(() => [...document.querySelectorAll('[role=status], [role=alert]')].map((e) => e.textContent).join('/')).catch(() => '')
        appendFileSync(`/tmp/w-${as}.log`, `${Date.now() - T0} {${said}} ${at} -> ${there} ${page.url().split('#')[1]} ${way.kind}\n`)
        const url = page.url().split('#')[1]
        if (there && there !== 'out' && url && url !== own.split('#')[1] && !claimed.has(there)) { claimed.add(there); later.push(url) }
        const road = `${way.kind} ${there}`
        led.set(road, (led.get(road) ?? 0) + 1)
        if (led.get(road)! >= 2) worn.push(way.kind)
        if (page.url() !== own) {
          await page.goBack().catch(() => undefined)
          await settle()
          if (page.url() !== own) await goTo(path)
        }
      }
    }
    console.log('==', as, later.length, taps, Date.now() - T0)
    await phone.close()
    appendFileSync(`/tmp/w-${as}.faults`, faults.join('\n'))
    expect(faults.join('\n')).toBe('')
  },
)
