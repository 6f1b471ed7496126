/*
 * Answers for single lives: their record, list, replays, related lives, and what a member has done
 * with them. The routes are built once for each of the two services under a root of its own, and
 * both work on the same rooms, so a rating given here shows in the next record. Most of them go
 * through `find` first, which turns down a live of the other service. The remaining routes serve
 * what is linked to a live, such as exams and surveys.
 */
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { LiveRoom } from '../shared/live.types'
import { aboutOf, type BookedRoom, isHostOf } from './liveBook'
import { isListed, roomsNow } from './ownLives'

const MINUTE = 60_000

/**
 * Made for the member who asks, since `url` depends on them. `more` is spread last, so what a room
 * brings along there replaces a field of the same name.
 */
function record({ company, member, root }: SiteCall, room: BookedRoom): LiveRoom {
  const { id, status, startTime, minutes, scores } = room
  const { name, description, cover, more } = aboutOf(company, room)
  // The average goes out times ten and rounded: ratings of 8, 10 and 10 make 280 / 3, thus 93.
  // Without ratings it is undefined, not 0.
  const given = [...scores.values()]
  return {
    id,
    subject: name,
    genseeDesc: description,
    desc: description,
    coverPath: cover,
    status,
    startTime,
    endTime: startTime + minutes * MINUTE,
    estimateDuration: minutes,
    isRecord: 1,
    courseNumber: status === 3 ? 1 : 0,
    avgScore: given.length ? Math.round((given.reduce((sum, one) => sum + one, 0) * 10) / given.length) : undefined,
    // Whoever lectures finds the host's desk there.
    url: isHostOf(room, member) ? `${root}/live-services/host?room=${id}` : undefined,
    courseHour: '0.5',
    credit: '1',
    userJoinCountDistinct: (room.visitors ?? 0) + new Set(room.here.values()).size,
    businessTopics: room.topic && [{ topicId: company.topics[room.topic].id }],
    ...more,
  }
}
/**
 * An unknown id and a live of the other service get different codes, so the caller can tell them
 * apart. Code after a call of this can count on a room.
 */
function find(call: SiteCall, service: string, id: string): BookedRoom {
  const room = roomsNow(call).get(id) ?? refuse(30502, say('该直播不存在', 'There is no such live'))
  if (room.service !== service) refuse(40901, say('该直播在另一个直播服务上', 'This live runs on the other service'))
  return room
}

const answers = (service: 'gensee' | 'vhall', root: string): SiteAnswers => {
  return {
    [`GET ${root}/room/:id`]: (call) => {
      // The newer service lists the older one's lives too.
      const older = service === 'vhall' && roomsNow(call).get(call.params.id!)
      // `liveType` is added just for a gensee live that was asked for at the vhall root.
      // Everything else goes through `find`, with its refusals.
      return older && older.service === 'gensee'
        ? { ...record(call, older), liveType: 2 }
        : record(call, find(call, service, call.params.id!))
    },
    [`GET ${root}/list`]: (call) => {
      // A missing status, 0 or something that is no number lets every status through.
      const wanted = Number(call.query.searchStatus) || 0
      return page(
        [...roomsNow(call).values()]
          .filter((room) => room.service === service && isListed(room) && (!wanted || room.status === wanted))
          .map((room) => record(call, room)),
        call.query,
      )
    },
    [`GET ${root}/replays`]: (call) => {
      const { id, status } = find(call, service, call.query.id!)
      const { filename, path } = call.company.files.video
      // A live that isn't over gets an empty page, not a refusal. The name loses its ending:
      // talk.mp4 becomes talk.
      return page(status === 3 ? [{ id: `${id}-1`, name: filename.replace(/\.\w+$/, ''), path }] : [], call.query)
    },
    [`GET ${root}/relative`]: (call) => {
      // The test for a topic comes first below, because two rooms without one would otherwise
      // count as related.
      const { id, topic } = find(call, service, call.query.id!)
      return [...roomsNow(call).values()]
        .filter((room) => topic && room.topic === topic && room.id !== id && room.service === service && isListed(room))
        .map((room) => record(call, room))
    },
    [`GET ${root}/own`]: (call) => {
      const { subscribed, scores } = find(call, service, call.query.id!)
      return { subStatus: Number(subscribed.has(call.member.id)), score: scores.get(call.member.id) }
    },
    [`POST ${root}/score`]: (call) => {
      const room = find(call, service, String(call.body.businessId))
      // A missing score becomes NaN and is refused like any other number outside the list; the
      // text "8" is fine.
      const score = Number(call.body.score)
      if (![2, 4, 6, 8, 10].includes(score)) refuse(400, say('评分无效', 'Not a rating'))
      // The first rating of a member stands. A second one changes nothing, yet is answered with
      // the average as usual.
      if (!room.scores.has(call.member.id)) room.scores.set(call.member.id, score)
      return { avgScore: record(call, room).avgScore }
    },
  }
}

const isLecturer = ({ member }: SiteCall) => member.roles.includes('lecturer')
const named =
  (kind: 'exams' | 'surveys') =>
  ({ company, body }: SiteCall) => {
    // The result follows the order of the catalogue, not that of the ids, and ids that aren't
    // there are left out silently.
    const ids = String(body.ids).split(',')
    return Object.values(company[kind]).filter(({ id }) => ids.includes(id))
  }

export default {
  ...answers('gensee', 'api/v1/course-study/gensee/front'),
  ...answers('vhall', 'api/v1/mix-biz/new/front'),
  'GET api/v1/course-study/gensee/front/business/:id': ({ company, params }) => {
    // One live of the catalogue has something linked to it; the others get an empty list.
    if (params.id !== company.liveClasses.excel.id) return []
    const { exams, surveys, courses } = company
    return (
      [
        [0, exams.quality],
        [1, surveys.needs],
        [3, courses.quality],
      ] as const
    ).map(([businessType, { id }]) => ({
      genseeBusiness: { businessType, businessId: id },
      finishStatus: 0,
    }))
  },
  'GET api/v1/course-study/gensee-student/judge-lecturer': isLecturer,
  'GET api/v1/mix-biz/new/front/is-lecturer': isLecturer,
  'POST api/v1/exam/exam/front/find-by-ids-old': named('exams'),
  'POST api/v1/exam/research-activity/front/find-by-ids': named('surveys'),
  'POST api/v1/course-study/gensee/front/records': () => undefined,
  'POST api/v1/course-study/sensitive-word/check': ({ body }) => ({ text: String(body.text) }),
} satisfies SiteAnswers
