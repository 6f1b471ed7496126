import type { ActivityHomeItem } from '../home/activity.api'
import { atHour, type Company, page, type SiteAnswers, type Thing } from '~/local/site/types'

const HOUR = 3_600_000
type Place = readonly [dataType: number, thing: Thing, startsIn: number, lasts: number]
function rows({ lives, liveClasses, classes, exams, surveys }: Company): ActivityHomeItem[] {
  const midnight = atHour(1, 0) - Date.now()
  const places: Place[] = [
    [1, Object.values(classes)[0]!, -48, 200], [2, exams.safety, -24, 480], [3, surveys.needs, -24, 480], [0, liveClasses.excel, -1, 3], [7, lives.strategy, -0.25, 1.5], [2, exams.yearly, midnight / HOUR + 9, 200], [0, liveClasses.drawing, 90, 2], [7, lives.robots, -50, 0.75],
    [3, surveys.canteen, -400, 200], [2, exams.quality, -300, 100],
  ]
  return places.map(([dataType, { id, name, cover }, startsIn, lasts]) => {
    const exact = Date.now() + startsIn * HOUR
    // Lives say it to the minute, as their own pages do.
    const startTime = dataType === 7 ? exact : Math.round(exact / HOUR) * HOUR
    return { id, dataType, trainType: dataType === 1 ? 2 : undefined, name, coverPath: cover, startTime, endTime: startTime + lasts * HOUR }
  })
}
const now = () => Date.now()

export default {
  'GET api/v1/human/activity/front/banners': ({ company: { exams, classes } }) => [[3, exams.safety], [12, Object.values(classes)[0]!]].map(([type, thing], n) => ({ id: `${n + 1}`, type, targetId: (thing as Thing).id, path: (thing as Thing).cover, name: (thing as Thing).name })),
  'GET api/v1/human/activity/front/processing': ({ company, query }) => page(rows(company).filter(({ startTime, endTime }) => startTime <= now() && endTime > now()), query).items,
  'GET api/v1/human/activity/front/coming': ({ company, query }) => page(rows(company).filter(({ startTime }) => startTime > now()), query).items,
  'GET api/v1/human/activity/front/complete': ({ company, query }) => page(rows(company).filter(({ endTime }) => endTime <= now()), query).items,
  'POST api/v1/training/external-activity/list': ({ body, company }) => String(body.ids ?? '').split(',').map((id) => ({ id, name: company.name, url: 'https://example.com/' })),
} satisfies SiteAnswers
