/** The option at a place, from 0, as people name it. */
export const letterOf = (place: number): string => String.fromCharCode(65 + place)

/** Among its options an ordering question keeps the right order, as places: "2|0|1|". */
export const isOrder = (value: string): boolean => /^(\d+\|)+\d*$/.test(value)
export const readOrder = (value: string): string =>
  value
    .split('|')
    .filter(Boolean)
    .map((place) => letterOf(Number(place)))
    .join('')
