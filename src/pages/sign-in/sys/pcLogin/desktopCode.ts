/** What the code on a desktop's sign-in page says. */
export interface DesktopCode {
  /** The sign-in that waits there. */
  key: string
  /** The company that it is for. */
  organizationId: string
}

export const isDesktopCode = (text: unknown): text is string => typeof text === 'string' && text.includes('loginUUid')

/** Nothing for a code that lacks one of them. */
export function readDesktopCode(text: string): DesktopCode | undefined {
  const start = text.indexOf('?')
  const [key, organizationId] =
    start < 0
      ? []
      : text
          .slice(start + 1)
          .split('&')
          .map((pair) => pair.slice(pair.indexOf('=') + 1))
  return key && organizationId ? { key, organizationId } : undefined
}
