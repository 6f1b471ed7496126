/** So many tags an item may bear. */
export const MOST_TAGS = 5
