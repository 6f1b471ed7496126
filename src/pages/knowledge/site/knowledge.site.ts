/*
 * Answers the knowledge requests from a library of entries and categories: the exported table
 * pairs a method and path with the handler that serves it. Handlers find their entry through the
 * call, change it in place and send it back shaped by recordOf. Changes to an upload pass through
 * own, which checks the uploader, and what a form sends passes through formOf. The checks count on
 * refuse not returning, as the lines behind them go straight on.
 */
import { ownRating } from '@/components/social/ScoreStar/site/score.site'
import { bookPoints } from '~/local/site/points'
import { fileOf } from '~/local/site/store'
import { type GuestCall, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { averageOf, type Entry, entryOf, libraryOf, recordOf } from './library'

const KIND_OF: Record<string, number> = {
  mp4: 0,
  mp3: 1,
  doc: 2,
  docx: 2,
  pdf: 3,
  xls: 4,
  xlsx: 4,
  ppt: 5,
  pptx: 5,
  epub: 6,
  txt: 7,
  zip: 9,
}
const PICTURE = 10
const OTHER = 8

/**
 * What each orderType sorts by. The list sorts from high to low, so 0 puts the newest first; an
 * unknown orderType falls back to it.
 */
const ORDERS: Record<string, (entry: Entry) => number> = {
  0: ({ createTime }) => createTime,
  1: ({ browseCount = 0 }) => browseCount,
  2: averageOf,
}
function list(call: GuestCall) {
  const library = libraryOf(call)
  const { categoryId, type, orderType = '0' } = call.query
  // A category's path holds its own id and all those above it, so filtering by an upper category
  // also finds entries further down. The comma in the search keeps an id from matching a longer
  // one that begins with it.
  const paths = new Map(library.categories.map(({ id, path }) => [id, path]))
  const read = ORDERS[orderType] ?? ORDERS[0]!
  const found = library.entries
    .filter(
      (entry) =>
        entry.auditStatus === 1 &&
        (!categoryId || paths.get(entry.categoryId)?.includes(`${categoryId},`)) &&
        (!type || String(entry.type) === type),
    )
    .sort((one, other) => read(other) - read(one))
  // Paging comes after filtering and sorting, so pages follow the chosen order, and only the
  // entries of one page are turned into records.
  const { items, recordCount } = page(found, call.query)
  return { items: items.map((entry) => recordOf(library, entry)), recordCount }
}

function open(call: SiteCall) {
  const entry = entryOf(call, call.params.id)
  // An entry that isn't approved opens for its uploader alone.
  if (entry.auditStatus !== 1 && entry.uploadMemberId !== call.member.id)
    refuse(30118, say('该内容尚未通过审核', 'This has not been approved yet'))
  // Whoever reads it for editing says no type: that is no look.
  if (call.query.type) entry.browseCount = (entry.browseCount ?? 0) + 1
  return recordOf(libraryOf(call), entry)
}
/** Of this member alone: nobody reads, changes or deletes another one's upload. */
function own(call: SiteCall): Entry {
  const entry = entryOf(call, call.params.id)
  return entry.uploadMemberId === call.member.id ? entry : refuse(403, 'not yours', 403)
}

/** What the form holds; the file says of which kind it is. */
function formOf(call: SiteCall) {
  const { name, categoryId, topicIds, description, shareScope, integral, resourceId, cover } = call.body
  if (!String(name ?? '').trim()) refuse(10001, say('请填写名称', 'Give it a name'))
  // The content type decides first, so an image is a PICTURE whatever its extension. Otherwise the
  // extension is looked up in lower case: "PDF" gives 3, an unknown one gives OTHER.
  const { extention, contentType } = fileOf(call, resourceId)
  return {
    type: contentType.startsWith('image/') ? PICTURE : (KIND_OF[extention.toLowerCase()] ?? OTHER),
    resourceId: String(resourceId),
    description: String(description ?? ''),
    cover: String(cover ?? ''),
    categoryId: String(categoryId ?? ''),
    topicIds: String(topicIds ?? '')
      .split(',')
      .filter(Boolean),
    shareScope: Number(shareScope) || 0,
    // Below zero each download would bring points.
    integral: Math.max(0, Number(integral) || 0),
  }
}
function add(call: SiteCall) {
  const sent = call.state('knowledge sent', () => new Map<string, Entry>())
  // Member and request id together mark one sending. If it comes again, the entry made the first
  // time gets the new form values and no second one is added; the same request id from another
  // member stays apart.
  const mark = `${call.member.id} ${call.body.requestId}`
  const library = libraryOf(call)
  const form = { ...formOf(call), name: String(call.body.name) }
  const before = sent.get(mark)
  const entry = before
    ? Object.assign(before, form)
    : library.add({
        ...form,
        name: [form.name, form.name],
        uploadMemberId: call.member.id,
        uploadMember: { fullName: call.member.fullName },
        createTime: Date.now(),
        auditStatus: library.isReviewed ? 0 : 1,
        scores: new Map(),
        browseCount: 0,
        downloadMemberCount: 0,
      })
  sent.set(mark, entry)
  return recordOf(library, entry)
}

/** The points go once; who hasn't enough gets nothing. */
function down(call: SiteCall): void {
  const entry = entryOf(call, call.body.id)
  const { id, integral = 0, uploadMemberId, downloaders } = entry
  if (downloaders.has(call.member.id)) return
  // The uploader pays nothing, nor does anyone for an entry with integral 0, yet both are counted
  // as downloads below.
  if (integral && uploadMemberId !== call.member.id)
    bookPoints(call, call.member.id, { key: `knowledge ${id}`, score: -integral, reason: ['下载知识', 'Download'] })
  // Comes after the booking: if bookPoints throws, the member isn't marked as a downloader and the
  // count stays as it was.
  downloaders.add(call.member.id)
  entry.downloadMemberCount = (entry.downloadMemberCount ?? 0) + 1
}

/**
 * Here "children" means every level below a category, not just the next one, with the category
 * itself left out.
 */
export default {
  'GET api/v1/course-study/knowledge/front': list,
  'GET api/v1/course-study/knowledge-category/front/first': (call) =>
    libraryOf(call).categories.filter(({ parentId }) => !parentId),
  'GET api/v1/course-study/knowledge-category/front/children': (call) =>
    libraryOf(call).categories.filter(
      ({ id, path }) => id !== call.query.parentId && path.includes(`${call.query.parentId},`),
    ),
  'GET api/v1/course-study/knowledge-category/chooser': (call) => libraryOf(call).categories,

  'GET api/v1/course-study/knowledge/:id': open,
  'GET api/v1/course-study/knowledge/mine/:id': (call) => recordOf(libraryOf(call), own(call)),
  'POST api/v1/course-study/knowledge': add,
  'PUT api/v1/course-study/knowledge/:id': (call) => {
    const entry = own(call)
    // The form is read in full before anything is assigned, so a missing name leaves the entry
    // unchanged.
    return recordOf(libraryOf(call), Object.assign(entry, { ...formOf(call), name: call.body.name }))
  },
  'DELETE api/v1/course-study/knowledge/:id': (call) => {
    const { entries } = libraryOf(call)
    // The uploader check runs before splice does, so a refusal removes nothing.
    entries.splice(entries.indexOf(own(call)), 1)
  },
  'GET api/v1/course-study/businessTopic': (call) =>
    entryOf(call, call.query.businessId).topicIds.map((topicId, n) => ({
      id: makeId('businessTopic', n),
      businessId: call.query.businessId,
      topicId,
    })),

  'GET api/v1/course-study/score': (call) => {
    if (call.query.businessType !== '0') return ownRating(call)
    const score = entryOf(call, call.query.businessId).scores.get(call.member.id)
    // Without a rating the answer is undefined, not an object with an empty score. A stored score
    // is at least 2, so a real one can't be taken for missing.
    return score && { score }
  },
  'POST api/v1/course-study/knowledge/score': (call) => {
    const entry = entryOf(call, call.body.businessId)
    const score = Number(call.body.score)
    // Each star counts two: one star is 2, five are 10. Odd numbers and text that isn't a number
    // (NaN) are refused.
    if (![2, 4, 6, 8, 10].includes(score)) refuse(30001, 'a score of one to five stars is needed')
    if (entry.scores.has(call.member.id)) refuse(30002, say('您已经评过分了', 'You have rated this already'))
    entry.scores.set(call.member.id, score)
    return { avg: averageOf(entry) }
  },

  'GET api/v1/course-study/knowledge/is-member-downloaded': (call) => ({
    success: entryOf(call, call.query.id).downloaders.has(call.member.id),
  }),
  'POST api/v1/course-study/knowledge/down': down,
  // Asked with the item, not with its file. Documents come as the PDF that phones can read.
  'GET api/v1/course-study/file-cloud/file-download': (call) => {
    const file = fileOf(call, entryOf(call, call.query.id).resourceId)
    const { extention } = file
    // The entry's own extention is written after the spread and so wins: a docx with a translated
    // file is sent with that file's fields but still says docx.
    return { ...(file.translateId ? fileOf(call, file.translateId) : file), extention, cloudConfigId: 'default' }
  },
} satisfies SiteAnswers
