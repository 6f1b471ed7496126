import { asks } from '../../engine/api/asks.api'

/** `expertBusinessType`: 1 subscriptions, 2 rewards. */
export const expertMineStatisticDataApi = asks<{ rewardScore?: number; subscriptionScore?: number } | null>(
  'bigdata/system/expert/integral/summary',
)

// The service offers these, too; no page asks for them yet.
export const getCounts = asks('bigdata/summary/await-count')
export const lecturerCourseOnlieApi = asks('bigdata/teacher/course-detail')
