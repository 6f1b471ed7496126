import { openPage } from '@/common/navigation/navigation'

/** The server turns people away while too many are here: the page that waits stands in for the one in front, and leads back to it. */
export async function waitForRoom(): Promise<void> {
  const path = location.hash.slice(1) || '/'
  if (path.startsWith('/flowLimitRetry')) return
  await openPage({ name: 'flowLimitRetry', query: { to: JSON.stringify({ path }) } }, { replace: true })
}
