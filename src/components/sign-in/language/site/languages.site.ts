/*
 * Answers the request for the language list with three fixed languages, whose ids come from their
 * position.
 */
import { makeId, open, type SiteAnswers } from '~/local/site/types'

export default {
  'GET api/v1/system/language/list': open(() => [
    { id: makeId('language', 0), name: '简体中文', code: 'zh' },
    { id: makeId('language', 1), name: 'English', code: 'en' },
    { id: makeId('language', 2), name: 'العربية', code: 'ar' },
  ]),
} satisfies SiteAnswers
