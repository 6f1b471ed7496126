/** A copy of what pages store; nothing that changes in one reaches the other. */
export const copy = <T>(value: T): T => (value === undefined ? value : (JSON.parse(JSON.stringify(value)) as T))
