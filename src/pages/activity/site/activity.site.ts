/*
 * Answers the local site's requests for the activity home: banners, three lists by phase, and
 * external activities. `others` makes rows from the company's first class, its exams and its
 * surveys, while `lives` makes them from the live rooms. `rows` joins both, keeps one phase and
 * cuts out the page that the query asks for. Rows are built anew for each request, so an activity
 * moves from list to list as time passes.
 */
import type { ActivityHomeItem } from '../home/activity.api'
import { aboutOf } from '@/pages/live/site/liveBook'
import { isListed, roomsNow } from '@/pages/live/site/ownLives'
import { periodOf } from '~/local/site/periods'
import { page, type SiteAnswers, type SiteCall, type Thing } from '~/local/site/types'

const MINUTE = 60_000
type Phase = 'coming' | 'processing' | 'complete'
type Row = ActivityHomeItem & { phase: Phase }

function others({ company }: SiteCall): Row[] {
  const { classes, exams, surveys } = company
  const places: (readonly [dataType: number, thing: Thing])[] = [
    [1, Object.values(classes)[0]!],
    ...Object.values(exams).map((exam) => [2, exam] as const),
    ...Object.values(surveys).map((survey) => [3, survey] as const),
  ]
  // A start still ahead means coming, an end still ahead means processing, and anything else is
  // complete, including an end at this very moment.
  return places.map(([dataType, { id, name, cover }]) => {
    const { startTime, endTime } = periodOf(company, id)
    return {
      id,
      dataType,
      trainType: dataType === 1 ? 2 : undefined,
      name,
      coverPath: cover,
      startTime,
      endTime,
      phase: startTime > Date.now() ? 'coming' : endTime > Date.now() ? 'processing' : 'complete',
    }
  })
}
/** Lives run as long as their hosts want. */
const PHASES: Record<number, Phase> = { 1: 'coming', 2: 'processing', 3: 'complete' }
/**
 * The phase comes from the room's status and not from the clock, so a live past its planned end
 * can still be processing. `endTime` is only the plan: 90 minutes add 5,400,000 ms to the start.
 */
const lives = (call: SiteCall): Row[] =>
  [...roomsNow(call).values()].filter(isListed).map((room) => {
    const { id, service, status, startTime, minutes } = room
    const { name, cover } = aboutOf(call.company, room)
    return {
      id,
      dataType: service === 'vhall' ? 7 : 0,
      name,
      coverPath: cover,
      startTime,
      endTime: startTime + minutes * MINUTE,
      phase: PHASES[status]!,
    }
  })
const rows =
  (phase: Phase): SiteAnswers[string] =>
  (call) =>
    page(
      [...others(call), ...lives(call)].filter((row) => row.phase === phase),
      call.query,
    ).items

export default {
  'GET api/v1/human/activity/front/banners': ({ company: { exams, classes } }) =>
    [
      [3, exams.safety],
      [12, Object.values(classes)[0]!],
    ].map(([type, thing], n) => ({
      id: `${n + 1}`,
      type,
      targetId: (thing as Thing).id,
      path: (thing as Thing).cover,
      name: (thing as Thing).name,
    })),
  'GET api/v1/human/activity/front/processing': rows('processing'),
  'GET api/v1/human/activity/front/coming': rows('coming'),
  'GET api/v1/human/activity/front/complete': rows('complete'),
  'POST api/v1/training/external-activity/list': ({ body, company }) =>
    String(body.ids ?? '')
      .split(',')
      .map((id) => ({ id, name: company.name, url: 'https://example.com/' })),
} satisfies SiteAnswers
