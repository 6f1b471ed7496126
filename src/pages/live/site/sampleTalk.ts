/*
 * Turns a short fixed conversation into chat lines, spoken by members of the company and timed
 * from a given start.
 */
import type { Member } from '~/local/site/company'
import { bilingual } from '~/local/site/types'
import type { TalkEntry } from '../shared/roomLine.types'

const TALK: readonly (readonly [member: number, zh: string, en: string])[] = [
  [5, '大家好，总装一车间到齐了。', 'Hello, assembly hall one is all here.'],
  [8, '声音和画面都很清楚。', 'Sound and picture are fine.'],
  [7, '资料会后在哪里下载？', 'Where can we get the slides afterwards?'],
  [2, '会后放在课程资料里，放心听。', 'They will be among the course material.'],
]
/** What was said in a room before anybody came. */
export const sampleTalk = (members: readonly Member[], since: number): TalkEntry[] =>
  TALK.map(([place, zh, en], n) => {
    // The number is a position in `members`, so at least nine of them are needed.
    const member = members[place]!
    // `since` is in milliseconds, `time` in seconds; the fourth line falls 150 seconds after the
    // start.
    return bilingual(
      {
        id: `sample talk ${n}`,
        memberId: member.id,
        portrait: `/files/${member.headPortraitPath}`,
        time: Math.floor(since / 1000) + n * 50,
        get name() {
          return member.fullName
        },
      },
      { text: [zh, en] },
    )
  })
