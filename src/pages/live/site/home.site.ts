/*
 * Answers the home page of lives: banners, running and coming lives, ended ones, and a schedule
 * between two times. The lists start from the rooms of one service that may be listed, are
 * narrowed and sorted, and become rows for the member who asks. The hot and review lists take the
 * service from the query, while the two schedule routes are tied to one each.
 */
import { page, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { aboutOf, type BookedRoom } from './liveBook'
import { isListed, roomsNow } from './ownLives'

const WEB_SDK = '3'
/**
 * Any other supplier, or none at all, means gensee.
 */
const serviceOf = (call: SiteCall) => (call.query.supplier === WEB_SDK ? 'vhall' : 'gensee')
const rooms = (call: SiteCall, service: BookedRoom['service'] = serviceOf(call)): BookedRoom[] =>
  [...roomsNow(call).values()].filter((room) => room.service === service && isListed(room))

const row = ({ company, member }: SiteCall, room: BookedRoom) => {
  // `here` is keyed by socket, so its values are made unique: 60 earlier visitors and two members
  // on three sockets give 62.
  const { id, status, startTime, visitors = 0, here, subscribed, about } = room
  const { name, cover } = aboutOf(company, room)
  return {
    id,
    subject: name,
    coverPath: cover,
    status,
    startTime,
    attendNumber: visitors + new Set(here.values()).size,
    subStatus: Number(subscribed.has(member.id)),
    lecturer: (about?.more as { memberId?: string } | undefined)?.memberId === member.id,
  }
}
/** What runs stands first, then who had the most visitors. */
const byHeat = (a: BookedRoom, b: BookedRoom) =>
  Number(b.status === 2) - Number(a.status === 2) || (b.visitors ?? 0) - (a.visitors ?? 0)

const schedule = (service: BookedRoom['service']) => (call: SiteCall) => {
  // Both ends count. A missing bound becomes NaN, which no start time passes, so the list is
  // empty.
  const [from, to] = [Number(call.query.startTime), Number(call.query.endTime)]
  return rooms(call, service)
    .filter(({ startTime }) => startTime >= from && startTime <= to)
    .sort((a, b) => a.startTime - b.startTime)
    .map((room) => row(call, room))
}

export default {
  'GET api/v1/mix-biz/live-home/banners': (call) => {
    const { company } = call
    // Taken from the catalogue and not from the rooms, so the banners stay whatever the status of
    // the lives.
    const [strategy, robots] = [company.lives.strategy, company.lives.robots]
    return [
      { id: '1', type: 1, liveId: strategy.id, liveSupply: 3, appFilePath: strategy.cover, name: strategy.name },
      { id: '2', type: 1, liveId: robots.id, liveSupply: 3, appFilePath: robots.cover, name: robots.name },
    ]
  },
  'GET api/v1/mix-biz/live-home/hot': (call) =>
    page(
      rooms(call)
        .filter(({ status }) => status !== 3)
        .sort(byHeat)
        .map((room) => row(call, room)),
      call.query,
    ),
  'GET api/v1/mix-biz/live-home/reviews': (call) =>
    page(
      rooms(call)
        .filter(({ status }) => status === 3)
        .sort(byHeat)
        .map((room) => row(call, room)),
      call.query,
    ),
  'GET api/v1/mix-biz/new/get-live-schedule': schedule('vhall'),
  'GET api/v1/course-study/gensee-student/get-gensee-schedule': schedule('gensee'),
} satisfies SiteAnswers

export const rules = { LIVE_ENTRANCE_SWITCH: { switchOpen: '1' } }
