/*
 * Answers the request for low-code pages from the `lowCodePages` state.
 */
import { makePages } from '~/packages/low-code/site/lowCode.site'
import { open, say, type SiteAnswers } from '~/local/site/types'

export default {
  'GET api/v1/site/low-code-pages': open(({ state }) =>
    Object.entries(state('lowCodePages', makePages)).map(([id, { AppInfor }]) => {
      // "甲 | A" gives both names; "甲" alone serves for both, and an empty title falls back to the
      // id.
      const [zh = id, en = zh] = (AppInfor?.default?.title ?? '').split(' | ')
      return { id, name: say(zh || id, en || id) }
    }),
  ),
} satisfies SiteAnswers
