/*
 * Answers the class teacher's requests on the local site, from notices and lotteries to winners
 * and lives. Each handler calls `checkRole` or `checkManager`, reads or changes the books in the
 * site's state, and answers with plain data or a `page` of rows. As the books are shared, what one
 * handler changes is what the next one reads. Faults end a request through `refuse`, so the code
 * after a check can rely on it.
 */
import { addOnce, bookOf, checkManager, checkRole } from '@/pages/classes/site/classBook'
import { aboutOf, makeLiveBook } from '@/pages/live/site/liveBook'
import { makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { drawOf, drawsOf, publish, saveDraw, statusOf, winsOf } from './drawBook'
import { noticesFor, noticesOf } from './noticeBook'

const notices = 'api/v1/training/student/class-teacher/notices'
const draws = 'api/v1/mix-biz/lottery/manage'

const classNameOf = (call: SiteCall, id: string) => bookOf(call).infoOf(id).className
const memberOf = ({ company }: SiteCall, id: string) => company.members.find((member) => member.id === id)!
const noticeOf = (call: SiteCall) =>
  noticesOf(call).find(({ id }) => id === call.params.id) ??
  refuse(30220, say('公告不存在或已被删除', 'This notice does not exist any more'))
/**
 * Trims only to find out whether something is there; the words are kept as they were typed.
 */
const wordsOf = ({ body: { classId, title, content } }: SiteCall) => {
  if (!title?.trim() || !content?.trim()) refuse(30221, say('请填写标题和内容', 'Title and text are needed'))
  return { classId, title, content } as { classId: string; title: string; content: string }
}

export default {
  'GET api/v1/training/class-info/is-end': (call) => {
    checkManager(call, call.query.businessId!)
    // There is no other result: a class that `checkManager` doesn't accept ends the request before
    // this.
    return { result: 1 }
  },

  [`GET ${notices}`]: (call: SiteCall) => {
    checkRole(call)
    const rows = Object.values(call.company.classes).flatMap(({ id }) =>
      noticesFor(call, id).map((notice) => ({ ...notice, classInfo: { className: classNameOf(call, id) } })),
    )
    // The rows stand class by class up to here. They have to be filtered and sorted as a whole
    // before the page is cut, or the newest might land on a later page.
    return page(
      rows.filter(({ title }) => title.includes(call.query.name ?? '')).sort((a, b) => b.createTime - a.createTime),
      call.query,
    )
  },
  [`POST ${notices}`]: (call: SiteCall) => {
    const words = wordsOf(call)
    checkManager(call, words.classId)
    const all = noticesOf(call)
    // Adding is left to the callback, so that a request repeated after a lost answer need not add
    // a second notice.
    addOnce(call, words, () => {
      const id = makeId('new class notice', all.length)
      all.unshift({ ...words, id, memberId: call.member.id, createTime: Date.now() })
      return all[0]!
    })
  },
  [`PUT ${notices}/:id`]: (call: SiteCall) => {
    const [notice, words] = [noticeOf(call), wordsOf(call)]
    // It may move to another class: both have to be the teacher's.
    for (const classId of [notice.classId, words.classId]) checkManager(call, classId)
    // Writes into the stored notice, and only class, title and content: its id, its writer and its
    // time stay. Both checks lie behind, so a refused change leaves nothing half done.
    Object.assign(notice, words)
  },
  [`DELETE ${notices}/:id`]: (call: SiteCall) => {
    const notice = noticeOf(call)
    checkRole(call)
    // `noticeOf` has found it in this very list, so `indexOf` can't give -1, with which `splice`
    // would remove the last notice.
    noticesOf(call).splice(noticesOf(call).indexOf(notice), 1)
  },

  // The status is worked out at each request, so a published lottery turns to 2 by the clock,
  // without anything being stored.
  [`GET ${draws}`]: (call: SiteCall) => {
    checkRole(call)
    return page(
      drawsOf(call)
        .map((draw) => ({
          id: draw.id,
          name: draw.name,
          className: classNameOf(call, draw.classId),
          beginTime: draw.beginTime,
          endTime: draw.endTime,
          status: statusOf(draw),
        }))
        .filter(({ name }) => name.includes(call.query.name ?? '')),
      call.query,
    )
  },
  [`GET ${draws}/detail/:id`]: (call: SiteCall) => {
    checkRole(call)
    // Its id and state are known to whoever opens it.
    const { id: _, classId, requestId: __, memberId: ___, isPublished: ____, ...draw } = drawOf(call, call.params.id)
    // Wins are matched to prizes by their place: with wins of `order` 0 and 2, the first and the
    // third come back with `isReceived` set.
    const won = new Set(winsOf(call, call.params.id).map(({ prize }) => prize.order))
    return {
      ...draw,
      prizes: draw.prizes.map((prize, order) => ({ ...prize, isReceived: won.has(order) })),
      lotteryActivityModuleList: [{ businessId: classId }],
    }
  },
  [`POST ${draws}`]: (call: SiteCall) => {
    checkManager(call, call.body.businessId)
    const { id, name } = saveDraw(call)
    return { id, name }
  },
  [`PUT ${draws}/detail/:id`]: (call: SiteCall) => {
    // The present class is taken from the stored lottery and the next one from the body, by the
    // same rule as in `saveDraw`: the class that is checked is the one that gets stored.
    for (const classId of [drawOf(call, call.params.id).classId, call.body.newBusinessId || call.body.businessId])
      checkManager(call, classId)
    // `saveDraw` gives back the stored lottery itself, so only what the caller needs is passed on.
    const { id, name } = saveDraw(call, call.params.id)
    return { id, name }
  },
  [`POST ${draws}/publish`]: (call: SiteCall) => {
    const draw = drawOf(call, call.body.id)
    checkManager(call, draw.classId)
    // Asked a second time, it leaves the members' lottery as it is and still answers without a
    // fault.
    if (!draw.isPublished) publish(call, draw)
  },
  [`GET ${draws}/winners`]: (call: SiteCall) => {
    checkRole(call)
    // Single wins, made into one row for each member below: wins by A, B and A give A with 2 and B
    // with 1, in the order of their first.
    const wins = winsOf(call, call.query.activityId)
    return page(
      [...new Set(wins.map(({ memberId }) => memberId))].map((memberId) => {
        const { fullName, organization } = memberOf(call, memberId)
        return {
          memberId,
          member: { fullName },
          organization: { name: organization.name },
          prizeNum: wins.filter((win) => win.memberId === memberId).length,
        }
      }),
      call.query,
    )
  },
  [`GET ${draws}/wins`]: (call: SiteCall) => {
    checkRole(call)
    return page(
      winsOf(call, call.query.activityId)
        .filter(({ memberId }) => memberId === call.query.memberId)
        .map(({ id, prize, lotteryTime }) => ({ id, lotteryPrizeName: prize.name, lotteryTime })),
      call.query,
    )
  },

  'GET api/v1/training/student/class-teacher/lives': (call: SiteCall) => {
    checkRole(call)
    const rooms = call.state('live rooms', makeLiveBook)
    const LIVE = 4
    const { foreman } = call.company.classes
    const rows = [foreman].flatMap(({ id: classId }) =>
      bookOf(call)
        .activities(classId)
        .filter(({ businessType }) => businessType === LIVE)
        .flatMap(({ businessId }) => {
          const room = rooms.get(businessId)
          // An activity without a room drops out, as `flatMap` adds nothing for an empty array.
          if (!room) return []
          return [
            {
              id: businessId,
              status: room.status,
              businessName: aboutOf(call.company, room).name,
              classInfo: { className: classNameOf(call, classId) },
              lecturerNames: memberOf(call, call.company.members[4]!.id).fullName,
              subNumber: (room.visitors ?? 0) + room.subscribed.size,
              startTime: room.startTime,
              liveType: 1,
            },
          ]
        }),
    )
    // What comes in a query is text, hence `Number` for the comparison. Without a status every
    // state passes, and the default for `name` is contained in any name.
    const { status, name = '' } = call.query
    return page(
      rows.filter((row) => (!status || row.status === Number(status)) && row.businessName.includes(name)),
      call.query,
    )
  },
} as SiteAnswers
