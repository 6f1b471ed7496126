/*
 * Makes sample packages and team rows for the designer, as new arrays on each call.
 */
import type { TeamStudyRow } from '@/contracts/centers'
import type { OwnPackage } from './learningPackages'

// What the page designer shows.
const DAY = Date.UTC(2020, 10, 13, 2)
/**
 * Covers all four package states, with 2 twice; the index gives ids 0 to 4 and names numbered 1 to
 * 5.
 */
export const samplePackages = (): OwnPackage[] =>
  [1, 2, 3, 4, 2].map((status, n) => ({
    id: String(n),
    name: `岗位学习包${n + 1}`,
    status,
    createTime: DAY,
    finishTime: DAY,
    finishPushCount: 0,
  }))
export const sampleRows = (): TeamStudyRow[] =>
  Array.from({ length: 5 }, (_, n) => ({
    memberId: String(n),
    member: { fullName: '李想', majoyPosition: { name: '产品经理' } },
    organizationId: '1',
    organizationName: '产品中心',
    complete: 68,
    total: 100,
  }))
