import { makeId } from '~/local/site/types'

const [list, form, detail, row] = [1, 2, 3, 4].map((n) => makeId('lowCodeLeave', n)) as [string, string, string, string]
/** The pages of the application for leave: one's requests, a new one, what became of it, and a line of its handover. */
export const LEAVE = { list, form, detail, row }
