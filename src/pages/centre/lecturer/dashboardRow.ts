/*
 * Turns one record of the lecturer's lists into the texts of a row: heading, facts, time and, for
 * two of the figures, a value at the right. `dashboardRow` picks the drawing function by the
 * figure's number and lets it read just the fields that list needs. Money and satisfaction arrive
 * in hundredths and teaching time in minutes, so small helpers convert them before they are put
 * beside their labels. Nothing is kept between calls, and `courseFacts` also works alone with its
 * own switches.
 */
import { counted, shortTime, timeSpan } from '@/common/format/shownTimes'
import { formatScore } from '@/common/format/numbers'
import { t } from '@/common/i18n/i18n'
import { centerConstants } from '~/packages/center-components/base/centerConstants'
import type { OnlineCourse, TaughtItem } from './lecturer.api'

/** What a figure of the lecturer's panel counts, as addresses number it. */
export const TYPES = { time: 1, count: 2, cost: 3, satisfaction: 4, face: 5, live: 6, course: 7 } as const

export interface DashboardRow {
  heading: string
  /** Its kind. */
  tag?: string
  facts: string[]
  when: string
  /** At the right: money, or how satisfied they were. */
  cost?: string
  satisfaction?: string
}

const MINUTES = 60
/**
 * Missing, zero, negative and NaN minutes all end in '0'. Otherwise 125 splits into 2 hours and 5
 * minutes, 120 shows hours alone, and 0.5 still shows 0 minutes because there is no hour to show
 * instead.
 */
export function teachingTimeText(minutes = 0): string {
  if (!(minutes > 0)) return '0'
  const hours = Math.floor(minutes / MINUTES)
  const rest = Math.floor(minutes % MINUTES)
  const hourText = hours ? `${hours}${t('mrl.common.property.unit.02')}` : ''
  return `+${hourText}${rest || !hours ? rest + t('mrl.common.property.110404') : ''}`
}

/** From which share of satisfied learners on the next mark is earned. */
export function satisfactionLevel(percent: number): 'low' | 'middle' | 'high' | '' {
  // A share above 100 can't be graded and gets no level.
  if (percent > 100) return ''
  // The lower bounds belong to the higher level: 29.99 is low, 30 is middle, 60 is high.
  return percent < 30 ? 'low' : percent < 60 ? 'middle' : 'high'
}

const pair = (key: string, value: string | number) => `${t(key)}${t('mrl.colon')}${value}`
const money = (hundredths = 0) => t('mrl.lecturer.money', [hundredths / 100])
/**
 * Keeps two decimals, so 9550 becomes 95.50 and a missing value 0.00.
 */
const percent = (hundredths = 0) => (hundredths / 100).toFixed(2)
const people = (count = 0) => counted(`${count}${t('mrl.lecturer.people')}`)
const span = ({ startTime, endTime }: TaughtItem) => pair('mrl.train.110409', timeSpan(startTime, endTime))
/**
 * Business types that are live; their rows in the count list show participants in place of money
 * and satisfaction.
 */
const LIVES = [2, 4]

type Draw = (item: TaughtItem & OnlineCourse) => DashboardRow
/**
 * Keyed by the numbers in `TYPES`. A new figure needs an entry here, or its rows are drawn like
 * those of `count`.
 */
const rows: Record<number, Draw> = {
  [TYPES.time]: ({ businessName, teachingTime, endTime }) => ({
    heading: businessName || '-',
    facts: [pair('mrl.train.110408', teachingTimeText(teachingTime))],
    when: pair('mrl.common.112701', shortTime(endTime)),
  }),
  [TYPES.count]: ({ businessName, businessType = 0, joinNumber = 0, cost, satisfaction, endTime }) => ({
    heading: businessName || '-',
    facts: LIVES.includes(businessType)
      ? [pair('mrl.exam.participantcount', joinNumber)]
      : [pair('mrl.train.110406', money(cost)), pair('mrl.train.110404', percent(satisfaction))],
    when: pair('mrl.374409656489086976', shortTime(endTime)),
  }),
  [TYPES.cost]: ({ businessName, className, cost, endTime }) => ({
    heading: businessName || '-',
    facts: [pair('mrl.train.face.releclass', className || '-')],
    when: pair('mrl.classroom.510532', shortTime(endTime)),
    cost: pair('mrl.train.110406', money(cost)),
  }),
  [TYPES.satisfaction]: ({ aggBusinessInfo, className, satisfaction, endTime }) => ({
    heading: aggBusinessInfo?.name || '-',
    facts: [pair('mrl.113403', className || '-')],
    when: pair('mrl.classroom.510532', shortTime(endTime)),
    satisfaction: percent(satisfaction),
  }),
  [TYPES.face]: (item) => ({
    heading: item.businessName || '-',
    facts: [pair('mrl.train.110406', money(item.cost)), pair('mrl.train.110404', percent(item.satisfaction))],
    when: span(item),
  }),
  [TYPES.live]: (item) => ({
    heading: item.businessName ?? '',
    facts: [pair('mrl.exam.participantcount', people(item.joinNumber))],
    when: span(item),
  }),
  // The rest of the record goes to `courseFacts` without switches, so all four facts are shown.
  [TYPES.course]: ({ name, shelveTime, ...course }) => ({
    heading: name || '-',
    facts: courseFacts(course),
    when: pair('mrl.common.property.time.02', shortTime(shelveTime)),
  }),
}
/**
 * Rows of these figures also get a tag with their kind of teaching.
 */
const WITH_KIND: number[] = [TYPES.time, TYPES.count]

/** What members did with an online course; `isShown` leaves figures out that administrators switched off. */
export function courseFacts(
  { studyCount = 0, collectionCount = 0, avgScore, scoreMemberCount = 0 }: Partial<OnlineCourse>,
  isShown = { studyCount: true, courseCollects: true, courseScore: true },
): string[] {
  // The number of members who scored has no switch and stays last, whatever else is left out.
  return [
    ...(isShown.studyCount ? [counted(`${studyCount}${t('mrl.102387')}`)] : []),
    ...(isShown.courseCollects ? [`${collectionCount}${t('mrl.102388')}`] : []),
    ...(isShown.courseScore ? [`${t('mrl.common.property.110504')} ${formatScore(avgScore)}`] : []),
    counted(`${scoreMemberCount}${t('mrl.102389')}`),
  ]
}

/** How a row behind a figure reads. */
export function dashboardRow(type: number, item: TaughtItem & OnlineCourse): DashboardRow {
  const row = (rows[type] ?? rows[TYPES.count]!)(item)
  // Looks at the requested type, so an unknown one drawn as `count` gets no tag. A business type
  // without an entry in the constants gets none either.
  const kind = WITH_KIND.includes(type) ? centerConstants.businessType[item.businessType ?? 0] : undefined
  return kind ? { ...row, tag: t(kind) } : row
}
