/** Joins a root, which may or may not end in "/", and a path with exactly one slash. */
export const joinUrl = (root: string, path: string): string =>
  root ? `${root.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}` : path
