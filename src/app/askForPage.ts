/** Messengers cut a shared address at "#": the landing page of scanned codes then bears its path in the query. */
const path = new URLSearchParams(location.search).get('routerPath')
if (path?.startsWith('/') && !location.hash) location.hash = path

/** The entry is there: what index.html has not asked for yet, so that the entry comes first, may come now. */
;(window as unknown as { askForPage?: () => void }).askForPage?.()
