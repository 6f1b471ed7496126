import type { Browser, BrowserContext, Page } from 'playwright-core'
import type { Site } from '../site/site'

export interface Visit {
  /** Account or role of a member ("member": any learner); without it a guest comes. */
  as?: string
  /** Opens the app in the simulated container of such a phone. */
  phone?: 'android' | 'ios' | 'harmony'
  lang?: 'zh_cn' | 'en'
  width?: number
  /** Leaves the assistant's button where it floats. Members push it aside when it lies on what they want to tap. */
  assistant?: boolean
}

/** What the browser holds after a real sign-in. */
function signedIn(site: Site, as: string) {
  const token = site.signIn(as === 'member' ? 'student' : as)
  const form = `${token.token_type}__${token.access_token}`
  const member = site.company.members.find(({ id }) => id === token.userid)
  return {
    cookie: { name: 'authorization', value: form, url: site.url, expires: Date.now() / 1000 + token.expires_in },
    local: {
      save_cookie: `authorization=${form}`,
      token: JSON.stringify({ ...token, expires_at: Date.now() + token.expires_in * 1000 }),
      cache_login_key: JSON.stringify({
        _uname: member?.name,
        _upwd: '',
        _companyname: site.company.name,
        PASSWORD_TYPE: '',
        displayDynamic: '',
        userid: token.userid,
      }),
    },
  }
}

/** The browser that most members have; a simulated container says by itself what it is. */
const PHONE_BROWSER =
  'Mozilla/5.0 (Linux; Android 13; Pixel 7) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0 Mobile Safari/537.36'

/** A phone of its own: nothing is shared with other visits, cookies and caches included. */
export async function takePhone(
  browser: Browser,
  site: Site,
  { as, lang, width = 375, assistant }: Visit = {},
): Promise<BrowserContext> {
  const session = as ? signedIn(site, as) : undefined
  const local = Object.entries({ ...session?.local, ...(lang && { LanguageSelection: lang }) }).map(
    ([name, value]) => ({ name, value }),
  )
  const context = await browser.newContext({
    viewport: { width, height: 812 },
    deviceScaleFactor: 2,
    isMobile: true,
    userAgent: PHONE_BROWSER,
    hasTouch: true,
    locale: lang === 'en' ? 'en-US' : 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    storageState: { cookies: [], origins: local.length ? [{ origin: site.url, localStorage: local }] : [] },
  })
  if (session) await context.addCookies([session.cookie])
  await context.addInitScript(
    (styles) => {
      const sheet = new CSSStyleSheet()
      sheet.replaceSync(styles)
      document.adoptedStyleSheets = [sheet]
    },
    // On a busy machine the tap of a walk would land on the row that has slid to its place.
    `.popup-enter-from .panel { transform: none !important }
    ${assistant ? '' : '.ai-icon-enter { display: none !important }'}`,
  )
  return context
}

/** Where a page of the app stands; a full address (a sign-on page) stays as it is. */
export const addressOf = (site: Site, path: string, { phone }: Visit = {}): string =>
  /^https?:/.test(path) ? path : `${site.url}/${phone ? `?phone=${phone}` : ''}#${path}`

const START_PATIENCE = 20_000

/** Waits until the first page stands; when a source file can't be served, says which instead of waiting. */
export async function whenStarted(page: Page, go: () => Promise<unknown>): Promise<void> {
  const broken = new Promise<never>((_, fail) =>
    page.on('response', (response) => {
      if (response.status() < 400 || !/\.(js|ts|vue)\b/.test(new URL(response.url()).pathname)) return
      const start = Date.now()
      const told = response.text().catch(() => '')
      // A page that only loads later may be broken without keeping the app from starting.
      setTimeout(
        () =>
          void told.then((text) =>
            fail(new Error(`the app didn't start: ${response.status()} ${response.url()}\n${text}`)),
          ),
        2000 - (Date.now() - start),
      )
    }),
  )
  await go()
  const started = page.waitForFunction(
    () => (window as { mrlVue?: { initLoading: boolean } }).mrlVue?.initLoading,
    undefined,
    { polling: 50, timeout: START_PATIENCE },
  )
  await Promise.race([started, broken])
}
