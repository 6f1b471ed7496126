/*
 * Serves the sentences of the document in one flat list, each with its paragraph as `group` and
 * its share of the sound's time.
 */
import { open, say, type SiteAnswers } from '~/local/site/types'
import { paragraphs } from './readOut'

/** Milliseconds of the sample sound. */
const LENGTH = 200_000

export default {
  'GET api/v1/course-study/read-out/minutes.json': open(() => {
    const sentences = paragraphs.flatMap((paragraph, group) =>
      paragraph.map((words) => ({ text: say(...words), group })),
    )
    // Twelve sentences get about 16667 ms each: the first runs from 300 to 16667, the second from
    // 16967 to 33333.
    const each = LENGTH / sentences.length
    // A breath between two of them.
    return sentences.map((sentence, n) => ({
      start: Math.round(n * each) + 300,
      end: Math.round((n + 1) * each),
      ...sentence,
    }))
  }),
} satisfies SiteAnswers
