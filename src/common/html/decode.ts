/** Text whose markup was stored as entities becomes markup again. Show the result only through `xssFilter`. */
export const decodeMarkup = (text: string): string => text.replace(/&(lt|gt|quot|#0?39|amp);/g, (_, name: string) => SIGNS[name] ?? "'")

const SIGNS: Record<string, string> = { lt: '<', gt: '>', quot: '"', amp: '&' }
