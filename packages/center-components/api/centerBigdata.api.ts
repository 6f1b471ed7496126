import { asks } from '../../engine/api/asks.api'

/** `expertBusinessType`: 1 subscriptions, 2 rewards. */
export const expertMineStatisticDataApi = asks<{ rewardScore?: number; subscriptionScore?: number } | null>(
  'bigdata/system/expert/integral/summary',
)

// Nobody calls these here.
export const getCounts = asks('bigdata/summary/await-count')
export const lecturerCourseOnlieApi = asks('bigdata/teacher/course-detail')
