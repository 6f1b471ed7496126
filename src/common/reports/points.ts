/** One thing that a member did, told to the service that recommends. */
export interface UserActionPoint {
  action_type: string
  business_type: string
  itemid?: string
  /** Id of the recommendation that offered the item, and its scene. */
  rec_requestid?: string
  scene_type?: string | number
  /** What was searched for. */
  keyword?: string
  /** JSON text; for a course that was played {play_time, play_integrity}. */
  action_detail?: string
}

const community = ['view', 'like', 'unlike', 'share', 'gift', 'follow', 'unfollow', 'search_click']

/** What the service takes for each business type; their order gives the scene numbers. */
export const registerInfo: Record<string, string[]> = {
  course: [
    'view',
    'collect',
    'comment',
    'play',
    'back',
    'share',
    'finish',
    'score',
    'learning',
    'search_click',
    'rec_click',
    'dislike',
  ],
  subject: ['view', 'collect', 'share', 'score', 'comment', 'learning', 'search_click'],
  live: ['view', 'collect', 'share', 'score', 'comment', 'search_click'],
  knowledge: ['view', 'collect', 'download', 'share', 'score', 'comment', 'search_click'],
  race: ['view', 'search_click', 'comment'],
  exam: ['search_click', 'view'],
  survey: ['search_click', 'share', 'view'],
  train: ['view', 'search_click', 'comment'],
  community,
  all: ['search'],
  'knowledge-operation': community,
}
export const modeCodes = Object.keys(registerInfo)
