/*
 * Holds the text of a document that is read out, in Chinese and English, and describes the stored
 * JSON file that carries its sentences with their times. The text is nested by paragraph, and the
 * handler that answers for `minutes.json` flattens it and works out the times, so a sentence added
 * here shifts all of them.
 */
import { describe, type StoredFile } from '~/local/site/media'
import { makeId } from '~/local/site/types'

type Words = readonly [zh: string, en: string]

/** A document of the sample company as it is read out, by paragraph. */
export const paragraphs: Words[][] = [
  [
    ['会议结束了，工作才刚刚开始。', 'When the meeting is over, the work begins.'],
    ['一份好的纪要，只需要五步。', 'Good minutes take only five steps.'],
  ],
  [
    ['第一步，写下谁参加了会议。', 'Step one: write down who was there.'],
    ['没有到场的同事，也要收到纪要。', 'Those who were missing get the minutes, too.'],
    ['第二步，只记决定，不记争论。', 'Step two: record what was decided, not what was argued.'],
  ],
  [
    ['第三步，每个决定都有一位负责人。', 'Step three: every decision has one person who looks after it.'],
    ['“大家一起跟进”，往往就是没有人跟进。', 'What all of us follow up is often followed up by nobody.'],
    ['第四步，写明完成的日期。', 'Step four: say by which day it is done.'],
    ['日期写在决定旁边，不要写在最后。', 'The day stands beside the decision, not at the end.'],
  ],
  [
    ['第五步，当天发出。', 'Step five: send them on the same day.'],
    ['第二天再写，就会少一半。', 'What is written a day later holds half as much.'],
    ['下一次会议，从这份纪要开始。', 'The next meeting begins with these minutes.'],
  ],
]

/**
 * Stands both as the key of the pair and inside the described file, so the two can't differ. The
 * path below must stay the one that the handler answers.
 */
export const sentencesId = makeId('sentences', 0)
/** Where the sentences lie with their times. */
export const sentencesFile = (root: string): [id: string, file: StoredFile] => [
  sentencesId,
  describe(sentencesId, 'minutes.json', `${root}/api/v1/course-study/read-out/minutes.json`, 2048),
]
