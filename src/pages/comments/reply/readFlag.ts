/** A flag out of an address, where "false" is a text. */
export const readFlag = (value: unknown, absent = false): boolean =>
  value === undefined || value === null || value === '' ? absent : !['false', '0'].includes(String(value))
