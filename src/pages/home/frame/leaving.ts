import { openPage } from '@/common/navigation/navigation'

let leaving: Promise<unknown> = Promise.resolve()

/** Opens what the member has tapped around the home. */
export function leaveFor(...page: Parameters<typeof openPage>): Promise<void> {
  const opened = openPage(...page)
  leaving = opened.catch(() => undefined)
  return opened
}

/** Until then the home still seems to be in front: one that leads on to another home would open over the page that was tapped. */
export const whenLeft = (): Promise<unknown> => leaving
