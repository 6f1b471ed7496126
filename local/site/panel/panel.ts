/*
 * Puts a tab at the right edge of the page which opens a card with sample members, sign-out,
 * language, phone and two links. Loading the module settles the language in localStorage first;
 * once the document is parsed, the panel is mounted in a shadow root of its own. Each opening of
 * the card asks the server for the members again. A button writes its choice to the cookie,
 * localStorage or the address, and then the page reloads to start from it; the links only change
 * the hash.
 */
import type { Role } from '../people'

/** A tab at the edge of the screen for people who work on the app: sign in as somebody, change the language or the phone. */
interface Person {
  /**
   * Sent as `username` when signing in, and shown last in the small line under the full name.
   */
  name: string
  password: string
  fullName: string
  jobName: string
  picture: string
  /**
   * Turned into words through ROLES; `student` gives an empty text there and drops out of the
   * line.
   */
  roles: Role[]
}

/**
 * Goes into the shadow root, so these bare selectors (`img`, `small`) don't touch the app. The
 * z-index is just under 2147483647, the largest a 32-bit integer holds, to stay above the app's
 * layers.
 */
const style = `
:host{position:fixed;top:38%;right:0;z-index:2147483000;font:14px/1.4 system-ui,sans-serif;color:#1f2d3a}
.tab{width:28px;padding:12px 0;border:0;border-radius:8px 0 0 8px;background:#28536b;opacity:.6;color:#fff;font-size:13px;writing-mode:vertical-rl}
.tab:hover,.tab:focus{opacity:1}
.card{position:fixed;inset:auto 10px 10px;max-width:360px;max-height:80vh;overflow:auto;margin-left:auto;padding:14px;border-radius:14px;background:#fff;box-shadow:0 8px 40px rgba(0,0,0,.3)}
.card button{display:flex;align-items:center;gap:10px;width:100%;min-height:44px;margin:2px 0;padding:4px 8px;border:0;border-radius:8px;background:none;font:inherit;text-align:left}
.card button:hover{background:#eef3f7}
.card [aria-pressed=true]{background:#dbe9f1;font-weight:600}
img{width:34px;height:34px;border-radius:50%}
small{display:block;color:#617382}
.row{display:flex;gap:4px;margin-top:8px}.row button{justify-content:center}.row a{flex:1;padding:12px 8px;color:#28536b;text-align:center}
[hidden]{display:none}`

// Runs before the app: whoever looks at it for the first time reads their own language.
if (!localStorage.getItem('LanguageSelection') && !/^zh/i.test(navigator.language))
  localStorage.setItem('LanguageSelection', 'en')
/**
 * Anything but 'en' counts as Chinese, also null: a zh browser with nothing stored stays that way.
 * It is read once per load, after the lines above may have stored 'en', so a change of language
 * needs a reload.
 */
const chinese = localStorage.getItem('LanguageSelection') !== 'en'
const word = (zh: string, en: string) => (chinese ? zh : en)

/** What the app shows to some only; everybody learns. */
const ROLES: Record<Role, string> = {
  student: '',
  director: word('主管', 'leads a team'),
  teacher: word('班主任', 'runs classes'),
  lecturer: word('讲师', 'teaches'),
  expert: word('专家', 'answers as an expert'),
}

/** Only the cookie: the app takes the session over from it, as it does after a single sign-on. */
async function signIn({ name, password }: Person): Promise<void> {
  const answer = await fetch('/oauth/api/v1/login', {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ username: name, pword: password }),
  })
  const { token_type: type, access_token: token } = (await answer.json()) as Record<string, string>
  // Comes after the answer has been read: if the request fails or its body isn't JSON, the present
  // session stays as it was.
  signOut()
  // Type and token are joined by two underscores: `bearer` and `abc` give `bearer__abc`. 604800
  // seconds are seven days.
  document.cookie = `authorization=${type}__${token};path=/;max-age=604800`
  // A new hash doesn't load the page; the reload comes from button() once this function is done.
  location.hash = '#/'
}
/**
 * Decides whether the card opens by itself and whether it offers to sign out.
 */
const isSignedIn = () => /\bauthorization=./.test(document.cookie)
function signOut(): void {
  for (const key of ['save_cookie', 'token', 'cache_login_key', 'localStorage_cache_user_data'])
    localStorage.removeItem(key)
  // A cookie goes away only when it is set again with the same path, so this has to match the path
  // in signIn().
  document.cookie = 'authorization=;path=/;max-age=0'
}

/**
 * Waits for `act`, whether it returns a promise or not, and reloads afterwards. If `act` fails
 * there is no reload, and the card stays as it is.
 */
function button(label: string, pressed: boolean, act: () => void | Promise<void>): HTMLButtonElement {
  const element = document.createElement('button')
  element.textContent = label
  // The style marks the current choice by this attribute, so it needs the text 'true' or 'false'.
  element.setAttribute('aria-pressed', String(pressed))
  element.onclick = () => void Promise.resolve(act()).then(() => location.reload())
  return element
}
function row(buttons: HTMLButtonElement[]): HTMLElement {
  const element = document.createElement('div')
  element.className = 'row'
  element.append(...buttons)
  return element
}

function languages(): HTMLElement {
  // Gives back a handler: nothing is stored until the click.
  const choose = (code: string) => () => localStorage.setItem('LanguageSelection', code)
  return row([button('中文', chinese, choose('zh_cn')), button('English', !chinese, choose('en'))])
}
function phones(): HTMLElement {
  // Without `phone` in the address this is '', the same as the kind of the first entry, so Browser
  // is shown as pressed.
  const now = new URLSearchParams(location.search).get('phone') ?? ''
  return row(
    [
      ['', word('浏览器', 'Browser')],
      ['android', 'Android'],
      ['ios', 'iOS'],
      ['harmony', 'Harmony'],
    ].map(([kind, label]) =>
      button(label, kind === now, () => {
        // Touches `phone` alone: `?a=1#/x` becomes `?a=1&phone=ios#/x`.
        const address = new URL(location.href)
        if (kind) address.searchParams.set('phone', kind)
        else address.searchParams.delete('phone')
        // Takes the place of the current history entry, so going back doesn't lead to the former
        // phone.
        history.replaceState(history.state, '', address)
      }),
    ),
  )
}

function links(card: HTMLElement): HTMLElement {
  const link = (href: string, textContent: string) => {
    const element = Object.assign(document.createElement('a'), { href, textContent })
    // No reload follows a change of hash, so the card has to be closed here.
    element.onclick = () => (card.hidden = true)
    return element
  }
  const element = document.createElement('div')
  element.className = 'row'
  element.append(
    link('#/dev/components', word('组件与样例', 'Components')),
    link('#/examples', word('手机功能与低代码页面', 'Phone services, low-code pages')),
  )
  return element
}

/**
 * Builds everything first and swaps it in at the end; until the answer arrives the card shows what
 * it had before.
 */
async function fill(card: HTMLElement): Promise<void> {
  const { company, members, hint } = (await (
    await fetch('/site/members', { headers: { 'accept-language': chinese ? 'zh-cn' : 'en' } })
  ).json()) as { company: string; members: Person[]; hint: string }
  const title = document.createElement('b')
  title.textContent = `${company} · ${word('点一下即可登录', 'tap to sign in')}`
  const note = document.createElement('small')
  note.textContent = `${hint} ${members[0].password} · ${word('短信和邮件验证码', 'code by message or e-mail')} 246810`
  const people = members.map((person) => {
    // The label is empty because picture and text are appended below.
    const element = button('', false, () => signIn(person))
    const picture = Object.assign(document.createElement('img'), { src: person.picture, alt: '' })
    const text = document.createElement('span')
    // Empty parts are dropped, so job `Inspector`, roles `['student']` and name `abc` read
    // `Inspector · abc`.
    const known = [person.jobName, ...person.roles.map((role) => ROLES[role]), person.name].filter(Boolean)
    const job = Object.assign(document.createElement('small'), { textContent: known.join(' · ') })
    text.append(person.fullName, job)
    element.append(picture, text)
    return element
  })
  card.replaceChildren(
    title,
    note,
    ...people,
    ...(isSignedIn() ? [button(word('退出登录', 'Sign out'), false, signOut)] : []),
    languages(),
    phones(),
    links(card),
  )
}

function show(): void {
  const host = document.createElement('site-panel')
  const inside = host.attachShadow({ mode: 'open' })
  const tab = Object.assign(document.createElement('button'), {
    className: 'tab',
    textContent: word('样例账号', 'Sample people'),
    title: word('登录、语言、手机', 'Sign in, language, phone'),
  })
  const card = Object.assign(document.createElement('div'), { className: 'card', hidden: true })
  tab.onclick = () => {
    card.hidden = !card.hidden
    // Closing loads nothing. An error while filling takes the place of the card's content.
    if (!card.hidden)
      void fill(card).catch((error: unknown) => {
        card.textContent = String(error)
      })
  }
  // Has to follow the assignment of `onclick`, since click() runs the handler at once. Whoever has
  // no session sees the card open straight away.
  if (!isSignedIn()) tab.click()
  // Seen from the document, a tap inside the shadow root has the host as its target; the composed
  // path includes the host too, so taps in the card don't close it.
  document.addEventListener('pointerdown', (event) => {
    if (!event.composedPath().includes(host)) card.hidden = true
  })
  inside.append(Object.assign(document.createElement('style'), { textContent: style }), tab, card)
  document.body.append(host)
}
// show() appends to `document.body`, which may not exist yet when this module runs.
addEventListener('DOMContentLoaded', show)
