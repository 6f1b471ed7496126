import { type Answer, kind } from './device'
import { element, layer } from './sheet'

/** A small live room: a picture over the page, with the room's record from the address that the app names. */
let room: { close: () => void } | undefined
let tell: Answer = () => undefined
const send = (code: number, data?: unknown) => tell(JSON.stringify({ code, data }))

const ROOM_ADDRESS = 1
const NAME = 5
const RATIO = 16

async function start(list: unknown[]): Promise<void> {
  const { root, close } = layer()
  room = { close }
  const button = (label: string, code: number) => element('button', { textContent: label, onclick: () => send(code) })
  const frame = element('div', { className: 'live' }, element('p', { textContent: `LIVE · ${String(list[NAME] ?? '')}` }), button('back', 5), button('share', 6), button('collect', 7))
  frame.style.cssText = `position:absolute;inset:calc(${Number(list[RATIO]) || 0} * 100vw) 0 auto;height:56vw;background:#123;color:#fff;pointer-events:auto`
  root.append(frame)
  const response = await fetch(String(list[ROOM_ADDRESS]))
  send(1, await response.json())
}

let count = 0
const member = { name: '', id: 'me' }
const now = () => Math.floor(Date.now() / 1000)
const chat = (text: unknown, msgId: unknown) => (kind === 'ios' ? { senderName: member.name, senderUserID: member.id, content: text, sendTime: now(), msgId, sendSuc: '1' } : { userInfo: member, chatMsg: text, sendTime: now(), msgId })
const question = (text: unknown) => {
  const id = `q${++count}`
  return kind === 'ios'
    ? { question: { questionId: id, qContent: text, ownerName: member.name, time: now(), isCanceled: 0, isQuestion: 1, sendSuc: '1' } }
    : { strQuestionId: id, strQuestionContent: text, strQuestionOwnerName: member.name, dwQuestionTime: now(), strAnswerContent: '', strAnswerOwnerName: '', dwAnswerTime: '0' }
}
const leave = () => {
  room?.close()
  room = undefined
}

const ACTIONS: Record<string, (list: unknown[]) => unknown> = {
  startLive(list) {
    member.name = String(list[NAME] ?? '')
    return start(list)
  },
  leaveLive: leave,
  chatLive: ([text, id]) => send(3, chat(text, id)),
  qaLive: ([text]) => send(4, question(text)),
  backwardAction: ([word]) => (word === 'leave' ? leave() : undefined),
}
const OTHER_NAMES: Record<string, string> = { openGensee: 'startLive', vod: 'startLive', sendMessageForAll: 'chatLive', sendQA: 'qaLive' }

export async function liveCommand(action: string, list: unknown[], success: Answer): Promise<void> {
  tell = success
  await ACTIONS[OTHER_NAMES[action] ?? action]?.(list)
}

/** A message of somebody else, or of the room's host, as the plug-in would send it. */
export const liveMessage = send
