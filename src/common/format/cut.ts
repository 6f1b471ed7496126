/** The beginning of a text that is too long, in whole characters. */
export function cut(text: string | undefined, most: number): string {
  const letters = [...(text ?? '')]
  return letters.length > most ? `${letters.slice(0, most).join('')}...` : letters.join('')
}
