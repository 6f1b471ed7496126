/*
 * Answers requests about files: uploads in several forms, downloads, previews, video playlists
 * with their segments, and short links. Uploads enter the store through `takeUpload` or
 * `takePicture`, and later requests find the records through `fileOf` and `filesOf`. Stored
 * content leaves through `bytes`, which sets its type and confines documents. Play tokens and
 * short links are kept in the call's state, so that one request can make them and another use
 * them. Handlers in `open` may run without a member, which is why `playlist` looks for one itself.
 */
import { randomUUID } from 'node:crypto'
import { readSegment, type StoredFile } from '../media'
import { encipher } from '../sessions'
import { fileOf, filesOf, storeOf, takePicture, takeUpload } from '../store'
import { type GuestCall, open, refuse, reply, type SiteAnswers } from '../types'

/** Pages and drawings that members upload may hold scripts: wherever they are opened, they have no part in the app's sign-in. */
const guarded = ({ contentType }: StoredFile) => ({
  'x-content-type-options': 'nosniff',
  ...(/html|xml/.test(contentType) && { 'content-security-policy': 'sandbox allow-scripts allow-forms allow-modals' }),
})
/**
 * The sandbox in `guarded` leaves out `allow-same-origin`, so a document gets an origin of its own
 * and can't reach the app's storage. The test for xml also catches SVG pictures. The caller's
 * headers come last and would replace the others.
 */
const bytes = (call: GuestCall, file: StoredFile, headers: Record<string, string> = {}) =>
  reply(storeOf(call).bytesOf(file), {
    'content-type': file.contentType,
    'access-control-allow-origin': '*',
    ...guarded(file),
    ...headers,
  })
/**
 * Some routes carry the id in the path and others in the query. The name is percent-encoded
 * because a header can't hold letters such as Chinese ones as they are.
 */
const download = (call: GuestCall) => {
  const file = fileOf(call, call.params.id ?? call.query.id)
  return bytes(call, file, {
    'content-disposition': `attachment; filename*=UTF-8''${encodeURIComponent(file.filename)}`,
  })
}
const preview = (call: GuestCall) => ({ ...fileOf(call, call.query.id), cloudConfigId: 'default' })
const inPage = (call: GuestCall) => bytes(call, fileOf(call, call.params.id))

/**
 * Maps a token to the id of the one file that it plays.
 */
const playTokens = (call: GuestCall) => call.state('playTokens', () => new Map<string, string>())

/** For members and holders of a play token; `seconds` cuts it for visitors who may only look in. */
function playlist(call: GuestCall, seconds = Infinity) {
  const { attachmentId, access_token: token = '' } = call.query
  const { contentType, id } = fileOf(call, attachmentId)
  // A playlist that is cut short needs no token. Otherwise a visitor's token has to belong to this
  // very file: an unknown one gives undefined, which equals no id.
  if (seconds === Infinity && !call.member && playTokens(call).get(token) !== id)
    refuse(401, 'no token to play this', 401)
  if (!contentType.startsWith('video/')) refuse(10004, 'not a video')
  const lines = readSegment('index.m3u8').toString().split('\n')
  // The count expects 4 lines of head, 2 for a segment and 2 at the end. A limit of 36 seconds
  // gives ceil(36 / 12) = 3 segments, so 10 lines stay; without a limit `Math.min` takes all
  // segments. The end tag is cut off in either case and put back below, where bare names such as
  // `07.ts` also become full addresses of the segment route.
  const shown = lines.slice(0, 4 + 2 * Math.min((lines.length - 6) / 2, Math.ceil(seconds / 12)))
  const text = [...shown, '#EXT-X-ENDLIST', '']
    .join('\n')
    .replace(/^\d+\.ts$/gm, (name) => `${call.root}/api/v1/file-agent/file/segment/${name}`)
  return reply(text, { 'content-type': 'application/vnd.apple.mpegurl' })
}
const whole = open((call) => playlist(call))
const lookIn = (call: GuestCall) => playlist(call, 36)

/** The path goes out enciphered unless the form asks otherwise; `pathJoin` adds where the file is stored. */
function upload(call: GuestCall) {
  const file = takeUpload(call)
  // A form without a file gets an empty list, not an error.
  if (!file) return []
  const path =
    String(call.body.pathJoin) === '1'
      ? `${file.path}?configId=${file.configId}&source=${file.source}&isAuth=${file.isAuth}`
      : file.path
  return [{ ...file, path: String(call.body.encrypt) === '0' ? path : encipher(path) }]
}
/** Pictures may also come as text. */
const uploadPicture = (call: GuestCall) =>
  call.body?.file?.bytes ? uploadClassic(call) : [takePicture(call, call.body?.image ?? call.body?.file)]
/**
 * `flatMap` drops a missing file, so the answer is an empty list and not a list with undefined in
 * it.
 */
const uploadClassic = (call: GuestCall) => [takeUpload(call)].flatMap((file) => file ?? [])

/**
 * Lets a page ask whether a file with this key is already stored: a known key gives the file's
 * record, an unknown one just comes back. The key is taken from the path, then the body, then the
 * query.
 */
function checkKey(call: GuestCall) {
  const fileKey = String(call.params.key ?? call.body?.fileKey ?? call.query.fileKey ?? '')
  const id = storeOf(call).keys.get(fileKey)
  return id ? fileOf(call, id) : { fileKey }
}
/**
 * `convertList` holds the files that `translateId` points to, in the same form as the source.
 */
const details = (call: GuestCall) =>
  filesOf(call, call.query.ids).map((file) => ({
    attachmentDetail: {
      source: { ...file, businessId: file.id },
      convertList: filesOf(call, file.translateId).map((made) => ({ ...made, businessId: made.id })),
    },
  }))
const cropped = (call: GuestCall) => {
  const { id, path } = takePicture(call, call.body?.image)
  return { path, imgId: id, id }
}
const byIds = (call: GuestCall) => filesOf(call, call.body?.ids ?? call.query.ids)
/** It plays this file and signs nobody in. */
function playToken(call: GuestCall) {
  const token = `play-${randomUUID()}`
  // The id is taken from the record found, the same value that `playlist` compares with later.
  playTokens(call).set(token, fileOf(call, call.query.attachmentId).id)
  return token
}
/** The cloud store's service says besides that the file may be streamed. */
const cloudPlayToken = (call: GuestCall) => ({ result: true, token: playToken(call) })
/** Where the files of low-code records lie: this company's, those that come with the product, the platform's. */
function companyConfig({ settings, company, root }: GuestCall) {
  const store = { storageType: 4, purposeType: 1, viewUrl: `${root}/files/`, cdnViewUrl: `${root}/files/` }
  const current = { companyId: company.id, configs: { default: store } }
  // The settings are spread first, so the three parts named here replace any that the settings
  // bring.
  return { ...(settings.cloudFileConfig as object), current, standard: { configs: {} }, saas: { configs: {} } }
}

/** Addresses that the low-code pages have in a second form. */
const lowCode = {
  'POST gwapi/v1/paas-mgr/file-cloud/check-file-key': checkKey,
  'POST gwapi/v1/paas-mgr/file-cloud/upload': uploadClassic,
  'POST gwapi/v1/paas-mgr/file-cloud/upload-icon': uploadClassic,
  'POST gwapi/v1/paas-mgr/file-cloud/upload-page-comp': uploadClassic,
  'POST gwapi/v1/human/integrate/sharding-file/upload-parse-file': uploadClassic,
  'GET gwapi/v1/human/integrate/sharding-file/get-upload-files': checkKey,
  'GET gwapi/v1/paas-mgr/file-cloud/preview': details,
  'GET gwapi/v1/paas-mgr/file-cloud/download/:id': download,
} satisfies SiteAnswers

/**
 * Many addresses lead to the same few handlers, so a change in one handler reaches all of its
 * routes. The segment route takes just two digits and `.ts`, which keeps every other name away
 * from `readSegment`.
 */
export default {
  ...lowCode,
  // Behind `viewUrl`, and by id for viewers that can't send headers.
  'GET files/*': open((call) => {
    // `rest` arrives decoded and with its slashes, so it can be compared with the stored path
    // directly. Caches may keep the answer for 86400 seconds, a day, which relies on a path
    // keeping its content.
    const file = [...storeOf(call).records.values()].find(({ path }) => path === call.params.rest)
    return file ? bytes(call, file, { 'cache-control': 'public, max-age=86400' }) : refuse(404, 'no such file', 404)
  }),
  'GET api/v1/human/file/preview/:id': inPage,
  'GET api/v1/human/file/preview-with-no-auth/:id': open(inPage),

  'GET api/v1/course-study/file/safe': (call) => fileOf(call, call.query.id),
  'GET api/v1/course-study/file/safe/:id': open((call) => fileOf(call, call.params.id)),
  'GET api/v1/course-study/front/guest/file/safe/:id': open((call) => fileOf(call, call.params.id)),
  'GET api/v1/human/file/find-by-ids': open(byIds),
  'POST api/v1/human/file/find-by-ids': open(byIds),
  'GET api/v1/human/file/down-encode': download,
  'GET api/v1/human/file/down-encode/:id': download,

  'GET api/v1/file-agent/file/preview': preview,
  'GET api/v1/file-agent/file/preview-guest': open(preview),
  'GET api/v1/system/file-cloud/preview-with-no-auth': open(preview),
  'GET api/v1/system/file-cloud/attachment/:id': (call) => fileOf(call, call.params.id),
  'GET api/v1/system/paas/file-cloud/preview': details,
  'GET api/v1/system/file-cloud/download/:id': download,
  'GET api/v1/tools-center/file-cloud/download/:id': download,
  'GET api/v1/system/paas/file-cloud/get-company-config': open(companyConfig),

  'GET api/v1/system/file-cloud/m3u8-token': open(cloudPlayToken),
  'GET api/v1/course-study/file/m3u8-token': open(playToken),
  'GET api/v1/course-study/file-cloud/m3u8-token': open(playToken),
  'GET api/v1/file-agent/file/guest/index.m3u8': open((call) => playlist(call, 200)),
  'GET api/v1/file-agent/file/cloud/course/index.m3u8': whole,
  'GET api/v1/file-agent/file/cloud/index.m3u8': whole,
  'GET api/v1/file-agent/file/preview-limit/index.m3u8': lookIn,
  'GET api/v1/file-agent/file/guest/preview-limit/index.m3u8': open(lookIn),
  'GET api/v1/file-agent/file/segment/:name': open(({ params }) =>
    /^\d\d\.ts$/.test(params.name)
      ? reply(readSegment(params.name), { 'content-type': 'video/mp2t' })
      : refuse(404, 'no such segment', 404),
  ),

  'POST api/v1/tools-center/file-cloud/upload': upload,
  'POST api/v1/human/file/upload-file': uploadClassic,
  'POST api/v1/human/file/upload-video': uploadClassic,
  'POST api/v1/human/file/upload-cut': uploadClassic,
  'POST api/v1/human/file/upload-transform': uploadClassic,
  'POST api/v1/human/file/upload-base64': uploadPicture,
  'GET api/v1/human/file/upload-transform': checkKey,
  'POST api/v1/human/file/upload-parse-file': uploadClassic,
  'POST api/v1/human/sharding-file/upload-parse-file': uploadClassic,
  'GET api/v1/human/sharding-file/get-upload-files': checkKey,
  'POST api/v1/system/file-cloud/check-file-key': checkKey,
  'GET api/v1/system/file-cloud/check-file-key/:key': checkKey,
  'POST api/v1/system/file-cloud/upload-base64': cropped,
  'POST api/v1/system/file-cloud/upload/cropper': cropped,
  'POST api/v1/system/file/cropper-upload': cropped,
  'POST api/v1/tools-center/file/cloud/cropper-upload': cropped,

  // Short links for QR codes.
  'GET api/v1/cloud-file/short/generate': open(({ query, root, state }) => {
    const links = state('shortLinks', () => [] as string[])
    // `push` returns the new length, so the first link gets code 0, its index in the list.
    return { shortUrl: `${root}/short/${links.push(query.longUrl) - 1}` }
  }),
  'GET api/v1/cloud-file/short/get-long-url/:code': open(({ params, state }) => ({
    longUrl: state('shortLinks', () => [] as string[])[Number(params.code)] ?? refuse(404, 'no such link', 404),
  })),
} satisfies SiteAnswers
