/*
 * Builds five rows each of topics, people and contents, with the index as id.
 */
import type { ExpertContent, PeopleRow, TopicRow } from '../api/expert.types'

// What the page designer shows.
const FIVE = [0, 1, 2, 3, 4]
export const sampleTopics: TopicRow[] = FIVE.map((n) => ({
  id: String(n),
  name: n % 2 ? '企业培训' : '主题党日',
  watchedCount: 50,
  expertCount: 20,
  articleCount: 20,
}))
export const samplePeople: PeopleRow[] = FIVE.map((n) => ({
  id: String(n),
  fullName: '李想',
  discussNum: 5,
  attentionDays: 8,
  articleCount: 10,
}))
/**
 * subjectType alternates 1, 2, 1, 2, 1, so both contents and discussions appear. createTime is
 * taken when the module loads, not when the rows are drawn.
 */
export const sampleContents: ExpertContent[] = FIVE.map((n) => ({
  id: String(n),
  subjectType: 1 + (n % 2),
  auditStatus: 1,
  businessStatus: 1,
  title: '如何做好岗位培训？',
  content: '1',
  contentText: '从一次真实的交接班说起。',
  rewardCount: 2,
  praiseNum: 18,
  discussNum: 6,
  replyNum: 3,
  createTime: Date.now(),
}))
