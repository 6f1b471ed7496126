/** Reads a clock's text back; a text without ":" is plain seconds, an empty one 0. */
export const secondsOf = (text: string): number =>
  text.split(':').reduce((seconds, part) => seconds * 60 + Number(part || 0), 0)
