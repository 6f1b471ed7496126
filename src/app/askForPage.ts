/** The entry is there: what index.html has not asked for yet, so that the entry comes first, may come now. */
;(window as unknown as { askForPage?: () => void }).askForPage?.()
