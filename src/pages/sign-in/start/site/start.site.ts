/*
 * Answers null for the start picture, so sysSaveStartImg stores an empty address.
 */
import { open, type SiteAnswers } from '~/local/site/types'

export default {
  'GET api/v1/system/advertisement/start': open(() => null),
} satisfies SiteAnswers
