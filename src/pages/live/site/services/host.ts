/** The host's desk, as the live services have one: who is there, who wants to speak, what is asked. */
import type { Desk, HostActs } from '../liveServices.site'

const isEnglish = document.documentElement.lang === 'en'
const say = (zh: string, en: string) => (isEnglish ? en : zh)
const room = new URLSearchParams(location.search).get('room') ?? ''
const address = `desk?room=${encodeURIComponent(room)}`
const STYLE = `body{max-width:720px;margin:0 auto;padding:16px;font:16px/1.5 system-ui,sans-serif;color:#16202a}h1{font-size:20px}h2{margin:24px 0 8px;font-size:16px}
button{min-height:40px;margin:2px 4px 2px 0;padding:0 14px;border:0;border-radius:20px;background:#e4ecf2;color:inherit;font:inherit}button.end{background:#c53929;color:#fff}p{margin:6px 0}`

/**
 * Copies `fields` on as properties, not attributes, and appends the children after them. Strings
 * become text nodes, so a name or chat line with an angle bracket shows as it was typed.
 */
function make<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  fields: Partial<HTMLElementTagNameMap[K]> = {},
  ...children: (Node | string)[]
): HTMLElementTagNameMap[K] {
  const element = Object.assign(document.createElement(tag), fields)
  element.append(...children)
  return element
}
/**
 * Sends one act by its name with its arguments in order. The result shows through the desk that is
 * fetched right after, not through the response.
 */
async function act<K extends keyof HostActs>(name: K, ...list: Parameters<HostActs[K]>): Promise<void> {
  await fetch(address, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ name, list }),
  })
  await look()
}
const button = (textContent: string, onclick: () => unknown, className = '') =>
  make('button', { textContent, onclick, className })

function answer(id: string, question: string, me: string): void {
  const text = prompt(question)?.trim()
  // Cancelling and a blank answer both send nothing.
  if (text) void act('answer', id, me, text)
}
function announce(): void {
  const text = prompt(say('公告内容', 'Announcement'))
  // Only cancelling stops it: unlike an answer, an emptied field is sent, too.
  if (text !== null) void act('announce', text.trim())
}

/**
 * Builds the whole page from one state of the desk. Nothing is remembered between two drawings,
 * and each button acts on the values it was drawn with.
 */
function draw({
  name,
  me,
  status,
  isAskingOpen,
  isMicOpen,
  hasNoGifts,
  isAllMuted,
  members,
  questions,
  chat,
  signedIn,
}: Desk): void {
  // Each switch names the state it wants instead of asking for a change, so pressing the same
  // drawn button twice does no more than once. `takeGifts` gets `hasNoGifts` as it is: where gifts
  // are off, true allows them.
  const switches = [
    button(isAskingOpen ? say('关闭问答', 'Close questions') : say('开启问答', 'Open questions'), () =>
      act('openQuestions', !isAskingOpen, me),
    ),
    button(isMicOpen ? say('关闭举手', 'No raised hands') : say('开启举手', 'Allow raised hands'), () =>
      act('openMic', !isMicOpen),
    ),
    button(hasNoGifts ? say('开启礼物', 'Allow gifts') : say('关闭礼物', 'No gifts'), () =>
      act('takeGifts', hasNoGifts),
    ),
    button(isAllMuted ? say('解除全体禁言', 'Unmute all') : say('全体禁言', 'Mute all'), () =>
      act('muteAll', !isAllMuted),
    ),
    button(say('发起签到', 'Call the roll'), () =>
      act('askToSignIn', { id: String(Date.now()), seconds: 60, title: say('请签到', 'Who is here?') }),
    ),
    button(say('公告', 'Announce'), announce),
    button(say('结束直播', 'End the live'), () => confirm(say('结束直播？', 'End the live?')) && act('end'), 'end'),
  ]
  // A speaker's button ends the speaking, anybody else's invites, whether or not a hand is up.
  const people = members.map(({ id, name: member, isMuted, hasHandUp, isSpeaking }) =>
    make(
      'p',
      {},
      `${hasHandUp ? '✋ ' : ''}${isSpeaking ? '🎤 ' : ''}${member} `,
      isSpeaking
        ? button(say('请下麦', 'End speaking'), () => act('endSpeaking', id))
        : button(say('邀请上麦', 'Invite to speak'), () => act('invite', id)),
      button(isMuted ? say('解除禁言', 'Unmute') : say('禁言', 'Mute'), () => act('mute', id, !isMuted)),
      button(say('请出', 'Send away'), () => act('sendAway', id)),
    ),
  )
  const asked = questions.map(({ id, name: member, text, answers = [] }) =>
    make(
      'p',
      {},
      `${member}: ${text} `,
      ...answers.map((one) => make('p', { textContent: `↳ ${one.text}` })),
      button(say('回答', 'Answer'), () => answer(id, text, me)),
    ),
  )
  const said = chat.map(({ id, name: member, text }) =>
    make(
      'p',
      {},
      `${member}: ${text} `,
      button(say('撤回', 'Withdraw'), () => act('withdraw', id)),
    ),
  )
  // Replaces the style element as well, so it is made again each time. Only status 2 brings the
  // switches; otherwise the heading says that the live isn't on, while the lists and their buttons
  // stay.
  document.body.replaceChildren(
    make('style', { textContent: STYLE }),
    make('h1', { textContent: `${name}${status === 2 ? '' : say('（未在直播）', ' (not live)')}` }),
    make('div', {}, ...(status === 2 ? switches : [])),
    make('h2', {
      textContent: `${say('成员', 'Members')} ${members.length} · ${say('已签到', 'signed in')} ${signedIn}`,
    }),
    ...people,
    make('h2', { textContent: say('提问', 'Questions') }),
    ...asked,
    make('h2', { textContent: say('聊天', 'Chat') }),
    ...said,
  )
}
/**
 * The answer last drawn, kept as raw text so that comparing needs no look into the fields.
 */
let shown = ''
async function look(): Promise<void> {
  const text = await (await fetch(address)).text()
  // Buttons stay under the finger while nothing changes.
  if (text !== shown) draw(JSON.parse((shown = text)) as Desk)
}
void look()
// Brings what others do, such as a raised hand, within about two seconds; the host's own acts
// don't wait for it.
setInterval(() => void look(), 2000)
