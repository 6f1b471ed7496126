/** The path segment of each rank period. */
export const dataRangeMap = (): Record<number, 'total' | 'year' | 'month' | 'week' | 'day' | 'quarter'> => ({
  0: 'total',
  1: 'year',
  2: 'month',
  3: 'week',
  4: 'day',
  5: 'quarter',
})
