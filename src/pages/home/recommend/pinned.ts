/** `count` of them at random, each as likely as any other. */
function draw<T>(list: readonly T[], count: number): T[] {
  const copy = [...list]
  const from = Math.max(0, copy.length - count)
  for (let i = copy.length - 1; i >= from; i--) {
    const j = Math.floor(Math.random() * (i + 1))
    ;[copy[i], copy[j]] = [copy[j]!, copy[i]!]
  }
  return copy.slice(from)
}

/** Two pinned rows at most stand over the recommendations; one that is forced always does, and first. */
export function choosePinned<T extends { force?: number }>(stickList: readonly T[]): T[] {
  const forced = stickList.find(({ force }) => Number(force) === 1)
  if (forced)
    return [
      forced,
      ...draw(
        stickList.filter((row) => row !== forced),
        1,
      ),
    ]
  return stickList.length > 2 ? draw(stickList, 2) : [...stickList]
}
