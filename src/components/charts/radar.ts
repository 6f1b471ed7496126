/** A letter of the Latin script takes about half of the room of a Chinese one. */
const widthOf = (text: string): number =>
  [...text].reduce((width, letter) => width + (letter.charCodeAt(0) < 0x2e80 ? 0.52 : 1), 0)

const LINES = 2

/** A name in up to two lines of that many Chinese letters; words stay whole where they fit, and what is left over ends in dots. */
export function linesOf(name: string, most: number): string[] {
  const width = widthOf(name)
  // A last letter alone on its line looks lost.
  const room =
    width > most && width <= most * LINES && !/[!-~]/.test(name) ? Math.min(most, Math.ceil(width / LINES)) : most
  const lines = ['']
  // Words with the blank behind them; Chinese may break anywhere.
  for (const part of name.match(/[\u0021-\u2e7f]+\s*|[^\u0021-\u2e7f]/g) ?? []) {
    if (widthOf(lines[lines.length - 1] + part.trimEnd()) > room && lines[lines.length - 1]) lines.push('')
    lines[lines.length - 1] += part
  }
  const shown = lines.slice(0, LINES).map((line) => line.trim())
  return shown.map((line, n) => {
    const isCut = n === LINES - 1 && lines.length > LINES
    if (!isCut && widthOf(line) <= room) return line
    const letters = [...line]
    while (letters.length > 1 && widthOf(letters.join('')) > room - 1) letters.pop()
    return `${letters.join('').trimEnd()}…`
  })
}
