/*
 * Turns recommendations of many kinds into rows of one shape. A table says, for each `cateid`,
 * which fields of the item hold its title, text, visits and end; reading a row looks the fields up
 * there and cleans the texts. The time shown is what is left until the end or, without an end, how
 * long ago the item was published. Both take the server's clock unless they are given another
 * time.
 */
import { now as serverTime } from '@/common/clock'
import { toDate } from '@/common/format/dates'
import { plainText } from '@/common/html/markupText'
import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import type { RecommendItem } from './recommend.types'

/** Where a row has what, by its `cateid`. */
interface Category {
  /**
   * A key of the texts, as are `suffix` and `over`; the other entries are names of fields in the
   * item.
   */
  label: string
  title?: string
  text?: string
  visits?: string
  end?: string
  /** Behind the time that is left. */
  suffix?: string
  /** Once that time is over. */
  over?: string
}

const ENROL = { suffix: 'mrl.1065682', over: 'mrl.1065684' }
const CATEGORIES: Record<string, Category> = {
  1: { label: 'mrl.105055', title: 'name', text: 'description', visits: 'visits' },
  2: { label: 'mrl.105075', title: 'name', text: 'description', visits: 'visits' },
  3: {
    label: 'mrl.105059',
    title: 'subject',
    text: 'genseeDesc',
    visits: 'viewNumber',
    end: 'startTime',
    suffix: 'mrl.1065681',
  },
  4: { label: 'mrl.105100', title: 'name', text: 'description', visits: 'browseCount' },
  5: { label: 'mrl.1065676', title: 'name', text: 'content', visits: 'visits', end: 'registEnd', ...ENROL },
  6: {
    label: 'mrl.105054',
    title: 'name',
    text: 'subText',
    visits: 'joinPersonTime',
    end: 'applicantEndTime',
    ...ENROL,
  },
  7: {
    label: 'mrl.105051',
    title: 'name',
    text: 'questionaryDetail',
    visits: 'viewNumber',
    end: 'endTime',
    suffix: 'mrl.1065683',
  },
  8: {
    label: 'mrl.105124',
    title: 'className',
    text: 'trainContentText',
    visits: 'viewNumber',
    end: 'registerEndTime',
    ...ENROL,
  },
  9: { label: 'mrl.105138', title: 'title', text: 'contentTxt', visits: 'browseNum' },
  10: { label: 'mrl.1065688', title: 'name', text: 'description' },
  11: { label: 'mrl.105081', title: 'title', text: 'contentText', visits: 'readNum', end: 'endTime', ...ENROL },
  101: { label: 'mrl.train.110602', title: 'name' },
  102: { label: 'mrl.114323' },
}
/**
 * Stands in for a `cateid` that the table doesn't know, so such a row still has a label and its
 * name.
 */
const GOODS = CATEGORIES[101]!
const LIVE = '3'
const NOT_BEGUN = 1
const UNDER_WAY = 2

const MINUTE = 60_000
const HOUR = 60 * MINUTE

/** How long something is still open, in words; nothing when it has no end. */
export function countDown(
  endTime: number | undefined,
  { cateid, status }: Pick<RecommendItem, 'cateid' | 'status'>,
  now = serverTime(),
): string {
  // Zero counts as no end, too.
  if (!endTime) return ''
  // A category without words of its own for the end gets the general ones; an unknown one also
  // goes without a suffix.
  const { suffix, over = 'mrl.105074' } = CATEGORIES[cateid] ?? {}
  // The time of a live is that of its beginning: it isn't over yet.
  if (cateid === LIVE && Number(status) === UNDER_WAY) return t('mrl.recommend.live')
  // Milliseconds. At exactly zero it still counts as open.
  const left = endTime - now
  if (left < 0) return t(over)
  // A live that hasn't begun has its own words behind the time; any other status keeps those of
  // the table.
  const after = cateid === LIVE && Number(status) === NOT_BEGUN ? 'mrl.1065685' : suffix
  const end = after ? t(after) : ''
  // Whole hours, cut and not rounded: 23 hours 59 minutes show as 23 hours, and 49 hours as 2
  // days.
  const hours = Math.trunc(left / HOUR)
  if (hours > 23) return counted(`${Math.trunc(hours / 24)}${t('mrl.105134')}${end}`)
  if (hours > 0) return `${hours}${t('mrl.105241')}${end}`
  // The last minute shows as 1: with 30 seconds left the division gives 0.
  return `${Math.trunc(left / MINUTE) || 1}${t('mrl.105080')}${end}`
}

/** When it was published, in words. */
export function publishDate(time: number | undefined, now = serverTime()): string {
  if (!time) return ''
  // Negative when the time lies ahead, so the date is chosen by the distance: a day or more either
  // way shows the date, less shows hours or minutes.
  const hours = Math.trunc((now - time) / HOUR)
  if (Math.abs(hours) > 23) return `${toDate(time)}${t('mrl.105114')}`
  if (hours) return `${hours}${t('mrl.1065686')}`
  return `${Math.trunc((now - time) / MINUTE)}${t('mrl.1065687')}`
}

/** What a row says, whichever category it is of. */
export function readRow(info: RecommendItem) {
  const { label, title, text, visits, end } = CATEGORIES[info.cateid] ?? GOODS
  // A category that lacks a field gives undefined here, which leads to the fallbacks below.
  const read = (field?: string) => (field ? info[field] : undefined)
  // A missing or unreadable end becomes undefined, so the countdown is empty and the publishing
  // date takes its place. An end that has passed gives words, and these win over the date.
  return {
    label: t(label),
    title: plainText(String(read(title) ?? info.name ?? '')),
    text: plainText(String(read(text) ?? '')),
    visits: read(visits) as number | undefined,
    time: countDown(Number(read(end)) || undefined, info) || publishDate(info.publishTime),
  }
}
