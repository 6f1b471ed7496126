/*
 * Plays the voice assistant's service for the local site: its settings, a turn of dialogue, and
 * speech. `answer` sorts a question by the words in it into small talk, a function call, a choice
 * of options or a failure, in the form that `readReply` takes apart. The skills mark `CHAT` as
 * "built", which is why its answers are spoken, while those of `STUDY` are read by the type of
 * their action.
 */
import type { DialogueReply, DialogueTurn } from '../voice/dialogue.api'
import { reply, say, type SiteAnswers } from '~/local/site/types'

const CHAT = 'chat'
const STUDY = 'study'
type Response = DialogueReply['result']['response_list'][number]

/**
 * `custom_reply` is JSON within the JSON, as `readReply` parses it a second time. Without a word
 * there are no slots.
 */
const does = (func: string, word = ''): Response => ({
  origin: STUDY,
  schema: { intent: 'RESOURCE', slots: word ? [{ name: 'user_resource_item', normalized_word: word }] : [] },
  action_list: [{ type: 'event', custom_reply: JSON.stringify({ func }) }],
})
const says = (text: string): Response => ({ origin: CHAT, schema: {}, action_list: [{ type: 'satisfy', say: text }] })

/** What is asked for, by words in it; what is left of the question is what is looked for. */
const KINDS: [func: string, words: RegExp][] = [
  ['13', /收藏|collection/i],
  ['14', /任务|\btasks?\b/i],
  ['5', /考试|exams?/i],
  ['3', /培训班|class(es)?/i],
  ['4', /知识|documents?/i],
  ['1', /课程|courses?/i],
]
/**
 * Longer words stand before their beginnings: with 学 ahead of 学习, a stray 习 would be left over.
 */
const FILLING =
  /我想|我要|学习|学|找|有哪些|打开|关于|的|一下|[，。？！]|\b(find|which|are|there|on|about|i|want|to|learn|open|my|the|a)\b|[.?!]/gi

/**
 * Small talk goes first, then the kinds. "安全" names no kind, so it comes back as options such as
 * "安全 考试"; asked in turn, that one gives function 5 with the word 安全. A question made of filling
 * words alone is a failure.
 */
function answer({ request: { query } }: DialogueTurn): Response {
  if (/你好|你是谁|hello|who are you/i.test(query))
    return says(
      say(
        '您好，我是学习助手，想学什么可以告诉我。',
        'Hello, I am your study assistant. Tell me what you would like to learn.',
      ),
    )
  // The first match wins, so 收藏的课程 opens the collection and doesn't search courses. The patterns
  // carry no g flag, which would make `test` remember its place between questions.
  const kind = KINDS.find(([, words]) => words.test(query))
  if (kind) return does(kind[0], query.replace(kind[1], '').replace(FILLING, '').trim())
  const word = query.replace(FILLING, '').trim()
  if (!word) return { origin: STUDY, schema: {}, action_list: [{ type: 'failure' }] }
  return {
    origin: STUDY,
    schema: {},
    action_list: [
      {
        type: 'clarify',
        refine_detail: {
          option_list: [say('课程', 'courses'), say('考试', 'exams'), say('知识', 'documents')].map((option) => ({
            option: `${word} ${option}`,
          })),
        },
      },
    ],
  }
}

/** Half a second of a quiet tone, 8 kHz, 8 bits. */
function tone(): Buffer {
  const size = 4000
  const head = Buffer.alloc(44)
  head.write('RIFF', 0)
  // Counts all that follows the first 8 bytes: 36 of the header and the samples, 4036 here.
  head.writeUInt32LE(36 + size, 4)
  head.write('WAVEfmt ', 8)
  head.writeUInt32LE(16, 16)
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(8000, 24)
  // Bytes per second: 8000 samples of one channel and one byte each.
  head.writeUInt32LE(8000, 28)
  head.writeUInt16LE(1, 32)
  head.writeUInt16LE(8, 34)
  head.write('data', 36)
  head.writeUInt32LE(size, 40)
  // Samples of 8 bits are unsigned with silence at 128, so the tone moves between 116 and 140.
  return Buffer.concat([
    head,
    Buffer.from(Array.from({ length: size }, (_, n) => 128 + Math.round(12 * Math.sin(n / 3)))),
  ])
}

export default {
  'GET api/v1/system/voice-assistant/config': () => ({ serviceId: 'S1', version: '3.0', botId: STUDY }),
  'GET api/v1/system/voice-assistant/skills': () => ({ [CHAT]: 'built', [STUDY]: 'own' }),
  'POST api/v1/system/voice-assistant/turn': ({ body }) => ({
    result: { session_id: `${(body as DialogueTurn).log_id}`, response_list: [answer(body as DialogueTurn)] },
  }),
  'GET api/v1/system/voice-assistant/token': () => ({ token: `speech-${Date.now()}` }),
  'GET api/v1/system/voice-assistant/speech': ({ query }) =>
    query.tok ? reply(tone(), { 'content-type': 'audio/wav' }) : { err_no: 502 },
} satisfies SiteAnswers
