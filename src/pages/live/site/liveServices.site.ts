/*
 * Plays the live services themselves: it hands out their scripts, gives tickets to enter a room,
 * and runs the host's desk. The scripts are bundled when first asked for and kept from then on.
 * The desk is a page that asks for the state of a room again and again and posts acts, which
 * `hostOf` carries out on the shared room. Entering at the vhall service depends on signed fields.
 */
import { createHash } from 'node:crypto'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { encipher, makeToken } from '~/local/site/sessions'
import { open, refuse, reply, say, type SiteAnswer, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { SignedOptions } from '../room/services/vhallSdk.types'
import { aboutOf, type BookedRoom, hostOf, isHostOf, makeLiveBook, makePortraits } from './liveBook'
import { uidOf } from './services/uids'

/**
 * Four levels up from this folder, which is where src lies.
 */
const root = join(import.meta.dirname, '../../../..')
/**
 * Holds the promise and not the text, so two requests at the same time share one build.
 */
const scripts = new Map<string, Promise<string>>()

/** Classic scripts, as the live services hand them out. Vite is fetched on demand: tests that only read the answers do without. */
async function bundle(name: string): Promise<string> {
  const { build } = createRequire(import.meta.url)('vite') as typeof import('vite')
  // With `write: false` nothing lands on disk and the code comes back in the result. The project's
  // own Vite config is left out, which is why the alias is repeated here.
  const output = await build({
    root,
    configFile: false,
    logLevel: 'warn',
    resolve: { alias: { '@': join(root, 'src') } },
    build: {
      write: false,
      copyPublicDir: false,
      minify: false,
      target: ['chrome87', 'safari14'],
      lib: { entry: join(root, 'src/pages/live/site/services', name), formats: ['iife'], name: 'liveService' },
    },
  })
  // Vite returns one result or a list of them, hence the flattening. The first output is taken,
  // and anything but a chunk gives an empty script.
  const [chunk] = [output].flat().flatMap((result) => ('output' in result ? result.output : []))
  return chunk?.type === 'chunk' ? chunk.code : ''
}
const script = (name: string): SiteAnswer =>
  open(async () => {
    if (!scripts.has(name)) scripts.set(name, bundle(name))
    return reply(await scripts.get(name)!, { 'content-type': 'text/javascript; charset=utf-8' })
  })

/** The company's account at the second service. */
const account = { appKey: 'starriver-app', secretKey: 'starriver-live-secret' }
/**
 * The order of `names` is part of the signature, so it must be the one the signing side used.
 * Names and values are joined without separators and missing fields are skipped: account "u1" and
 * roomid "7" give "accountu1roomid7". The secret key goes before and after that text.
 */
function isSigned(fields: Record<string, unknown>, names: string[]): boolean {
  const text = names
    .filter((name) => fields[name] !== undefined)
    .map((name) => `${name}${String(fields[name])}`)
    .join('')
  return (
    fields.app_key === account.appKey &&
    fields.sign ===
      createHash('sha256')
        .update(account.secretKey + text + account.secretKey)
        .digest('hex')
  )
}
const ticketFor = (member: SiteCall['member']) => makeToken(member, 6 * 3600).access_token

/**
 * For every route of the desk: an unknown room is refused before the question whether the member
 * may host it.
 */
function roomOf(call: SiteCall): BookedRoom {
  const room =
    call.state('live rooms', makeLiveBook).get(call.query.room ?? '') ??
    refuse(404, say('该直播不存在', 'There is no such live'))
  if (!isHostOf(room, call.member)) refuse(403, say('只有讲师可以主持直播', 'Only its lecturer can host a live'), 403)
  return room
}
function lookAt(call: SiteCall) {
  const room = roomOf(call)
  // The desk looks every two seconds; a busy machine takes longer.
  room.hostedUntil = Date.now() + 20_000
  // Reading the desk also writes: the line above moves the end of the host's presence to 20
  // seconds from now. Once the desk stops asking, that time runs out and the room counts as one
  // without a host.
  const { chat, questions, isAskingOpen, isMicOpen, isAllMuted, hasNoGifts = false, status, signedIn } = room
  // One row for each member, however many sockets they have. An id that isn't among the company's
  // members gives an empty list, which `flatMap` drops.
  const members = [...new Set(room.here.values())].flatMap((id) => {
    const member = call.company.members.find((one) => one.id === id)
    return member
      ? [
          {
            id,
            name: member.fullName,
            isMuted: room.muted.has(id),
            hasHandUp: room.handsUp.has(id),
            isSpeaking: room.speakers.some((one) => one.id === id),
          },
        ]
      : []
  })
  return {
    name: aboutOf(call.company, room).name,
    me: call.member.fullName,
    status,
    isAskingOpen,
    isMicOpen,
    hasNoGifts,
    isAllMuted,
    members,
    questions,
    chat: chat.slice(-30),
    signedIn: signedIn.size,
  }
}
/**
 * Taken from the answer itself, so code that uses the type follows when a field changes.
 */
export type Desk = ReturnType<typeof lookAt>
export type HostActs = ReturnType<typeof hostOf>

export default {
  'GET live-services/gensee.js': script('gensee.ts'),
  'GET live-services/vhall.js': script('vhall.ts'),
  'GET live-services/host.js': script('host.ts'),
  // The host's desk belongs to the live service; /live-services/host?room=… opens it for whoever lectures.
  'GET live-services/host': (call) => {
    // Called for its refusals alone; the page finds the room by itself from its address.
    roomOf(call)
    return reply(
      `<!doctype html><html lang="${call.language === 'en' ? 'en' : 'zh-CN'}"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>LIVE</title><body><script src="host.js"></script></body></html>`,
      { 'content-type': 'text/html; charset=utf-8' },
    )
  },
  'GET live-services/desk': lookAt,
  'POST live-services/desk': (call) => {
    const acts = hostOf(call.emit, roomOf(call))
    // `list` holds the arguments in order: the name "mute" with ["m1", true] calls mute("m1",
    // true).
    const { name, list } = call.body as { name: keyof HostActs; list: never[] }
    // Looks at the object's own keys, so an inherited name such as "toString" is refused too.
    if (!Object.hasOwn(acts, name)) refuse(400, `the host can't ${name}`, 400)
    ;(acts[name] as (...list: never[]) => void)(...list)
  },

  'GET api/v1/course-study/gensee/front/enter': ({ member, query, state }) => {
    // Checked before a ticket is made, so a member who was sent away can't come back by entering
    // anew.
    if (
      state('live rooms', makeLiveBook)
        .get(query.id ?? '')
        ?.banned?.has(member.id)
    )
      refuse(30503, say('您已被请出直播间', 'The host has removed you from this live'))
    return { ticket: ticketFor(member), uid: uidOf(member.id) }
  },
  'GET api/v1/course-study/gensee/front/access': () => ({ isOpen: 1 }),
  'POST api/v1/course-study/gensee/front/mobile': () => undefined,
  'GET api/v1/mix-biz/new/front/vhall-key': () => ({
    vhallAppKey: encipher(account.appKey),
    vhallSecretKey: encipher(account.secretKey),
  }),
  'POST live-services/vhall/enter': open(({ body, company, state }) => {
    // The member is the one named in the signed `account` field, not one taken from a session.
    // Trouble comes back as a `type` in an ordinary answer, not through `refuse`.
    const options = body as SignedOptions
    const member = company.members.find(({ id }) => id === options.account)
    const room = state('live rooms', makeLiveBook).get(options.roomid)
    if (!member || !room || !isSigned(body, ['account', 'app_key', 'email', 'roomid', 'signedat', 'username']))
      return { type: 20005, message: say('签名错误', 'Wrong signature') }
    // A ban gets a `type` of its own, so the page can tell it from a wrong signature.
    return room.banned?.has(member.id) ? { type: 10007 } : { ticket: ticketFor(member), room: room.id }
  }),
  'POST live-services/vhall/v3/users/open-user/edit': open(({ body, state }) => {
    if (!isSigned(body, ['app_key', 'head', 'nick_name', 'sign_type', 'signed_at', 'third_user_id']))
      refuse(20005, 'wrong signature')
    // Kept by the member's id at the service, so a later edit replaces the picture; without `head`
    // it becomes empty text.
    state('live portraits', makePortraits).set(String(body.third_user_id), String(body.head ?? ''))
    return { code: 200 }
  }),
} satisfies SiteAnswers
