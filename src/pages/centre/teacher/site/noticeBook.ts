/*
 * Holds the notices of the local site and shapes them for their readers. The handlers change the
 * list from `noticesOf` in place, so it has to be the stored one. `noticesFor` narrows it to one
 * class and replaces the writer's id by a name, and `noticesAsMarkup` builds on that to turn plain
 * text into paragraphs.
 */
import { fromNow, bilingual, type Company, makeId, type SiteCall } from '~/local/site/types'

export interface SiteNotice {
  id: string
  classId: string
  memberId: string
  title: string
  content: string
  createTime: number
}

/** What class teachers tell their classes, newest first. Tests read it with `site.state('class notices', makeNotices)`. */
export const makeNotices = ({ classes, members }: Company): SiteNotice[] => [
  bilingual(
    {
      id: makeId('class notice', 0),
      classId: classes.foreman.id,
      memberId: members[2]!.id,
      createTime: fromNow(-86_400_000),
    },
    {
      title: ['请带好安全鞋', 'Please bring your safety shoes'],
      content: [
        '第二天去冲压车间参观，请穿长裤和安全鞋，长发扎起。\n集合地点：培训楼门口，上午八点三十分。',
        'On day two we visit the press shop: long trousers, safety shoes, hair tied back.\nWe meet at half past eight in front of the training building.',
      ],
    },
  ),
  bilingual(
    {
      id: makeId('class notice', 1),
      classId: classes.lecturer.id,
      memberId: members[4]!.id,
      createTime: fromNow(-2 * 86_400_000),
    },
    {
      title: ['请带上自己的课件', 'Please bring your own slides'],
      content: [
        '每人试讲十分钟，请带上自己的课件和笔记本电脑。',
        'Everybody teaches for ten minutes: bring your slides and your laptop.',
      ],
    },
  ),
]
export const noticesOf = (call: Pick<SiteCall, 'state'>): SiteNotice[] => call.state('class notices', makeNotices)

/** As the members of a class find them. */
export const noticesFor = (call: SiteCall, classId?: string) =>
  noticesOf(call)
    .filter((notice) => notice.classId === classId)
    .map(({ memberId, ...notice }) => ({
      ...notice,
      memberName: call.company.members.find(({ id }) => id === memberId)!.fullName,
    }))

/**
 * `&` has to be replaced first: the other way round, the `&` of a fresh `&lt;` would be escaped
 * again. So `a < b & c` becomes `a &lt; b &amp; c`. It runs on each line before the paragraph tags
 * are put around it, which therefore stay markup.
 */
const escaped = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;')
/** For the home of the class, which shows markup. */
export const noticesAsMarkup = (call: SiteCall, classId?: string) =>
  noticesFor(call, classId).map(({ content, ...notice }) => ({
    ...notice,
    content: content
      .split('\n')
      .map((line) => `<p>${escaped(line)}</p>`)
      .join(''),
  }))
