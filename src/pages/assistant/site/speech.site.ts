/*
 * Hands out the descriptor of the speech service in the site's state.
 */
import type { SiteAnswers } from '~/local/site/types'
import { makeSpeechService } from './speechService'

export default {
  'GET api/v1/ai/voice/auth/wss-new': ({ state }) => state('speech', makeSpeechService).descriptor(),
} satisfies SiteAnswers
