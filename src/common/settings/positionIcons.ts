const FOLDER = '/engine/images/application-icons/'
/** What icons were called before they had keys. */
export const compatiblePath: Readonly<Record<string, string>> = Object.fromEntries(
  [26, 22, 36, 27, 20, 8, 43, 28].map((icon, place) => [
    `${FOLDER}position-icons/icon${place + 1}.png`,
    `block-icon${icon}`,
  ]),
)

/** The picture of a position's icon; other addresses stay as they are. */
export function getIconPath(icon?: string): string {
  const key = icon || 'block-icon36'
  const [, kind, name] = /^(block|line|political)-(icon[^-]*)/.exec(compatiblePath[key] ?? key) ?? []
  return kind ? `${FOLDER}position-${kind}-icons/${name}.png` : key
}
