/** A study task's kind by the finer codes that homes know it by. */
const BY_CODE: Record<number, number[]> = {
  1: [1, 100, 101],
  2: [2, 102],
  3: [3, 200, 201, 202],
  4: [4, 300, 301, 302, 303, 304],
  5: [5, 600, 601, 603],
  6: [6, 500, 501, 502],
  7: [7, 203],
  8: [8],
  9: [9],
  12: [12, 400, 401, 402],
  13: [13, 103],
  14: [14, 605],
  15: [15, 604],
  16: [16, 104, 105],
  17: [17, 700],
  18: [18, 602],
  19: [19, 106],
  20: [20, 107],
}
/**
 * Turns the table round, so that 602 leads to 18. Each code may stand under one kind only, as a
 * later kind would overwrite an earlier one.
 */
const KINDS = new Map(
  Object.entries(BY_CODE).flatMap(([kind, codes]) => codes.map((code) => [code, Number(kind)] as const)),
)
/**
 * Codes may come as text: "203" gives 7. A code that isn't listed, such as 999, is returned as its
 * own kind.
 */
export const kindOfTask = (code: number | string): number => KINDS.get(Number(code)) ?? Number(code)

/**
 * Some kinds share a label, such as 3 and 7, so a label can't be traced back to its kind. Numbers
 * 10 and 11 have none.
 */
export const TASK_KINDS: Record<number, string> = {
  1: 'mrl.105055',
  2: 'mrl.105075',
  3: 'mrl.105054',
  4: 'mrl.105051',
  5: 'mrl.105076',
  6: 'mrl.105059',
  7: 'mrl.105054',
  8: 'mrl.home.pushedStudy',
  9: 'mrl.home.assessment',
  12: 'mrl.105059',
  13: 'mrl.home.pushedStudy',
  14: 'mrl.248349982971793408',
  15: 'OJT',
  16: 'mrl.job.learning',
  17: 'mrl.387392709742170112',
  18: 'mrl.105076',
  19: 'mrl.440777394794663936',
  20: 'mrl.440777464441081856',
}
/** 1 unfinished, 2 not started, 3 finished, 4 over. */
export const TASK_STATES: Record<number, string> = {
  1: 'mrl.home.task.open',
  2: 'mrl.home.task.waiting',
  3: 'mrl.home.task.done',
  4: 'mrl.105074',
}
