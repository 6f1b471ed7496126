import system from '~/local/site/answers/system'
import { open, type SiteAnswers } from '~/local/site/types'

const [types, topics] = [system['GET api/v1/system/topic-type/front'], system['GET api/v1/system/topic/select-front']]

export default {
  'GET api/v1/system/topic-type/front-guest': open((call) => types(call as Parameters<typeof types>[0])),
  'GET api/v1/system/topic/select-front-guest': open(topics),
} satisfies SiteAnswers
