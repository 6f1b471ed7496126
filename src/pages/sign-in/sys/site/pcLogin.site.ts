import type { SiteAnswers } from '~/local/site/types'

export default {
  // A desktop waits for each key that isn't "expired".
  'PUT oauth/api/v1/login-qr-code': ({ query }) => ({ result: query.key === 'expired' ? '0' : '1' }),
} satisfies SiteAnswers
