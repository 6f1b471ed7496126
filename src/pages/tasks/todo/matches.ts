export interface Piece {
  text: string
  isMatch: boolean
}

/** Cuts a title at what was searched for. Others type these titles: they are shown as text, never as markup. */
export function cutAtMatches(title: string, search: string): Piece[] {
  const pieces = search ? title.split(search) : [title]
  return pieces.flatMap((text, at): Piece[] => [
    ...(at ? [{ text: search, isMatch: true }] : []),
    ...(text ? [{ text, isMatch: false }] : []),
  ])
}
