/** The first live service numbers members by itself. */
export const uidOf = <T extends string | undefined>(memberId: T): T => memberId && (`8${memberId.slice(1)}` as T)
