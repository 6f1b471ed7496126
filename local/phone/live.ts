/*
 * Plays the native live plug-in: it takes a seat in a room and lays its own picture, slides and
 * buttons over the page. News from the seat is drawn there and passed to the app as JSON messages
 * with a code, through the callback kept in "tell". Commands of the app go the other way, through
 * ACTIONS to the seat. There is one room at a time, held in "room" and "end"; until the seat is
 * taken "room" is undefined, and commands for it do nothing.
 */
import { clear, drawPage, drawStream, type Seat, takeSeat } from '@/pages/live/site/services/seat'
import type { RoomNews, TalkEntry } from '@/pages/live/shared/roomLine.types'
import { type Answer, kind } from './device'
import { element, layer } from './sheet'

/** The container's live plug-in: it joins the site's room by itself, draws over the page and lets the member speak from there. */
let tell: Answer = () => undefined
/**
 * JSON drops an undefined value, so send(7) gives {"code":7} with no data field.
 */
const send = (code: number, data?: unknown) => tell(JSON.stringify({ code, data }))

/** Places in the list that starts it. */
const START = { access: 0, room: 1, id: 3, name: 5, memberId: 12, enter: 15, ratio: 16 }
const say = (zh: string, en: string) => (document.documentElement.lang === 'en' ? en : zh)
const STYLE = `.live{position:absolute;left:0;right:0;height:56.25vw;background:#101820;color:#fff;pointer-events:auto}.live>div,.live video,.live img{width:100%;height:100%;object-fit:contain}
.live p{position:absolute;left:8px;bottom:4px;right:8px;margin:0;display:flex;align-items:center;gap:6px;font-size:13px}.live p span{flex:1}.live p button{min-height:34px;padding:0 10px;background:rgba(255,255,255,.25);color:#fff;font-size:14px}
.live i{position:absolute;width:64px;height:48px;top:8px;right:8px}`

/** The room may refuse, or not be reached: the plug-in keeps that to itself. */
const attempt = async (run: () => unknown) => {
  // Failures end here as a warning in the console; the app gets no message about them.
  try {
    await run()
  } catch (failure) {
    console.warn('live plug-in', failure)
  }
}

interface Room {
  seat: Seat
  showDocuments: (isOn: boolean) => void
  showCollected: (isOn: boolean) => void
}
let room: Room | undefined
/**
 * Ends whatever is there at the moment: nothing, a room still being joined, or a joined one. start
 * replaces it as it gets further.
 */
let end = () => {}

const chat = ({ id, memberId, name, text, time }: TalkEntry, me: string) =>
  kind === 'ios'
    ? {
        senderName: name,
        senderUserID: memberId,
        content: text,
        sendTime: time,
        msgId: id,
        ...(memberId === me && { sendSuc: '1' }),
      }
    : { userInfo: { name, id: memberId }, chatMsg: text, sendTime: time, msgId: id }

/** A question goes out by itself, and once more with each of its answers. */
function questions({ id, memberId, name, text, time, answers = [] }: TalkEntry, me: string): unknown[] {
  const isOwn = memberId === me
  // The undefined at the head stands for the question itself, so a question with two answers gives
  // three messages. On iOS the first has isQuestion 1 and the others 0; elsewhere the first has
  // empty answer fields.
  return [undefined, ...answers].map((answer) =>
    kind === 'ios'
      ? {
          question: {
            questionId: id,
            qContent: text,
            ownerName: name,
            rContent: answer?.text,
            resName: answer?.name,
            time: answer?.time ?? time,
            isCanceled: 0,
            isQuestion: answer ? 0 : 1,
            ...(isOwn && !answer && { sendSuc: '1' }),
          },
        }
      : {
          strQuestionId: id,
          strQuestionContent: text,
          strQuestionOwnerName: name,
          dwQuestionTime: time,
          strAnswerContent: answer?.text ?? '',
          strAnswerOwnerName: answer?.name ?? '',
          dwAnswerTime: answer?.time ?? '0',
        },
  )
}

async function start(list: unknown[]): Promise<void> {
  // A second start without a leave would otherwise put two layers over the page and keep two
  // seats.
  leave()
  const text = (name: keyof typeof START) => String(list[START[name]] ?? '')
  const me = text('memberId')
  const { root, close } = layer()
  const [picture, slides, own] = [element('div'), element('div', { hidden: true }), element('i')]
  const people = element('span')
  const button = (label: string, name: string, onclick: () => unknown) =>
    element('button', { textContent: label, ariaLabel: name, onclick: () => void attempt(onclick) })
  // The heart doesn't change by itself: it tells the app, which answers with getCollect, and that
  // fills or empties it.
  const heart = button('♡', say('原生收藏', 'Native collect'), () => send(7))
  // The bar is built before there is a seat, so the room is looked up when the button is pressed.
  const hand = button(say('举手', 'Raise hand'), say('举手', 'Raise hand'), () => room?.seat.send('applyForMic', true))
  const hangUp = button(say('挂断', 'Hang up'), say('挂断', 'Hang up'), () => {
    stopSpeaking()
    void room?.seat.send('hangUp')
  })
  // This flag also tells whether the member is speaking; hear reads it before it stops them.
  hangUp.hidden = true
  const bar = element(
    'p',
    {},
    people,
    hand,
    hangUp,
    heart,
    button('↗', say('原生分享', 'Native share'), () => send(6)),
    button('‹', say('原生返回', 'Native back'), () => send(5)),
  )
  const frame = element('div', { className: 'live' }, picture, slides, own, bar)
  // The place is a share of the page's width: 0.5 puts the frame 50vw from the top. A missing or
  // unreadable number gives 0.
  frame.style.top = `calc(${Number(list[START.ratio]) || 0} * 100vw)`
  root.append(element('style', { textContent: STYLE }), frame)
  // Media events don't bubble, so the parent hears its video only while capturing, which the last
  // argument asks for.
  picture.addEventListener(
    'loadeddata',
    (event) =>
      void (event.target as HTMLVideoElement).play().catch(() => ((event.target as HTMLVideoElement).muted = true)),
    true,
  )

  const dialog = (question: string, yes: string, run: () => unknown) => {
    const sheet = element('div', { className: 'sheet' }, element('p', { textContent: question }))
    sheet.append(
      button(yes, yes, () => {
        sheet.remove()
        run()
      }),
      button(say('以后再说', 'Not now'), say('以后再说', 'Not now'), () => sheet.remove()),
    )
    root.append(sheet)
  }
  function stopSpeaking(): void {
    room?.seat.closeDevices()
    clear(own)
    hangUp.hidden = true
    hand.hidden = false
  }
  async function speak(seat: Seat): Promise<void> {
    // Devices come first: if the member refuses the camera or microphone, the invitation isn't
    // accepted. The buttons change places only when the room has taken both messages.
    const devices = await seat.openDevices(own)
    await seat.send('answerInvitation', true)
    await seat.send('setDevices', devices)
    hangUp.hidden = false
    hand.hidden = true
  }
  // News may carry one of the two bans alone, so both are remembered. When questions are closed,
  // code 15 goes out with true; when a later message lifts the muting, code 14 says false but 15
  // still says true.
  let bans = { isAskingOpen: true, isAllMuted: false }
  function hear(news: RoomNews): void {
    // Drawn once; later news with a stream leaves the running picture alone.
    if (news.stream && !picture.firstChild) drawStream(picture, news.stream)
    if (news.page) drawPage(slides, news.page)
    if (news.people !== undefined) people.textContent = `● LIVE ${news.people}`
    for (const line of news.chat ?? []) send(3, chat(line, me))
    for (const line of news.questions ?? []) for (const message of questions(line, me)) send(4, message)
    for (const id of news.withdrawn?.ids ?? []) send(17, { msgId: id })
    if (news.withdrawn?.memberId) send(18, { id: news.withdrawn.memberId })
    // Both codes carry the same flag. The check is against undefined, because false is news as
    // well.
    for (const code of [12, 13]) if (news.isMuted !== undefined) send(code, news.isMuted)
    bans = { isAskingOpen: news.isAskingOpen ?? bans.isAskingOpen, isAllMuted: news.isAllMuted ?? bans.isAllMuted }
    if (news.isAllMuted !== undefined) send(14, news.isAllMuted)
    // Closed questions are a ban for everybody here.
    if (news.isAllMuted !== undefined || news.isAskingOpen !== undefined)
      send(15, bans.isAllMuted || !bans.isAskingOpen)
    if (news.isMicOpen !== undefined) hand.hidden = !news.isMicOpen
    if (news.announcement) send(10, news.announcement)
    // The host has taken the microphone away: the member was speaking and is missing from the new
    // list.
    if (news.speakers && !hangUp.hidden && !news.speakers.some(({ id }) => id === me)) stopSpeaking()
    if (news.isOver) send(16)
  }

  // Leaving is possible while the addresses below are still loading. This end closes the layer and
  // sets the flag, and start then stops before it takes a seat.
  let isLeft = false
  end = () => {
    isLeft = true
    close()
  }
  const get = async (name: keyof typeof START) => (await fetch(text(name))).json() as Promise<Record<string, string>>
  // Access is asked for but its answer isn't used; the room's record goes to the app with code 1,
  // and the ticket opens the seat.
  const [, record, { ticket = '' }] = await Promise.all([get('access'), get('room'), get('enter')])
  if (isLeft) return
  const seat = takeSeat(
    { room: text('id'), ticket },
    {
      news: hear,
      call(call) {
        if (call.kind === 'invited')
          dialog(say('讲师邀请您发言', 'The host invites you to speak'), say('接听', 'Speak'), () => speak(seat))
        if (call.kind === 'signIn') dialog(call.title, say('立即签到', 'I am here'), () => seat.send('signIn', call.id))
        // The same code as the native back button.
        if (call.kind === 'kickedOut') send(5)
      },
      connected: () => undefined,
    },
  )
  room = {
    seat,
    showDocuments: (isOn) => {
      // One of the two is always hidden: true shows the slides, false the picture.
      slides.hidden = !(picture.hidden = isOn)
    },
    showCollected: (isOn) => {
      heart.textContent = isOn ? '♥' : '♡'
    },
  }
  end = () => {
    seat.leave()
    clear(picture)
    close()
  }
  // Sent last, so that a command the app gives in reply already finds the room.
  send(1, record)
}
function leave(): void {
  end()
  // Emptied, so that leaving twice does no harm.
  end = () => {}
  room = undefined
}

const ACTIONS: Record<string, (list: unknown[]) => unknown> = {
  startLive: start,
  leaveLive: leave,
  // The member's own line comes back like everybody else's.
  chatLive: ([text, id]) => room?.seat.send('say', { id, text }),
  qaLive: ([text]) => room?.seat.send('ask', { id: `q${Date.now()}`, text }),
  backwardAction: ([word]) => (word === 'leave' ? leave() : undefined),
  getCollect: ([flag]) => room?.showCollected(Boolean(flag)),
  // The opposite sense of toggleDocView: hideDoc with true and toggleDocView with false both bring
  // the picture back.
  hideDoc: ([isHidden]) => room?.showDocuments(!isHidden),
  toggleDocView: ([isShown]) => room?.showDocuments(Boolean(isShown)),
}
const OTHER_NAMES: Record<string, string> = {
  openGensee: 'startLive',
  sendMessageForAll: 'chatLive',
  sendQA: 'qaLive',
  collectionAction: 'getCollect',
}

export async function liveCommand(action: string, list: unknown[], success: Answer): Promise<void> {
  // Each command's callback takes the place of the one before, and messages from the room go to
  // the latest. An unknown action still does this, but runs nothing.
  tell = success
  await attempt(() => ACTIONS[OTHER_NAMES[action] ?? action]?.(list))
}

/** A message as the plug-in would send it. */
export const liveMessage = send
