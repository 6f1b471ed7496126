/*
 * Reads the plug-in's chat and questions into the entries that the page shows. The form is told by
 * the fields, not by the phone: `content` marks chat from iOS, `question` a question from there.
 * Both readers get the page's id from `lines.nameOf`, which also settles an own line that waits
 * for its echo. Chat is read line by line, while questions are remembered between messages,
 * because answers arrive later.
 */
import type { RoomNews, TalkEntry } from '../../shared/roomLine.types'
import type { makeOwnLines } from './ownLines'

/** The container's live plug-in writes chat and questions in another way on each phone. */
export interface AndroidChat {
  userInfo: { name: string; id: string }
  chatMsg: string
  sendTime: number | string
  msgId: string
}
export interface IosChat {
  senderName: string
  senderUserID: string
  content: string
  sendTime: number | string
  msgId: string
  sendSuc?: string
}
export interface AndroidQuestion {
  strQuestionId: string
  strQuestionContent: string
  strQuestionOwnerName: string
  dwQuestionTime: number | string
  strAnswerContent?: string
  strAnswerOwnerName?: string
  /** "0" or empty while nobody has answered. */
  dwAnswerTime?: number | string
}
export interface IosQuestion {
  question: {
    questionId: string
    qContent: string
    ownerName: string
    rContent?: string
    resName?: string
    /**
     * In a message with an answer this is read as the answer's time.
     */
    time: number | string
    isCanceled: number | string
    /** 0: an answer. */ isQuestion: number | string
    sendSuc?: string
  }
}

/** `uid`: the member's id at the live service. */
export interface Me {
  id: string
  uid: string
  name: string
}
type OwnLines = ReturnType<typeof makeOwnLines>

export function readChat(data: AndroidChat | IosChat, me: Me, lines: OwnLines): TalkEntry {
  const isIos = 'content' in data
  const [text, name, sender] = isIos
    ? [data.content, data.senderName, data.senderUserID]
    : [data.chatMsg, data.userInfo.name, data.userInfo.id]
  const isOwn = (isIos && data.sendSuc === '1') || sender === me.id || sender === me.uid
  // Text counts for the match only when the line is the member's own; otherwise somebody else's
  // "ok" would settle a waiting "ok".
  const id = lines.nameOf(data.msgId, text, isOwn)
  // Ids of lines begin with who wrote them.
  return { id, memberId: isOwn || id.startsWith(`${me.id}-`) ? me.id : sender, name, text, time: Number(data.sendTime) }
}

/** Questions by id: an answer comes as a message of its own and belongs to its question. */
export function makeQuestions(me: Me, lines: OwnLines) {
  // The keys are the page's ids, as `nameOf` gives them, so an own question keeps one entry under
  // whatever id the plug-in tells it.
  const entries = new Map<string, TalkEntry>()
  return (data: AndroidQuestion | IosQuestion): RoomNews => {
    const told =
      'question' in data
        ? {
            id: data.question.questionId,
            text: data.question.qContent,
            name: data.question.ownerName,
            time: data.question.time,
            isGone: Number(data.question.isCanceled) === 1,
            answer:
              Number(data.question.isQuestion) === 0
                ? {
                    name: data.question.resName ?? '',
                    text: data.question.rContent ?? '',
                    time: Number(data.question.time),
                  }
                : undefined,
          }
        : {
            id: data.strQuestionId,
            text: data.strQuestionContent,
            name: data.strQuestionOwnerName,
            time: data.dwQuestionTime,
            isGone: false,
            answer: Number(data.dwAnswerTime)
              ? {
                  name: data.strAnswerOwnerName ?? '',
                  text: data.strAnswerContent ?? '',
                  time: Number(data.dwAnswerTime),
                }
              : undefined,
          }
    // Neither form brings an id of the asker, so the name decides, and for others it also serves
    // as `memberId`.
    const isOwn = told.name === me.name
    const id = lines.nameOf(told.id, told.text, isOwn)
    if (told.isGone) {
      // Forgotten along with its answers: if the same id is told again, it starts anew.
      entries.delete(id)
      return { withdrawn: { ids: [id] } }
    }
    const known = entries.get(id)
    const answers = known?.answers ?? []
    // An answer with the same name, text and time as a known one is a repetition and isn't added.
    // A message without an answer leaves the known ones in place.
    const isNew =
      told.answer &&
      !answers.some(
        ({ name, text, time }) =>
          name === told.answer!.name && text === told.answer!.text && time === told.answer!.time,
      )
    // The first time told for a question stays. Asked at 5 and answered at 9, it keeps 5 and the
    // answer has 9, even where the message has one time for both.
    const entry: TalkEntry = {
      id,
      memberId: isOwn ? me.id : told.name,
      name: told.name,
      text: told.text,
      time: known?.time ?? Number(told.time),
      answers: isNew ? [...answers, told.answer!] : answers,
    }
    // The new entry replaces the old one and goes out whole, with the answers gathered so far;
    // entries already handed out are not changed.
    entries.set(id, entry)
    return { questions: [entry] }
  }
}
