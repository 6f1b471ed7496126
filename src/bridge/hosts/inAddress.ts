/** A value that the page's address holds, before "#" or behind it. Links to articles write "?company_id=7/#/…". */
export const inAddress = (name: string): string | undefined =>
  [location.search, location.hash.split('?')[1]]
    .map((query) => new URLSearchParams(query).get(name)?.replace(/\/$/, ''))
    .find(Boolean)
