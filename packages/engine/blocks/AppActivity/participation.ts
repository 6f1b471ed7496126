/** Text and look of the member's state, by kind and state; others show nothing. */
const CLASSES: Record<number, readonly [string, string]> = {
  0: ['mrl.213524258134036480', 'warn'],
  1: ['mrl.113639', 'theme'],
  2: ['mrl.124878', 'warn'],
  3: ['mrl.124879', ''],
}
/**
 * Outer key is the kind, inner key the joinStatus. Kinds 2, 3 and 6 point to the same CLASSES
 * object, so a change there reaches all three. An empty look, as in kind 4 with state 1, still
 * shows its text.
 */
const STATES: Record<string, Record<number, readonly [key: string, look: string]>> = {
  1: {
    1: ['mrl.113477', 'warn'],
    2: ['mrl.213521776867676160', 'warn'],
    3: ['mrl.199914', 'success'],
    4: ['mrl.124713', 'warn'],
    5: ['mrl.124715', 'danger'],
    6: ['mrl.124714', 'success'],
    7: ['mrl.124716', 'theme'],
    8: ['mrl.113864', 'theme'],
    11: ['mrl.198126', 'success'],
  },
  2: CLASSES,
  3: CLASSES,
  4: { 0: ['mrl.101923', 'danger'], 1: ['mrl.213526950545854464', ''] },
  5: { 1: ['mrl.124836', 'warn'], 2: ['mrl.113464', ''] },
  6: CLASSES,
}
/**
 * A missing joinStatus is looked up as -1, which no table holds, so it ends in undefined like an
 * unknown kind or state. 0 is a real state and must not fall to -1: kind 4 with 0 gives mrl.101923
 * and danger.
 */
export const participationOf = (kind: string, joinStatus?: number): readonly [key: string, look: string] | undefined =>
  STATES[kind]?.[joinStatus ?? -1]

/** Name and default cover of each kind. */
export const KINDS: Record<string, { name: string; cover: string }> = {
  1: { name: 'mrl.113378', cover: 'exam' },
  2: { name: 'mrl.124847', cover: 'class' },
  3: { name: 'mrl.118101', cover: 'class' },
  4: { name: 'mrl.113471', cover: 'gensee' },
  5: { name: 'mrl.113431', cover: 'activity' },
  6: { name: 'mrl.124779', cover: 'cover_external' },
}
