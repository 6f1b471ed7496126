/*
 * Plays the live service for the sample site: a schedule built around the present moment, lookups
 * by id, history counts and putting one's name down. The schedule is computed anew at each call,
 * so its times and statuses move with the clock, while subscriptions stay in a set held by the
 * call's state. Putting a name down writes to that set and the schedule reads it back as
 * subStatus. Several addresses share one handler, and the guest ones wrap it in open.
 */
import { roomsNow } from '@/pages/live/site/ownLives'
import { hourNow, open, page, refuse, say, type GuestCall, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { LiveRow } from '../api/schedule.types'
import { all, DAY, dayAt } from './things'

/** Who has put their name down for which live. */
const subscriptions = () => new Set<string>()

/** Lives of the coming week: two today, then one every other day. */
function schedule({ company, member, query, state }: GuestCall): LiveRow[] {
  // Entries are "member id, space, live id", the same form that put writes; both sides have to
  // change together.
  const subscribed = state('live subscriptions', subscriptions)
  // Taken by position, lives first and live classes after them, so the order of the company's
  // records decides which thing gets which hour.
  const [strategy, robots, drawing, excel] = [...all(company.lives), ...all(company.liveClasses)]
  const now = Date.now()
  return [
    [drawing!, 0, 9],
    [strategy!, 0, hourNow()],
    [robots!, 0, 23],
    [excel!, 1, 14],
    [robots!, 3, 10],
    [strategy!, 5, 16],
  ]
    .map(([thing, days, hour], n): LiveRow => {
      // The place n is that in the table above, before sorting, so attendNumber runs 36, 53, 70 in
      // table order. A thing that stands there twice gives two rows with one id, and a
      // subscription marks both.
      const { id, name } = thing as typeof strategy & object
      // Status follows from the start: still ahead is 1, begun up to an hour ago is 2, longer ago
      // is 3. Begun 30 minutes ago gives 2, begun 90 minutes ago gives 3.
      const startTime = dayAt(Number(days), Number(hour))
      return {
        id,
        subject: name,
        startTime,
        status: startTime > now ? 1 : now - startTime > DAY / 24 ? 3 : 2,
        attendNumber: 36 + n * 17,
        liveType: n % 2 ? 2 : 1,
        lecturer: false,
        subStatus: Number(subscribed.has(`${member?.id} ${id}`)),
      }
    })
    .sort((one, other) => one.startTime - other.startTime)
    .filter(
      ({ startTime }) =>
        (!query.startTime || startTime >= Number(query.startTime)) &&
        (!query.endTime || startTime <= Number(query.endTime)),
    )
}
const pages = (call: GuestCall) => page(schedule(call), call.query)
const whole = (call: SiteCall) => schedule(call)
const LIVE_CLASS = 2
const LIVE_ROOM = 3
/**
 * The ids may come as "a,b" or as an array, which String joins with commas as well. Results keep
 * the company's order, not that of the question, and unknown ids are left out.
 */
const byIds = ({ company, query, body }: SiteCall) =>
  [...all(company.lives), ...all(company.liveClasses)]
    .filter(({ id }) =>
      String(query.ids ?? body?.ids)
        .split(',')
        .includes(id),
    )
    .map(({ id, name, cover }) => ({
      id,
      name,
      coverPath: cover,
      organization: { name: company.name },
      approvalType: all(company.lives).some((live) => live.id === id) ? LIVE_ROOM : LIVE_CLASS,
    }))
/**
 * Counts fall by place among the found rows: 120, 89, 58.
 */
const historyCounts = (call: SiteCall) => byIds(call).map(({ id }, n) => ({ id, historyCount: 120 - n * 31 }))

const put = (isOn: boolean) => (call: SiteCall) => {
  const id = String(call.query.genseeId ?? call.body?.id)
  const room = roomsNow(call).get(id)
  // A room found by its id is enough. Otherwise the schedule is searched with an empty query, so
  // that no time range can hide the live.
  if (!room && !schedule({ ...call, query: {} }).some((live) => live.id === id))
    refuse(30502, say('该直播不存在', 'There is no such live'))
  // Both steps can be repeated: adding twice or deleting what is not there leaves the set of
  // subscriptions as it was.
  const step = isOn ? 'add' : 'delete'
  room?.subscribed[step](call.member.id)
  call.state('live subscriptions', subscriptions)[step](`${call.member.id} ${id}`)
  return { subStatus: Number(isOn) }
}

export default {
  'GET api/v1/mix-biz/resource-pool/get-live-schedule/pageList': pages,
  'GET api/v1/mix-biz/front/guest/resource-pool/get-live-schedule/pageList': open(pages),
  'GET api/v1/course-study/resource-pool/gensee/get-gensee-schedule/pageList': pages,
  'GET api/v1/course-study/front/guest/resource-pool/get-gensee-schedule/pageList': open(pages),
  'GET api/v1/mix-biz/resource-pool/get-live-schedule': whole,
  'GET api/v1/mix-biz/resource-pool/get-hot-lives': whole,
  'GET api/v1/course-study/resource-pool/gensee/get-gensee-schedule': whole,
  'GET api/v1/course-study/resource-pool/gensee/get-hot-gensees': whole,
  'POST api/v1/mix-biz/new/front/sub': put(true),
  'POST api/v1/mix-biz/new/front/cancel-sub': put(false),
  'POST api/v1/course-study/gensee-student/sub': put(true),
  'POST api/v1/course-study/gensee-student/cancelSub': put(false),
  'GET api/v1/course-study/gensee/history-count-by-ids': historyCounts,
  'POST api/v1/mix-biz/new/history-count-by-ids': historyCounts,
  'GET api/v1/course-study/gensee/front/find-by-ids': byIds,
  'GET api/v1/mix-biz/new/front/find-by-ids': byIds,
} satisfies SiteAnswers
