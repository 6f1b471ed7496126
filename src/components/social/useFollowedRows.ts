import type {} from '@/common/api/follows.api'
import { bus } from '@/common/bus'

interface Followable {
  id: string
  /** The member's follow. */
  attention?: { id?: string | null } | null
}

/**
 * Keeps what can be followed in step with every other page: a row is known by what it is, never by its place.
 * `counted` names the field with the number of followers, `idOf` what is followed where that isn't the row's own id.
 */
export function useFollowedRows<Row extends Followable>(
  rows: () => readonly Row[],
  counted?: keyof Row,
  idOf: (row: Row) => string | undefined = ({ id }) => id,
): void {
  function put(row: Row, followId: string | null): void {
    const isNew = Boolean(row.attention?.id) !== Boolean(followId)
    if (counted && isNew)
      Object.assign(row, { [counted]: Math.max(0, Number(row[counted] ?? 0) + (followId ? 1 : -1)) })
    row.attention = { ...row.attention, id: followId }
  }
  bus.on('followed', (businessId, followId) =>
    rows().forEach((row) => void (idOf(row) === businessId && put(row, followId))),
  )
  bus.on('unfollowed', (followId) => rows().forEach((row) => void (row.attention?.id === followId && put(row, null))))
}
