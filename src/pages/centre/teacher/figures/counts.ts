/** How often each name occurs, in the order of its first. */
export function countBy<Row>(rows: readonly Row[], nameOf: (row: Row) => string): [name: string, count: number][] {
  const counts = new Map<string, number>()
  for (const row of rows) counts.set(nameOf(row), (counts.get(nameOf(row)) ?? 0) + 1)
  return [...counts]
}
